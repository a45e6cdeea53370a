import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { LogUtil } from '../../../core/log/LogUtil'
import { homepage } from '../../../things/model/homepage'
import { homeStore } from '../../../things/model/HomeStore'

const tell = (error: unknown): void => {
  LogUtil.warn('HomePageScreen ', 'load ', (error as { error?: number })?.error)
  HttpErrorCodes.interceptorWithV2(error as never)
}
const again = <T>(work: () => Promise<T>): Promise<T> => work().catch(work)

/** The cloud may know of changes that the load has just missed. */
export async function checkResourceUpdate(): Promise<void> {
  if (await HomeHttp.httpCheckResourceUpdate()) await homepage()
}

let refreshing: Promise<boolean> | undefined
/** What a pull on the list does; true when the home is fresh. A second pull joins the first. */
export function refreshHome(): Promise<boolean> {
  refreshing ??= homepage()
    .then(() => {
      void checkResourceUpdate().catch(() => undefined)
      void WsManager.activeWs()
      return true
    })
    .catch((error: unknown) => {
      tell(error)
      return false
    })
    .finally(() => (refreshing = undefined))
  return refreshing
}

/** The first load after a sign-in, with one more try; later calls load nothing. */
export async function initData(): Promise<boolean> {
  if (homeStore.hasInitHomePageData) return true
  homeStore.hasInitHomePageData = true
  try {
    await again(homepage)
    void again(checkResourceUpdate).catch(() => undefined)
    return true
  } catch (error) {
    homeStore.hasInitHomePageData = false
    tell(error)
    return false
  }
}
