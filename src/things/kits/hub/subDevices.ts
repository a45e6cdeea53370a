import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { DeviceHelper } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import { ThingsStore } from '../../model/ThingsStore'
import { findCurrent } from '../../model/useCurrentThing'

/** The devices behind a hub that the home has, whether they answer or not; in the hub's own order. */
export function findSubDevices({ deviceid, subDevices }: Thing): Thing[] {
  const places = new Map(subDevices.map((one, place) => [one.deviceid, place]))
  const placeOf = (thing: Thing) => places.get(thing.deviceid) ?? places.size
  return ThingsStore.getDevices()
    .filter(({ parentid }) => parentid === deviceid)
    .sort((a, b) => placeOf(a) - placeOf(b))
}

const addRoute = 'ZigbeeAddSubDeviceScreen'
/** Only its owner brings others to a hub. */
export const mayAddSubDevice = (hub: Thing): boolean =>
  !hub.groupThing && hub.belongToCurrentUser() && hasRoute(addRoute)

/** `more`: what else the page is to know. */
export function addSubDevice(hub: Thing, navigation: ScreenNavigation, more: object = {}): void {
  const thing = findCurrent(hub)
  if (!thing) return
  if (DeviceHelper._zigbeeDeviceInOTA(thing)) return ToastUtil.showToast(I18n.t('UPGRADING_NO_RELEVANT'))
  const { protocol } = thing
  if (protocol.isSubDeviceExceed?.())
    return void DialogUtil.createWarnDialog({ title: I18n.t('ZIGBEE_SUB_DEVICE_NUMBER_IS_MAX') })
  protocol.clearTempArray?.()
  navigation.push(addRoute, { thing, ...more })
}
