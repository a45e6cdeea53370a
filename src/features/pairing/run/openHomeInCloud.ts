import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { homeStore } from '../../../things/model/HomeStore'

/** In milliseconds. It is short, as a device waits to be registered. */
const timeout = 3000

/**
 * Tells the cloud which home is open, as it puts new devices into the home that was opened last, maybe on another phone. False
 * if that fails: the user can still choose the home on the next page.
 */
export async function openHomeInCloud(): Promise<boolean> {
  const { ownHomeList, currentHome } = homeStore
  if (ownHomeList.length < 2 || !ownHomeList.some(({ id }) => id === currentHome.id)) return true
  try {
    await CommonUtils.timeoutCall(HomeHttp.httpSwitchHome, timeout, { id: currentHome.id! })
    return true
  } catch (error) {
    LogUtil.warn('openHomeInCloud ', nameFailure(error))
    return false
  }
}
