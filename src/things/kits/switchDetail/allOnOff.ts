import { I18n } from '../../../core/texts/I18n'
import { Power } from '../../../ui/icons'
import { turnAll, toggleAll } from '../../command/toggleThing'
import { DEVICE_LIST_IMG } from '../../detail/DEVICE_LIST_IMG'
import type { DetailBarEntry } from '../../detail/DetailBarEntry'
import type { Thing } from '../../model/Thing'
import { DeviceFunctionCreator } from '../../templates/DeviceFunctionCreator'
import { FirmWareFunctionConfig } from '../../templates/FirmWareFunctionConfig'

/** On this page it depends on the type alone, not on the firmware, whether all channels can be switched at once. */
const byType = 'MultipleChannelCapability_DetailScreen'
const isAble = (thing: Thing): boolean =>
  thing.template.detailTemplate.name === byType
    ? DeviceFunctionCreator.isSupportAllOnOff(thing)
    : FirmWareFunctionConfig.getDeviceSupportAllOnOff(thing.deviceid)

/** Whether all channels can be switched at once. They can't if some exclude each other, or if the type has its own way. */
export const canTurnAll = (thing: Thing): boolean =>
  isAble(thing) && !DeviceFunctionCreator.isMutexLOCKON(thing) && !thing.protocol.toggleAllSwitchParams

/** Whether a device's page has "All on" and "All off", unless the user hides them. */
export const hasAllOnOff = (thing: Thing): boolean => canTurnAll(thing) && !DeviceFunctionCreator.checkLock(thing)

/**
 * "All on" and "All off", or one entry for both, unless the user hides them. Channels that exclude each other can only go off
 * together.
 */
export function getAllEntries(thing: Thing, hasOneForAll = false): DetailBarEntry[] {
  if (thing.hideAllOnOff) return []
  const turn = (on: boolean) => () => void turnAll(thing, on)
  const { Multi_CHANNEL_SOCKET_ALL_ON: on, Multi_CHANNEL_SOCKET_ALL_OFF: off } = DEVICE_LIST_IMG
  const allOff = { source: off, text: I18n.t('ALL_OFF'), onPress: turn(false) }
  if (DeviceFunctionCreator.isMutexLOCKON(thing)) return [allOff]
  if (hasOneForAll) return [{ source: Power, text: I18n.t('ALL_ON_OFF'), onPress: () => void toggleAll(thing) }]
  return [{ source: on, text: I18n.t('ALL_ON'), onPress: turn(true) }, allOff]
}
