import type { ReactNode } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { guardThing } from '../../command/guardThing'
import { DeviceHelper } from '../../model/DeviceHelper'
import { type OnChangeOperation, VERIFY_CODE, type Verified, verified } from '../../scenes/sceneContract'
import type { Params } from '../../templates/template'
import { MultiChannelSwitchOperation } from './MultiChannelSwitchOperation'
import type { Channel } from './records'

/** The word for "No change" in scenes. Timers use another one. */
export const unchanged = 'keep'
/** The channels that the action changes. */
export const getChosen = (channels: readonly Channel[]): Channel[] =>
  channels.filter((channel) => channel.switch !== unchanged)

/** A scene's action for the channels of a switch. */
export class MultiChannelSwitchTask extends MultiChannelSwitchOperation {
  static override readonly ACTION_PARAMS: Params = {
    switches: [{ outlet: [0, 1, 2, 3], switch: ['on', 'off', 'keep', 'flip'] }],
  }

  override getDefaultValue(): Channel[] {
    return DeviceHelper.getOutlets(this.device).map((outlet) => ({ outlet, switch: unchanged }))
  }
  override verify(): Verified {
    const chosen = getChosen(this.value)
    // A member of a group may drive a motor now.
    if (chosen.length && !guardThing(this.device, { [this.key]: chosen }))
      return { error: VERIFY_CODE.DUAL_M8_MODE_ERROR, msg: I18n.t('M8_CHANGE_MODE_SCENE_ALERT') }
    if (chosen.length) return verified
    const text = this.isSingle ? 'PLEASE_CHOOSE_OPERATION' : 'SCENE_EXECUTE_EXECUTE_ALL_SELECT_KEEP'
    return { error: VERIFY_CODE.ALL_CHANNEL_IS_KEEP, msg: I18n.t(text) }
  }
  override getServerParams(): Params {
    if (this.disable) return {}
    // The cloud runs scenes without the app, so that excluded channels must be in the action.
    return guardThing(this.device, { [this.key]: getChosen(this.value) }) ?? {}
  }
  override renderTaskPicker(onChange?: OnChangeOperation): ReactNode {
    const flip = Boolean(this.otherProps['supportFlip']?.())
    return this.isSingle ? this.renderSingle(onChange, flip) : this.renderChannels(onChange, { flip, keep: true })
  }
}
