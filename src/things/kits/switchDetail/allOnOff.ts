import type { Thing } from '../../model/Thing'
import { DeviceFunctionCreator } from '../../templates/DeviceFunctionCreator'
import { FirmWareFunctionConfig } from '../../templates/FirmWareFunctionConfig'

/** Types with this page say themselves whether all their channels can be switched at once, whatever their firmware. */
const byType = 'MultipleChannelCapability_DetailScreen'
const isAble = (thing: Thing): boolean =>
  thing.template.detailTemplate.name === byType
    ? DeviceFunctionCreator.isSupportAllOnOff(thing)
    : FirmWareFunctionConfig.getDeviceSupportAllOnOff(thing.deviceid)

/** Not of channels that exclude each other, nor where one entry turns all of them over. */
export const canTurnAll = (thing: Thing): boolean =>
  isAble(thing) && !DeviceFunctionCreator.isMutexLOCKON(thing) && !thing.protocol.toggleAllSwitchParams

/** Whether a device's page has "All on" and "All off", unless somebody hides them. */
export const hasAllOnOff = (thing: Thing): boolean => canTurnAll(thing) && !DeviceFunctionCreator.checkLock(thing)
