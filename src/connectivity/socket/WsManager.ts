import { autorun, observable, reaction, runInAction } from 'mobx'
import { ERROR_CODE_V1_MAP, HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { LogUtil } from '../../core/log/LogUtil'
import { AppStateStore } from '../../core/session/AppStateStore'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { noteReturn } from '../../core/session/returnCount'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { type BackgroundTimer, backgroundTimer, nativeSleep } from '../../native/timers'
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

/** Pauses between attempts to connect grow up to this, in ms: 1, 2, 4, 8, 8, … s. */
const maxPause = 8000
/** A request that can't be sent within this time fails. */
const maxHold = 4500
/** A request with less time left than this isn't sent, as its answer would come after the time-out. */
const minTimeLeft = 2000
/** If a test of the connection isn't answered within this time, the app asks the dispatch server, too. */
const quickAnswer = 500

const isInBackground = (): boolean => ['background', 'inactive'].includes(AppStateStore.appState ?? '')

/** Moves to another server when the cloud asks for it. */
class RedirectHandler extends MsgHandler {
  override filter(message: Message): boolean {
    return message.action === 'redirect'
  }
  override handle({ IP, port }: Message): void {
    WsManager.forceReDirect(IP, port)
  }
}

/** Keeps one WebSocket to the cloud open while a user is signed in, and sends requests over it. */
class Manager {
  /** Whether the cloud has accepted the connection for this user. */
  @observable accessor isReady = false
  /** The state of the connection for pages and cards: short breaks don't count as lost. */
  get connection(): ConnectionState {
    return ConnectionMonitor.connection
  }
  /** Whether a command can be sent now. False while the connection is being tested. */
  get isOpen(): boolean {
    return this.isReady && !this.vossaSocket?.isDoubtful
  }
  isInited = false
  /** The present connection, also before the cloud has accepted it. */
  vossaSocket?: VossaSocket
  /** Whether a connection was begun, which holds until it is closed. */
  isCreating = false
  /** Number of the latest attempt to connect, by which an earlier one notices that it is out of date. */
  private creations = 0
  /** The user whose connection it is. */
  private owner = ''
  /** How many attempts have failed in a row, which lengthens the pauses. */
  private _reconnectInterval = 0
  /** When the cloud has last sent anything over a ready connection. */
  heardAt = 0
  /** When the connection became ready. */
  readySince = 0
  private _reconnectTimer?: BackgroundTimer
  /** The token that the last renewal has given. */
  private renewed = ''
  /** Whether the connection was lost since it was last ready. */
  private wasLost = false
  private readonly pushHandlers: MsgHandler[] = [new RedirectHandler()]
  private readonly onConnection = new Set<() => void>()

  /** Adds a handler for messages that the cloud sends unasked, such as reports of devices. */
  addPushHandler(handler: MsgHandler): void {
    if (!this.pushHandlers.includes(handler)) this.pushHandlers.push(handler)
  }
  /** Calls `listener` whenever a connection is ready, to load what was missed before. Returns a function that stops this. */
  addConnectionListener(listener: () => void): () => void {
    this.onConnection.add(listener)
    return () => void this.onConnection.delete(listener)
  }

  /** Keeps a connection open from now on. Returns a function that ends this. */
  init(): () => void {
    if (this.isInited) return () => undefined
    this.isInited = true
    const stops = [
      autorun(() => this._onUserVerify(currentUserStore.userId)),
      reaction(
        () => netWorkStore.network.isNetConnected,
        (connected) => connected && void this.activeWs(),
      ),
      ConnectionMonitor.startLostTimerMonit(this),
      reaction(
        () => AppStateStore.appState,
        (state) => state === 'active' && void this.check(),
      ),
      watchPlace(() => void this.check()),
    ]
    return () => {
      for (const stop of stops) stop()
      this.isInited = false
      this._clearVossaSocket()
    }
  }

  /** Connects for the signed-in user, and ends the connection of a former one. */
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

  /** Connects, unless there is a connection. */
  async activeWs(): Promise<void> {
    if (!currentUserStore.at || (this.vossaSocket && this.isReady)) return
    this.owner ||= currentUserStore.apikey // for a command before `init`: it mustn't use a former user's connection
    await this._createWebSocket()
  }

  /**
   * Tests the connection. Needed after a time in the background or a change of the network. If the dispatch server answers,
   * but the connection still doesn't, the app connects again at once.
   */
  private async check(): Promise<void> {
    const tested = this.vossaSocket
    if (!tested || !this.isReady) return this.activeWs()
    const { heardAt } = this
    tested.probe()
    await nativeSleep(quickAnswer)
    // isDoubtful isn't enough: if the user returns again, a new test may have begun after this one was answered
    const isSilent = () => tested.isDoubtful && this.heardAt === heardAt
    // without a connection the test has failed already, and the app hasn't connected again yet
    const isUnanswered = () => !this.vossaSocket || (this.vossaSocket === tested && isSilent())
    if (!isUnanswered()) return
    const { at, userRegion: region } = currentUserStore
    const hasHost = await WsHost.updateWithDispatch({ region, at, hbconfig: WsConfig })
    if (hasHost && isUnanswered()) this.reconnect(`no quick answer at ${tested.id}`, true)
  }

  /** Finds the cloud's server and opens a connection to it, unless that is done or under way. */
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
        heard: () => void (this.isReady && (this.heardAt = Date.now())),
        alive: () => this.sendWaiting(),
        open: () => LogUtil.info('WsManager open'),
        close: (id, message) => this.onCloseCallback(id, message),
        refused: (id) => void this.renewSignIn(id, at),
      })
    } catch (error) {
      if (creation === this.creations) this.reconnect((error as Error)?.message)
    }
  }

  /** The connection is ready: sends the waiting requests, and calls the listeners. */
  onlineCallback(): void {
    this.readySince = Date.now()
    runInAction(() => (this.isReady = true))
    if (this.wasLost) noteReturn()
    this.wasLost = false
    this.sendWaiting()
    WsHost.persistWsHostConfig().catch((error: Error) => LogUtil.warn(`WsManager host not kept: ${error.message}`))
    for (const listener of this.onConnection) listener()
  }
  /** Sends the requests that have waited for a connection. */
  private sendWaiting(): void {
    for (const { wsRequest, wsResponse, until, timer } of WsRequestCache.getInstance().popAllCache()) {
      // a sleeping phone may not have ended it in time
      if (wsResponse.hanldeTime < 1 || until - Date.now() < minTimeLeft) continue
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
   * Connects again: at once if the last connection has lasted for some time, else after growing pauses. These are random, so
   * that not all phones connect at the same moment. With `hasHost` the dispatch server has just named a server, and the app
   * connects to it at once.
   */
  private reconnect(why: string, hasHost = false): void {
    LogUtil.info(`WsManager ${why}`)
    const hasLasted = this.isReady && Date.now() - this.readySince > maxPause
    if (hasLasted) this._reconnectInterval = 0
    this.wasLost = true
    this._clearVossaSocket()
    backgroundTimer.clearTimeout(this._reconnectTimer)
    if (hasLasted || hasHost) return this.connectAnew(hasHost)
    const pause = Math.min(1000 * 2 ** this._reconnectInterval++, maxPause)
    this._reconnectTimer = backgroundTimer.setTimeout(() => this.connectAnew(), pause * (0.8 + 0.2 * Math.random()))
  }
  /** Connects again, unless the app is in the background or offline. `activeWs` is called when that changes. */
  private connectAnew(hasHost = false): void {
    if (isInBackground() || !netWorkStore.network.isNetConnected || !currentUserStore.at) return
    if (!hasHost) WsHost.resetRegionWsHostConfig(currentUserStore.userRegion) // the server may have moved
    this._clearVossaSocket()
    void this._createWebSocket()
  }

  /** Closes the connection, and cancels an attempt to connect. */
  _clearVossaSocket(): void {
    this.vossaSocket?.close()
    this.vossaSocket = undefined
    this.isCreating = false
    this.creations++
    runInAction(() => (this.isReady = false))
  }

  /** Moves to another server. */
  forceReDirect(IP: string, port: number | string): void {
    if (!/^[\w.-]+$/.test(IP) || !(Number(port) > 0 && Number(port) < 65_536))
      return LogUtil.warn('WsManager redirect refused')
    WsHost.updateWsHostConfig(currentUserStore.userRegion, IP, port)
    this._clearVossaSocket()
    void this._createWebSocket()
  }

  /** Sends a request, or keeps it for the next connection. The handler is called exactly once. */
  send(request: WsRequest, handler: WsResponseHandler): void {
    if (this.vossaSocket && this.isReady && !this.vossaSocket.isDoubtful) return this.vossaSocket.send(request, handler)
    void this.activeWs() // without waiting for the next try
    request.cacheFlag ??= request.getSequence()
    const until = Date.now() + request.timeOut
    const hold = Math.min(maxHold, request.timeOut - minTimeLeft)
    const timer = backgroundTimer.setTimeout(() => handler.handle(WsErrors.ERROR_TIMOUT), hold)
    WsRequestCache.getInstance().pushCache({ wsRequest: request, wsResponse: handler, until, timer })
  }
}

export const WsManager = new Manager()
