import { BleAdvertisedSwitchOperation } from '../../../things/kits/advertising/BleAdvertisedSwitchOperation'
import type { SceneTemplate } from '../../../things/templates/template'

/** Scenes can toggle a switch that reports nothing, but it can't start a scene. */
export const receiveOnlyScenes: SceneTemplate = {
  taskOperations: { [BleAdvertisedSwitchOperation.ACTION_OUTLET_KEY]: BleAdvertisedSwitchOperation },
}
