import { I18n } from '../../../core/texts/I18n'
import { Power } from '../../../ui/icons'
import { turnAll, toggleAll } from '../../command/toggleThing'
import { DEVICE_LIST_IMG } from '../../detail/DEVICE_LIST_IMG'
import type { DetailBarEntry } from '../../detail/DetailBarEntry'
import type { Thing } from '../../model/Thing'
import { DeviceFunctionCreator } from '../../templates/DeviceFunctionCreator'
import { FirmWareFunctionConfig } from '../../templates/FirmWareFunctionConfig'

/** The page of devices for which the type alone, not the firmware, decides whether all channels can be switched at once. */
const pageWithoutFirmwareCheck = 'MultipleChannelCapability_DetailScreen'
/** Whether the type or the firmware supports switching all channels at once. */
const isSupported = (thing: Thing): boolean =>
  thing.template.detailTemplate.name === pageWithoutFirmwareCheck
    ? DeviceFunctionCreator.isSupportAllOnOff(thing)
    : FirmWareFunctionConfig.getDeviceSupportAllOnOff(thing.deviceid)

/**
 * Whether a device's page can switch all channels at once, unless the user hides that: not if some exclude each other, or if
 * the type has a command of its own.
 */
export const hasAllOnOff = (thing: Thing): boolean =>
  isSupported(thing) &&
  !DeviceFunctionCreator.isMutexLOCKON(thing) &&
  !DeviceFunctionCreator.checkLock(thing) &&
  !thing.protocol.toggleAllSwitchParams

/**
 * The bar's buttons "All on" and "All off", or one for both with `hasOneForAll`; none if the user hides them. Channels that
 * exclude each other only get "All off".
 */
export function getAllOnOffEntries(thing: Thing, hasOneForAll = false): DetailBarEntry[] {
  if (thing.hideAllOnOff) return []
  const turn = (on: boolean) => () => void turnAll(thing, on)
  const { Multi_CHANNEL_SOCKET_ALL_ON: on, Multi_CHANNEL_SOCKET_ALL_OFF: off } = DEVICE_LIST_IMG
  const allOff = { source: off, text: I18n.t('ALL_OFF'), onPress: turn(false) }
  if (DeviceFunctionCreator.isMutexLOCKON(thing)) return [allOff]
  if (hasOneForAll) return [{ source: Power, text: I18n.t('ALL_ON_OFF'), onPress: () => void toggleAll(thing) }]
  return [{ source: on, text: I18n.t('ALL_ON'), onPress: turn(true) }, allOff]
}
