import { DeviceHelper } from '../model/DeviceHelper'
import type { GroupEntity } from '../model/GroupEntity'
import { is88SubDevice } from '../model/is88SubDevice'
import type { Thing } from '../model/Thing'
import { isOwners } from '../settings/deviceRows'
import { DeviceFunctionCreator } from '../templates/DeviceFunctionCreator'

/** The devices of a group that can be shared, as a group itself can't. */
export const listSharableMembers = (group: Thing): Thing[] =>
  ((group as GroupEntity).deviceList ?? []).filter((member) => isSharable(member))

/** Whether the user may share this device with others. For a device of another home pass that home's `things`, with its hub. */
export function isSharable(thing: Thing, things?: readonly Thing[]): boolean {
  if (thing.groupThing) return listSharableMembers(thing).length > 0
  const { shortCutSettingForbidden, sharedForbidden } = thing.template.settingTemplate
  if (shortCutSettingForbidden || sharedForbidden || is88SubDevice(thing) || !isOwners(thing)) return false
  if (DeviceFunctionCreator.isUnSupportShare(thing)) return false
  return things
    ? DeviceHelper.isSupportSubDeviceShareByAllThingList(thing, things)
    : DeviceHelper.isGateWaySupportSubDeviceShare(thing)
}
