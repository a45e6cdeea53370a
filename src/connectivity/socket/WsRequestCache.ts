import type { BackgroundTimer } from '../../native/timers'
import type { WsResponseHandler } from './MsgHandler'
import type { WsRequest } from './requests'

interface Entry {
  wsRequest: WsRequest
  wsResponse: WsResponseHandler
  /** When the request times out. */
  until: number
  /** Lets the request fail if it can't be sent in time. */
  timer: BackgroundTimer
}

/** Keeps requests until there is a connection. Dropped when the user signs out. */
export class WsRequestCache {
  private static instance?: WsRequestCache
  static getInstance(): WsRequestCache {
    return (this.instance ??= new WsRequestCache())
  }
  private readonly _cacheMap = new Map<string, Entry>()

  pushCache(entry: Entry): void {
    this._cacheMap.set(entry.wsRequest.cacheFlag ?? 'default_flag', entry)
  }
  popAllCache(): Entry[] {
    const entries = [...this._cacheMap.values()]
    this._cacheMap.clear()
    return entries
  }
}
