import { BleAdvertisedSwitchOperation } from '../../../things/kits/advertising/BleAdvertisedSwitchOperation'
import type { SceneTemplate } from '../../../things/templates/template'

/** It can be toggled in a scene, but can't start one, as it reports nothing. */
export const listeningScenes: SceneTemplate = {
  taskOperations: { [BleAdvertisedSwitchOperation.ACTION_OUTLET_KEY]: BleAdvertisedSwitchOperation },
}
