import { autorun, observable, reaction, runInAction } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import { AppStateStore } from '../../core/session/AppStateStore'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { type BackgroundTimer, backgroundTimer } from '../../native/timers'
import { ConnectionMonitor } from './ConnectionMonitor'
import type { Message } from './MsgHandler'
import { MsgHandler, type WsResponseHandler } from './MsgHandler'
import type { WsRequest } from './requests'
import { UserOnlineRequest } from './UserOnlineRequest'
import { VossaSocket } from './VossaSocket'
import { WsConfig } from './WsConfig'
import { WsErrors } from './wsErrors'
import { WsHost } from './WsHost'
import { WsRequestCache } from './WsRequestCache'

const isInBackground = (): boolean => ['background', 'inactive'].includes(AppStateStore.appState ?? '')

class RedirectHandler extends MsgHandler {
  override filter(message: Message): boolean {
    return message.action === 'redirect'
  }
  override handle({ IP, port }: Message): void {
    WsManager.forceReDirect(IP, port)
  }
}

/** Keeps one connection for the signed-in user, and brings it back when it breaks. */
class Manager {
  @observable accessor isReady = false
  isInited = false
  vossaSocket?: VossaSocket
  isCreating = false
  /** Each clearing counts too: a creation that still waits for its host is then out of date. */
  private creations = 0
  /** For whom the connection is. */
  private owner = ''
  private _reconnectInterval = 0
  private _reconnectTimer?: BackgroundTimer
  private wasOnline = false
  private readonly pushHandlers: MsgHandler[] = [new RedirectHandler()]
  private readonly onReturn: (() => void)[] = []

  /** Folders above register what they want to hear of the cloud's own messages. */
  addPushHandler(handler: MsgHandler): void {
    if (!this.pushHandlers.includes(handler)) this.pushHandlers.push(handler)
  }
  /** Called when a connection is back after a break: what was pushed meanwhile is lost. */
  addReturnListener(listener: () => void): void {
    this.onReturn.push(listener)
  }

  init(): () => void {
    if (this.isInited) return () => undefined
    this.isInited = true
    const stops = [
      autorun(() => this._onUserVerify(currentUserStore.at && currentUserStore.apikey)),
      reaction(
        () => netWorkStore.network.isNetConnected,
        (connected) => connected && void this.activeWs(),
      ),
      ConnectionMonitor.startLostTimerMonit(this),
      reaction(
        () => AppStateStore.appState,
        (state) => state === 'active' && void this.activeWs(),
      ),
    ]
    return () => {
      for (const stop of stops) stop()
      this.isInited = false
      this._clearVossaSocket()
    }
  }

  private _onUserVerify(user: string): void {
    if (user !== this.owner) {
      this.owner = user
      this.wasOnline = false
      WsRequestCache.getInstance().popAllCache()
      this._clearVossaSocket()
    }
    if (currentUserStore.at) void this._createWebSocket()
  }

  /** Makes sure that there is a connection. */
  async activeWs(): Promise<void> {
    if (currentUserStore.at && !(this.vossaSocket && this.isReady)) await this._createWebSocket()
  }

  private async _createWebSocket(): Promise<void> {
    if (this.isCreating || this.vossaSocket) return
    this.isCreating = true
    const creation = ++this.creations
    backgroundTimer.clearTimeout(this._reconnectTimer)
    const { at, apikey, userRegion } = currentUserStore
    try {
      if (!WsHost.getWsHost(userRegion) || WsConfig.nocacheurl)
        await WsHost.updateWithDispatch({ region: userRegion, at, hbconfig: WsConfig })
      if (creation !== this.creations) return
      const url = WsHost.getWsHost(userRegion)
      if (!url) return this.retry('no host')
      this.vossaSocket = new VossaSocket(url, new UserOnlineRequest(at, apikey), this.pushHandlers, {
        online: () => this.onlineCallback(),
        error: () => LogUtil.warn('WsManager socket error'),
        noPong: (id) => this.onNoPongCallback(id),
        open: () => LogUtil.info('WsManager open'),
        close: (id, message) => this.onCloseCallback(id, message),
      })
    } catch (error) {
      if (creation === this.creations) this.retry((error as Error)?.message)
    }
  }
  private retry(why: string): void {
    LogUtil.warn(`WsManager ${why}`)
    this._clearVossaSocket()
    this.reconnectLater()
  }

  private onlineCallback(): void {
    this._reconnectInterval = 0
    runInAction(() => (this.isReady = true))
    for (const { wsRequest, wsResponse } of WsRequestCache.getInstance().popAllCache())
      if (wsResponse.hanldeTime > 0) this.vossaSocket?.send(wsRequest, wsResponse)
    if (this.wasOnline) for (const listener of this.onReturn) listener()
    this.wasOnline = true
  }
  private onNoPongCallback(socketId: number): void {
    if (socketId === this.vossaSocket?.id) this.retry('no pong')
  }
  onCloseCallback(socketId: number, message: string): void {
    if (socketId !== this.vossaSocket?.id) return LogUtil.info(`WsManager an older socket closed: ${socketId}`)
    LogUtil.info(`WsManager closed ${socketId}: ${message}`)
    this._clearVossaSocket()
    this.reconnectLater()
  }

  /** 3, 4, 6, 10, 18 … seconds later. */
  private reconnectLater(): void {
    backgroundTimer.clearTimeout(this._reconnectTimer)
    const delay = 1000 * (2 + 2 ** this._reconnectInterval++)
    this._reconnectTimer = backgroundTimer.setTimeout(() => {
      if (isInBackground() || !netWorkStore.network.isNetConnected || !currentUserStore.at)
        return LogUtil.info('WsManager no reconnect now')
      WsHost.resetRegionWsHostConfig(currentUserStore.userRegion)
      this._clearVossaSocket()
      void this._createWebSocket()
    }, delay)
  }

  _clearVossaSocket(): void {
    this.vossaSocket?.close()
    this.vossaSocket = undefined
    this.isCreating = false
    this.creations++
    runInAction(() => (this.isReady = false))
  }

  /** The cloud asks to go on at another server. */
  forceReDirect(IP: string, port: number | string): void {
    if (!/^[\w.-]+$/.test(IP) || !(Number(port) > 0 && Number(port) < 65_536))
      return LogUtil.warn('WsManager redirect refused')
    WsHost.updateWsHostConfig(currentUserStore.userRegion, IP, port)
    this._clearVossaSocket()
    void this._createWebSocket()
  }

  /** The handler gets exactly one message, with or without a connection. */
  send(request: WsRequest, handler: WsResponseHandler): void {
    if (this.vossaSocket && this.isReady) return this.vossaSocket.send(request, handler)
    request.cacheFlag ??= request.getSequence()
    WsRequestCache.getInstance().pushCache({ wsRequest: request, wsResponse: handler })
    backgroundTimer.setTimeout(() => handler.hanldeTime > 0 && handler.handle(WsErrors.ERROR_TIMOUT), request.timeOut)
  }
}

export const WsManager = new Manager()
