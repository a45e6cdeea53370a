/*
 * Describes the tablet for scenes, with its battery as the condition.
 */
import { CameraBatteryOperation } from '../../../things/kits/CameraBatteryOperation'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import type { SceneTemplate } from '../../../things/templates/template'

export const tabletScenes: SceneTemplate = {
  conditionOperations: { [CameraBatteryOperation.ACTION_BATTERY_KEY]: CameraBatteryOperation },
  // Negated because the filter must return true for things without battery support.
  customFilterUnSupportDevice: (thing) => !DeviceFunctionCreator.isSupportPimraBattery(thing),
}
