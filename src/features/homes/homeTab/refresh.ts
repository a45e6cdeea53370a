import { WsManager } from '../../../connectivity/socket/WsManager'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { LogUtil } from '../../../core/log/LogUtil'
import { freshness } from '../../../things/model/freshness'
import { homepage } from '../../../things/model/homepage'

let refreshing: Promise<boolean> | undefined
/** Loads the home again, as when the user pulls down the list. True if that has worked. A second call joins the first. */
export function refreshHome(): Promise<boolean> {
  refreshing ??= homepage()
    .then(() => {
      void freshness.checkNews() // of changes that the load has just missed
      void WsManager.activeWs()
      return true
    })
    .catch((error: unknown) => {
      LogUtil.warn('HomePageScreen ', 'refresh ', (error as { error?: number })?.error)
      HttpErrorCodes.interceptorWithV2(error as never)
      return false
    })
    .finally(() => (refreshing = undefined))
  return refreshing
}
