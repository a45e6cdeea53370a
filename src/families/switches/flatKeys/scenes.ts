import { MultiChannelSwitchTask } from '../../../things/kits/channelSwitch/MultiChannelSwitchTask'
import { OnOffSceneOperation } from '../../../things/kits/channelSwitch/OnOffSceneOperation'
import { toChannels } from '../../../things/kits/channelSwitch/records'
import { SelectSwitchesOperation } from '../../../things/kits/channelSwitch/SelectSwitchesOperation'
import type { Thing } from '../../../things/model/Thing'
import {
  readTerms,
  type SceneOperation,
  type SceneOperationClass,
  type SceneOperationProps,
} from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { flatForm, toWord } from './timers'

// "Flat" switches have a boolean param for each channel, such as `switch_01`, in place of a list of channels.

/** Turns a switch on or off. The editor uses "on" and "off", as do older scenes, and the switch uses booleans. */
class FlatOnOffOperation extends OnOffSceneOperation {
  constructor({ value, ...props }: SceneOperationProps) {
    super({ ...props, value: value === undefined ? undefined : toWord(value) })
  }
  override getServerStr(): string {
    return this.disable ? '' : `update.params.${this.key}==${this.value === 'on'}`
  }
  override getServerParams(): Params {
    return this.disable ? {} : { [this.key]: this.value === 'on' }
  }
}
const { ACTION_SWITCH_KEY } = FlatOnOffOperation
/** Scenes can turn a switch with one channel on or off, and start when it changes. */
export const flatScenes: SceneTemplate = {
  conditionOperations: { [ACTION_SWITCH_KEY]: FlatOnOffOperation },
  taskOperations: { [ACTION_SWITCH_KEY]: FlatOnOffOperation },
  meanWhile: false,
  sceneSupportGroupThing: true,
}

/** Reads the channel from a key such as `switch_01` or `switches[1].switch`. */
const readOutlet = (key: string): number => Number(/\d+/.exec(key)?.[0] ?? 0)

class FlatChannelsCondition extends SelectSwitchesOperation {
  override getServerStr(): string {
    const terms = this.disable ? [] : Object.entries(flatForm.write(this.value))
    return terms.map(([key, isOn]) => `update.params.${key}==${isOn}`).join('&&')
  }
  static override createWithString(this: SceneOperationClass, expression: string, device: Thing): SceneOperation[] {
    const value = readTerms(expression)
      .filter(({ key }) => key.startsWith('switch'))
      .map((term) => ({ outlet: readOutlet(term.key), switch: toWord(term.value) }))
    return [new this({ key: 'switches', value, device, enable: value.length > 0 })]
  }
}
class FlatChannelsTask extends MultiChannelSwitchTask {
  /** Reads the channels from a stored action, which may also have them as a list. */
  static override createWithObject(this: SceneOperationClass, params: Params, device: Thing): SceneOperation[] {
    const value = [...flatForm.read(params), ...toChannels(params['switches'])]
    return value.length ? [new this({ key: 'switches', value, device })] : []
  }
}
/** Scenes can control the channels of a switch, and start when one changes. */
export const flatChannelScenes: SceneTemplate = {
  conditionOperations: { [FlatChannelsCondition.ACTION_SWITCHES_KEY]: FlatChannelsCondition },
  taskOperations: { [FlatChannelsTask.ACTION_SWITCHES_KEY]: FlatChannelsTask },
  sceneSupportGroupThing: true,
}
