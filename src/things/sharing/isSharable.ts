import { DeviceHelper } from '../model/DeviceHelper'
import type { GroupEntity } from '../model/GroupEntity'
import { is88SubDevice } from '../model/is88SubDevice'
import type { Thing } from '../model/Thing'
import { DeviceFunctionCreator } from '../templates/DeviceFunctionCreator'

/** Groups can't be shared, only their devices. */
export const listMembers = (group: Thing): Thing[] =>
  ((group as GroupEntity).deviceList ?? []).filter((member) => isSharable(member))

/** Whether the user may lend this device to others. `things`: where its hub is found, for one of another home. */
export function isSharable(thing: Thing, things?: readonly Thing[]): boolean {
  if (thing.groupThing) return listMembers(thing).length > 0
  const { shortCutSettingForbidden, sharedForbidden } = thing.template.settingTemplate
  if (shortCutSettingForbidden || sharedForbidden || is88SubDevice(thing) || !thing.belongToCurrentUser()) return false
  if (DeviceFunctionCreator.isUnSupportShare(thing)) return false
  return things
    ? DeviceHelper.isSupportSubDeviceShareByAllThingList(thing, things)
    : DeviceHelper.isGateWaySupportSubDeviceShare(thing)
}
