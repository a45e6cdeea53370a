import { DeviceHelper } from '../model/DeviceHelper'
import { is88SubDevice } from '../model/is88SubDevice'
import type { Thing } from '../model/Thing'
import { DeviceFunctionCreator } from '../templates/DeviceFunctionCreator'

/** Whether the user may lend this device to others. `things`: where its hub is found, for one of another home. */
export function isSharable(thing: Thing, things?: readonly Thing[]): boolean {
  const { shortCutSettingForbidden, sharedForbidden } = thing.template.settingTemplate
  if (shortCutSettingForbidden || sharedForbidden || is88SubDevice(thing) || !thing.belongToCurrentUser()) return false
  if (DeviceFunctionCreator.isUnSupportShare(thing)) return false
  return things
    ? DeviceHelper.isSupportSubDeviceShareByAllThingList(thing, things)
    : DeviceHelper.isGateWaySupportSubDeviceShare(thing)
}
