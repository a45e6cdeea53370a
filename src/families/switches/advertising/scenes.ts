import { BleAdvertisedSwitchOperation } from '../../../things/kits/advertising/BleAdvertisedSwitchOperation'
import type { SceneTemplate } from '../../../things/templates/template'

/** It can be turned over, and reports nothing that a scene could begin with. */
export const listeningScenes: SceneTemplate = {
  taskOperations: { [BleAdvertisedSwitchOperation.ACTION_OUTLET_KEY]: BleAdvertisedSwitchOperation },
}
