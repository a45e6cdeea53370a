import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import { DeviceHelper } from '../../model/DeviceHelper'
import { findBehind } from '../../model/findBehind'
import type { Thing } from '../../model/Thing'
import { ThingsStore } from '../../model/ThingsStore'
import { findCurrent } from '../../model/useCurrentThing'
import { isOwners } from '../../settings/deviceRows'
import { checkUIIDTemplate, FUNCTION_TYPE } from '../../templates/DeviceFunctionCreator'

export { findBehind as findSubDevices }

/** Whether the device only receives what a gateway sends by Bluetooth, and never answers. */
export const receivesFromGateways = (thing: Thing): boolean =>
  checkUIIDTemplate(thing, FUNCTION_TYPE.SMART_GATEWAY_APP_BIND)
/** All devices on a hub's page: those behind it, and those that it reaches by Bluetooth. */
export function findListed(hub: Thing): Thing[] {
  const isReachedByBluetooth = (one: Thing) =>
    one.parentid !== hub.deviceid &&
    receivesFromGateways(one) &&
    hub.subDevices.some(({ deviceid }) => deviceid === one.deviceid)
  return [...findBehind(hub), ...ThingsStore.getDevices().filter(isReachedByBluetooth)]
}

const addRoute = 'ZigbeeAddSubDeviceScreen'
/** Whether the user can add devices to a hub: only its owner can. */
export const mayAddSubDevice = (hub: Thing): boolean => !hub.groupThing && isOwners(hub) && hasRoute(addRoute)

/** Opens the page that adds devices to a hub, or says why it can't have more now. `more`: further params of that page. */
export function addSubDevice(hub: Thing, navigation: ScreenNavigation, more: object = {}): void {
  const thing = findCurrent(hub)
  if (!thing) return
  if (DeviceHelper._zigbeeDeviceInOTA(thing)) return toast('UPGRADING_NO_RELEVANT')
  const { protocol } = thing
  if (protocol.isSubDeviceExceed?.())
    return void DialogUtil.createWarnDialog({ title: I18n.t('ZIGBEE_SUB_DEVICE_NUMBER_IS_MAX') })
  protocol.clearTempArray?.()
  navigation.push(addRoute, { thing, ...more })
}
