import type { OnChangeOperation } from '../../scenes/sceneContract'
import type { Params } from '../../templates/template'
import { MultiChannelSwitchOperation } from './MultiChannelSwitchOperation'
import type { Channel } from './records'

const on: Channel = { outlet: 0, switch: 'on' }

/** Starts a scene when these channels have these states. */
export class SelectSwitchesOperation extends MultiChannelSwitchOperation {
  override getDefaultValue(): Channel[] {
    return this.isSingle ? [on] : []
  }
}

/** A condition for devices with one channel that can be combined with others. No page uses it. */
export class SelectSingleSwitchOperation extends MultiChannelSwitchOperation {
  static override readonly ACTION_PARAMS: Params = { switches: [{ outlet: [0], switch: ['on', 'off'] }] }

  override getDefaultValue(): Channel[] {
    return [on]
  }
  override renderConditionPicker(onChange?: OnChangeOperation) {
    return this.renderChannels(onChange)
  }
}
