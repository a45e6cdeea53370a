import { StorageKeys } from '../../../core/storage/StorageKeys'
import { toggleThing } from '../../../things/command/toggleThing'
import { newTimerRoutes as routes } from '../../../things/detail/timerEntries'
import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'
import { PermissionUtils } from '../../../ui/permissions/PermissionUtils'
import { autoUpdatePrompt } from './autoUpdatePrompt'

/** A switch that also hears Bluetooth advertisements, for which the phone needs the permission. */
export const single = channelDetail({
  Top: autoUpdatePrompt(StorageKeys.DYUYM6_AUTO_UPDATEDIALOG),
  routes,
  cycleLast: true,
  onColor: 'appBackgroundColor',
  async onPress(thing) {
    if (thing.protocol['advertising']) await PermissionUtils.checkBlueToothState()
    await toggleThing(thing)
  },
})
export const several = multipleChannelDetail({ routes })
/** A switch that can update itself at night. */
export const autoUpdating = channelDetail({ Top: autoUpdatePrompt(StorageKeys.D2D_AUTO_UPDATEDIALOG), routes })
