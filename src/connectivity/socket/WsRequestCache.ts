import type { Result } from '../../core/result'
import type { BackgroundTimer } from '../../native/timers'
import type { WsResponseHandler } from './MsgHandler'
import type { WsRequest } from './requests'

export interface Entry {
  wsRequest: WsRequest
  wsResponse: WsResponseHandler
  /** When its time is over. */
  until: number
  /** Tells whoever waits that it can't be sent in time. */
  timer: BackgroundTimer
}

/** Requests made while there was no connection, or none to rely on; they go out with the next one, or not at all when the user leaves. */
export class WsRequestCache {
  private static instance?: WsRequestCache
  static getInstance(): WsRequestCache {
    return (this.instance ??= new WsRequestCache())
  }
  private readonly _cacheMap = new Map<string, Entry>()

  get isAwaited(): boolean {
    return [...this._cacheMap.values()].some(({ wsResponse }) => wsResponse.hanldeTime > 0)
  }
  /** For who sends it another way; nothing once it has gone out. */
  take(request: WsRequest): Entry | undefined {
    const [key, entry] = [...this._cacheMap].find(([, { wsRequest }]) => wsRequest === request) ?? []
    if (key !== undefined) this._cacheMap.delete(key)
    return entry
  }
  pushCache(entry: Entry): void {
    this._cacheMap.set(entry.wsRequest.cacheFlag ?? 'default_flag', entry)
  }
  /** What was asked for no longer matters: it won't go out. */
  end(isIt: (request: WsRequest) => boolean, answer: Result): void {
    for (const { wsRequest, wsResponse } of this._cacheMap.values()) if (isIt(wsRequest)) wsResponse.handle(answer)
  }
  popAllCache(): Entry[] {
    const entries = [...this._cacheMap.values()]
    this._cacheMap.clear()
    return entries
  }
}
