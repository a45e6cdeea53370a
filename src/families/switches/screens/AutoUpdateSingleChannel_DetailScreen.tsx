import { StorageKeys } from '../../../core/storage/StorageKeys'
import { newTimerRoutes } from '../../../things/detail/timerEntries'
import { channelDetail } from '../../../things/kits/switchDetail/channelDetail'
import { autoUpdatePrompt } from '../advertising/autoUpdatePrompt'

/** A switch that can update itself at night. */
export default channelDetail({
  Top: autoUpdatePrompt(StorageKeys.D2D_AUTO_UPDATEDIALOG),
  routes: newTimerRoutes,
})
