import { autorun, observable, reaction, runInAction } from 'mobx'
import { ERROR_CODE_V1_MAP, HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { LogUtil } from '../../core/log/LogUtil'
import { AppStateStore } from '../../core/session/AppStateStore'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { noteReturn } from '../../core/session/isAwake'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { type BackgroundTimer, backgroundTimer } from '../../native/timers'
import { watchPlace } from '../place'
import { ConnectionMonitor, type ConnectionState } from './ConnectionMonitor'
import type { Message } from './MsgHandler'
import { MsgHandler, type WsResponseHandler } from './MsgHandler'
import type { WsRequest } from './requests'
import { UserOnlineRequest } from './UserOnlineRequest'
import { VossaSocket } from './VossaSocket'
import { WsConfig } from './WsConfig'
import { WsErrors } from './wsErrors'
import { WsHost } from './WsHost'
import { WsRequestCache } from './WsRequestCache'

/** Between two tries, in ms: 1, 2, 4 and 8 s, and on like that. */
const longestPause = 8000
/** A request that can't be sent within this time fails: later the user no longer expects it. */
const longestHold = 4500
/** A request with less time left than this isn't sent: it might be carried out, and still be reported as failed. */
const leastTime = 2000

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
  /** For pages, cards and lists: a connection that comes back within seconds isn't lost for them. */
  get connection(): ConnectionState {
    return ConnectionMonitor.connection
  }
  /** Whether a command can go out at this moment: it would be lost on a connection that doesn't answer any more. */
  get isOpen(): boolean {
    return this.isReady && !this.vossaSocket?.isDoubtful
  }
  isInited = false
  vossaSocket?: VossaSocket
  isCreating = false
  /** Each clearing counts too: a creation that still waits for its host is then out of date. */
  private creations = 0
  /** The user whose connection it is. */
  private owner = ''
  /** Tries since the last connection that stood, which lengthen the pauses. */
  private _reconnectInterval = 0
  /** When the cloud has let the user in. */
  private readySince = 0
  private _reconnectTimer?: BackgroundTimer
  /** The token that the last renewal has given. */
  private renewed = ''
  /** The cloud couldn't be reached for a moment or longer. */
  private wasLost = false
  private readonly pushHandlers: MsgHandler[] = [new RedirectHandler()]
  private readonly onConnection = new Set<() => void>()

  /** Folders above register what they want to hear of the cloud's own messages. */
  addPushHandler(handler: MsgHandler): void {
    if (!this.pushHandlers.includes(handler)) this.pushHandlers.push(handler)
  }
  /** Called with each connection, the first too: what was pushed before it is lost. */
  addConnectionListener(listener: () => void): () => void {
    this.onConnection.add(listener)
    return () => void this.onConnection.delete(listener)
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
        (state) => state === 'active' && this.check(),
      ),
      watchPlace(() => this.check()),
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
      this.wasLost = false
      this._reconnectInterval = 0
      WsRequestCache.getInstance().popAllCache()
      this._clearVossaSocket()
    }
    if (currentUserStore.at) void this._createWebSocket()
  }

  /** Makes sure that there is a connection. */
  async activeWs(): Promise<void> {
    if (!currentUserStore.at || (this.vossaSocket && this.isReady)) return
    this.owner ||= currentUserStore.apikey // a press may come before `init` does: it mustn't go with a former user's
    await this._createWebSocket()
  }

  /** After a time in the background, or in another network, the connection may be dead without notice. */
  private check(): void {
    if (this.vossaSocket && this.isReady) this.vossaSocket.probe()
    else void this.activeWs()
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
      if (!url) return this.reconnect('no host')
      this.vossaSocket = new VossaSocket(url, new UserOnlineRequest(at, apikey), this.pushHandlers, {
        online: () => this.onlineCallback(),
        error: () => LogUtil.warn('WsManager socket error'),
        noPong: (id) => this.onNoPongCallback(id),
        alive: () => this.sendHeld(),
        open: () => LogUtil.info('WsManager open'),
        close: (id, message) => this.onCloseCallback(id, message),
        refused: (id) => void this.renewSignIn(id, at),
      })
    } catch (error) {
      if (creation === this.creations) this.reconnect((error as Error)?.message)
    }
  }

  onlineCallback(): void {
    this.readySince = Date.now()
    runInAction(() => (this.isReady = true))
    if (this.wasLost) noteReturn()
    this.wasLost = false
    this.sendHeld()
    WsHost.persistWsHostConfig().catch((error: Error) => LogUtil.warn(`WsManager host not kept: ${error.message}`))
    for (const listener of this.onConnection) listener()
  }
  private sendHeld(): void {
    for (const { wsRequest, wsResponse, until, timer } of WsRequestCache.getInstance().popAllCache()) {
      // a sleeping phone may not have ended it in time
      if (wsResponse.hanldeTime < 1 || until - Date.now() < leastTime) continue
      backgroundTimer.clearTimeout(timer)
      this.vossaSocket!.send(wsRequest, wsResponse, until - Date.now())
    }
  }
  private onNoPongCallback(socketId: number): void {
    if (socketId !== this.vossaSocket?.id) return
    this.reconnect(`no answer at ${socketId}`)
  }
  onCloseCallback(socketId: number, message: string): void {
    if (socketId !== this.vossaSocket?.id) return LogUtil.info(`WsManager an older socket closed: ${socketId}`)
    this.reconnect(`closed ${socketId}: ${message}`)
  }

  /** The cloud has refused the access token: asks for a new one with the refresh token. */
  private async renewSignIn(socketId: number, at: string): Promise<void> {
    if (socketId !== this.vossaSocket?.id) return
    this._clearVossaSocket()
    if (this.renewed === at) return this.reconnect('the new token isn’t taken either')
    if (await currentUserStore.renewTokens(at)) {
      this.renewed = currentUserStore.at
      return this.activeWs()
    }
    if (currentUserStore.isRefused)
      HttpErrorCodes.interceptorWithV1(ERROR_CODE_V1_MAP.ERROR_CODE_V1_MAP_ACCESS_TOKEN_ERROR)
    this.reconnect('no new token')
  }

  /**
   * At once after a connection that stood, then after growing pauses; not all phones at the same moment. A cloud that lets
   * the user in and hangs up at once would be called without end.
   */
  private reconnect(why: string): void {
    LogUtil.info(`WsManager ${why}`)
    const hasStood = this.isReady && Date.now() - this.readySince > longestPause
    if (hasStood) this._reconnectInterval = 0
    this.wasLost = true
    this._clearVossaSocket()
    backgroundTimer.clearTimeout(this._reconnectTimer)
    if (hasStood) return this.connectAnew()
    const pause = Math.min(1000 * 2 ** this._reconnectInterval++, longestPause)
    this._reconnectTimer = backgroundTimer.setTimeout(() => this.connectAnew(), pause * (0.8 + 0.2 * Math.random()))
  }
  /** In the background or without a network it isn't worth a try; the change of that calls `activeWs`. */
  private connectAnew(): void {
    if (isInBackground() || !netWorkStore.network.isNetConnected || !currentUserStore.at) return
    WsHost.resetRegionWsHostConfig(currentUserStore.userRegion) // the server may have moved
    this._clearVossaSocket()
    void this._createWebSocket()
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
    if (this.vossaSocket && this.isReady && !this.vossaSocket.isDoubtful) return this.vossaSocket.send(request, handler)
    void this.activeWs() // without waiting for the next try
    request.cacheFlag ??= request.getSequence()
    const until = Date.now() + request.timeOut
    const hold = Math.min(longestHold, request.timeOut - leastTime)
    const timer = backgroundTimer.setTimeout(() => handler.handle(WsErrors.ERROR_TIMOUT), hold)
    WsRequestCache.getInstance().pushCache({ wsRequest: request, wsResponse: handler, until, timer })
  }
}

export const WsManager = new Manager()
