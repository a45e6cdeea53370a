import { StorageKeys } from '../../../core/storage/StorageKeys'
import { newTimerRoutes } from '../../../things/detail/timerEntries'
import { channelDetail, toggleChannel } from '../../../things/kits/switchDetail/channelDetail'
import { PermissionUtils } from '../../../ui/permissions/PermissionUtils'
import { autoUpdatePrompt } from '../advertising/autoUpdatePrompt'

/** A switch that also hears Bluetooth advertisements, for which the phone needs the permission. */
export default channelDetail({
  Top: autoUpdatePrompt(StorageKeys.DYUYM6_AUTO_UPDATEDIALOG),
  routes: newTimerRoutes,
  cycleLast: true,
  async onPress(thing) {
    if (thing.protocol['advertising']) await PermissionUtils.checkBlueToothState()
    await toggleChannel(thing)
  },
})
