import { createElement } from 'react'
import { hasRoute } from '../../../core/registry'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { isExpected } from '../../../core/util/isExpected'
import { toggleThing } from '../../../things/command/toggleThing'
import { newTimerRoutes as routes } from '../../../things/detail/timerEntries'
import { BleDelaySettingTopComponent } from '../../../things/kits/advertising/bleDelaySettingTopComponent'
import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'
import type { Thing } from '../../../things/model/Thing'
import { PermissionUtils } from '../../../ui/permissions/PermissionUtils'
import { toast } from '../../../ui/toasts/ToastUtil'
import { autoUpdatePrompt } from './autoUpdatePrompt'

/**
 * Toggles a switch. Says if the permission for Bluetooth advertisements is missing, but sends the command anyway, unless the
 * phone's own question was answered much later.
 */
async function toggleAndCheckBluetooth(thing: Thing): Promise<void> {
  const pressedAt = Date.now()
  if (thing.protocol.advertising) await PermissionUtils.checkBlueToothState()
  if (!isExpected(pressedAt)) return toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
  await toggleThing(thing)
}

/** The page of a switch that also receives Bluetooth advertisements, for which the phone needs a permission. */
export const AdvertisingSwitchScreen = channelDetail({
  Top: autoUpdatePrompt(StorageKeys.DYUYM6_AUTO_UPDATEDIALOG),
  routes,
  cycleLast: true,
  onPress: toggleAndCheckBluetooth,
})
export const AdvertisingChannelsScreen = multipleChannelDetail({ routes })
/** The page of a hub with its own switch. The hub receives Bluetooth advertisements when it isn't connected. */
export const SwitchAndHubScreen = channelDetail({ onPress: toggleAndCheckBluetooth, routes })

const countdownRoute = 'BleSettingDelayOperateScreen'
/** The page of a switch that never reports its state. A long press opens its countdowns. */
export const ReceiveOnlySwitchScreen = channelDetail({
  Top: () => (hasRoute(countdownRoute) ? createElement(BleDelaySettingTopComponent) : null),
  hasBar: false,
  onPress: (thing) => toggleThing(thing, 0),
  getLongPress: (thing, navigation) =>
    hasRoute(countdownRoute) ? () => navigation.push(countdownRoute, { thing, outlet: 0 }) : undefined,
})
/** The page of a switch that can update itself at night. */
export const AutoUpdatingSwitchScreen = channelDetail({
  Top: autoUpdatePrompt(StorageKeys.D2D_AUTO_UPDATEDIALOG),
  routes,
})
