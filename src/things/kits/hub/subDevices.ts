import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { DeviceHelper } from '../../model/DeviceHelper'
import { findBehind } from '../../model/findBehind'
import type { Thing } from '../../model/Thing'
import { findCurrent } from '../../model/useCurrentThing'

export { findBehind as findSubDevices }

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
