import { BleAdvertisedSwitchOperation } from '../../../things/kits/advertising/BleAdvertisedSwitchOperation'
import type { SceneTemplate } from '../../../things/templates/template'

/** What scenes can do with a switch that only receives: toggle it. As it reports nothing, it can't start a scene. */
export const receiveOnlyScenes: SceneTemplate = {
  taskOperations: { [BleAdvertisedSwitchOperation.ACTION_OUTLET_KEY]: BleAdvertisedSwitchOperation },
}
