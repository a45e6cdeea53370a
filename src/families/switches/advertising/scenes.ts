import { BleAdvertisedSwitchOperation } from '../../../things/kits/advertising/BleAdvertisedSwitchOperation'
import type { SceneTemplate } from '../../../things/templates/template'

/** For a switch that reports nothing: a scene can toggle it, but it can't start a scene. */
export const receiveOnlyScenes: SceneTemplate = {
  taskOperations: { [BleAdvertisedSwitchOperation.ACTION_OUTLET_KEY]: BleAdvertisedSwitchOperation },
}
