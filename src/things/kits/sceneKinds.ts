import type { SceneTemplate } from '../templates/template'
import { MultiChannelSwitchTask } from './channelSwitch/MultiChannelSwitchTask'
import { OnOffSceneOperation } from './channelSwitch/OnOffSceneOperation'
import { SelectSwitchesOperation } from './channelSwitch/SelectSwitchesOperation'

/** Scene conditions and actions of devices that are on or off; `key` is their param for that. */
export const onOff = (key: string): SceneTemplate => ({
  conditionOperations: { [key]: OnOffSceneOperation },
  taskOperations: { [key]: OnOffSceneOperation },
  meanWhile: false,
  sceneSupportGroupThing: true,
})

/** Scene conditions and actions of devices with several channels. */
export const channels = {
  conditionOperations: { [SelectSwitchesOperation.ACTION_SWITCHES_KEY]: SelectSwitchesOperation },
  taskOperations: { [MultiChannelSwitchTask.ACTION_SWITCHES_KEY]: MultiChannelSwitchTask },
  otherOperationProps: { [MultiChannelSwitchTask.ACTION_SWITCHES_KEY]: { supportFlip: () => true } },
  sceneSupportGroupThing: true,
} satisfies SceneTemplate
