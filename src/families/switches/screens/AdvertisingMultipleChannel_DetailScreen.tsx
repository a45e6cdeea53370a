/*
 * Builds the page for several channels with the newer timer routes.
 */
import { newTimerRoutes } from '../../../things/detail/timerEntries'
import { multipleChannelDetail } from '../../../things/kits/switchDetail/multipleChannelDetail'

export default multipleChannelDetail({ routes: newTimerRoutes })
