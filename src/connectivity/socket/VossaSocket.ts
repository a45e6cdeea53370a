import { observable, runInAction } from 'mobx'
import { ERROR_CODE_V1_MAP, ERROR_CODE_V2_MAP } from '../../core/errors/codes'
import { LogUtil } from '../../core/log/LogUtil'
import { type BackgroundTimer, backgroundTimer } from '../../native/timers'
import { type Message, type MsgHandler, pickWaiter, WsResponseHandler } from './MsgHandler'
import { Bursts } from './Bursts'
import { PingPong, pongText } from './PingPong'
import type { WsRequest } from './requests'
import { WsConfig } from './WsConfig'
import { WsErrors } from './wsErrors'

/** The functions that a `VossaSocket` calls when its state changes. */
export interface SocketEvents {
  /** The user is signed in on this connection: it is ready. */
  online(): void
  error(error: unknown): void
  /** The cloud doesn't answer any more, though the connection looks open. */
  noPong(socketId: number): void
  /** The cloud has sent something, be it the answer to a ping. */
  heard(): void
  /** The cloud has answered after all. */
  alive(): void
  open(): void
  close(socketId: number, message: string): void
  /** The cloud has refused the user's token. */
  refused(socketId: number): void
}
/** Error codes by which the cloud refuses a token. */
const tokenErrors = [
  ERROR_CODE_V1_MAP.ERROR_CODE_V1_MAP_ACCESS_TOKEN_ERROR,
  ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_ACCESS_TOKEN_ERROR,
  ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_ACCESS_TOKEN_OVER_DUE,
] as readonly number[]

const sockets = { created: 0 }
const openState = 1
/** How long the connection may take to open. */
const openingTimeout = 5000
/** If a command isn't answered within this time, the connection is tested. */
const probeAfter = 2000
/** How long the answer to such a test may take. */
const probeTimeout = 2500
/** Requests still wait this long after the connection has closed, as the device may report its new state another way. */
const maxWaitAfterClose = 4500
/** Requests with a longer time-out than this keep it when the connection closes. */
const maxShortened = 10_000
/** How long after its time-out a reply is still recognised. */
const lateTime = 60_000

interface Waiting {
  since: number
  timeOut: number
  timer: BackgroundTimer
}

/** One WebSocket connection to the cloud. */
export class VossaSocket {
  readonly id = ++sockets.created
  readonly name = `VossaSocket:${this.id}`
  private readonly socket: WebSocket
  private readonly waiting = new Map<WsResponseHandler, Waiting>()
  /** Requests that have ended without a reply; it may still come. */
  private readonly overdue = new Set<WsResponseHandler>()
  private readonly bursts = new Bursts()
  private probing?: BackgroundTimer
  /** True while the connection is tested. Nothing should be sent then, as it might get lost. */
  @observable accessor isDoubtful = false
  private pingpongMonitor?: PingPong
  private isCleared = false

  constructor(
    readonly url: string,
    private readonly onlineRequest: WsRequest,
    /** Handle the messages that don't answer a request. */
    private readonly pushHandlers: readonly MsgHandler[],
    private readonly events: SocketEvents,
  ) {
    this.socket = new WebSocket(url)
    const opening = backgroundTimer.setTimeout(() => {
      if (this.isCleared) return
      this.close()
      events.close(this.id, 'no server')
    }, openingTimeout)
    this.socket.onopen = () => {
      backgroundTimer.clearTimeout(opening)
      events.open()
      this._onlineComand()
    }
    this.socket.onmessage = ({ data }) => this.receive(String(data))
    this.socket.onerror = (error) => events.error(error)
    this.socket.onclose = ({ code, reason }) => {
      backgroundTimer.clearTimeout(opening)
      this.end(`${code} ${reason}`)
    }
  }

  /** Closes the connection for good. Requests that are waiting get an answer or a time-out soon. */
  close(): void {
    LogUtil.info(`${this.name} close`)
    if (this.isCleared) return
    this.isCleared = true
    this.bursts.drop()
    this.pingpongMonitor?.stop()
    backgroundTimer.clearTimeout(this.probing)
    this.socket.onclose = null
    this.socket.close()
    this.shortenTimeouts()
  }
  /** Reports that the other side has closed the connection. */
  private end(message: string): void {
    this.pingpongMonitor?.stop()
    if (!this.isCleared) this.events.close(this.id, message)
  }
  /** Shortens the time-outs of waiting requests when the connection closes. */
  private shortenTimeouts(): void {
    for (const [handler, { since, timeOut, timer }] of this.waiting) {
      if (timeOut > maxShortened) continue
      backgroundTimer.clearTimeout(timer)
      this.waitForReply(handler, since, Math.min(timeOut, maxWaitAfterClose))
    }
  }

  /** Tests within seconds whether the cloud still answers. The heartbeat would take half a minute. */
  probe(): void {
    if (this.probing || this.socket.readyState !== openState) return
    this.probing = backgroundTimer.setTimeout(() => this.events.noPong(this.id), probeTimeout)
    runInAction(() => (this.isDoubtful = true))
    this.sendPing()
  }

  sendPing(): void {
    if (this.socket.readyState === openState) this.socket.send('ping')
  }

  /** Sends a request. Its handler is called exactly once, with the reply or a time-out error. */
  send(request: WsRequest, handler: WsResponseHandler, timeOut: number = request.timeOut): void {
    this.waitForReply(handler, Date.now(), timeOut)
    if (this.socket.readyState === openState) this.socket.send(request.getData())
    if (request === this.onlineRequest) return
    backgroundTimer.setTimeout(() => this.waiting.has(handler) && !this.isCleared && this.probe(), probeAfter)
  }
  /** Notes a handler that waits for its reply, and starts its time-out. */
  private waitForReply(handler: WsResponseHandler, since: number, timeOut: number): void {
    const left = Math.max(0, since + timeOut - Date.now())
    const timer = backgroundTimer.setTimeout(() => this.timeOut(handler), left)
    this.waiting.set(handler, { since, timeOut, timer })
  }
  /** Passes a time-out error to a handler. A late reply is still recognised for a while. */
  private timeOut(handler: WsResponseHandler): void {
    if (handler.onLate) {
      this.overdue.add(handler)
      backgroundTimer.setTimeout(() => this.overdue.delete(handler), lateTime)
    }
    this.answer(handler, WsErrors.ERROR_TIMOUT)
  }
  /** Passes the reply, or an error, to the handler that waits for it. */
  private answer(handler: WsResponseHandler, message: Message): void {
    const waiting = this.waiting.get(handler)
    if (!waiting) return
    backgroundTimer.clearTimeout(waiting.timer)
    this.waiting.delete(handler)
    handler.handle(message)
  }

  /** Passes a message to the request that it answers, else to the push handlers. */
  private receive(text: string): void {
    this.events.heard()
    if (this.probing) {
      backgroundTimer.clearTimeout(this.probing)
      this.probing = undefined
      runInAction(() => (this.isDoubtful = false))
      if (!this.isCleared) this.events.alive() // phones still pass on messages while it closes
    }
    if (text === pongText) return this.pingpongMonitor?.pong()
    let message: Message
    try {
      message = JSON.parse(text)
    } catch {
      return LogUtil.warn(`${this.name} unreadable frame of ${text.length}`)
    }
    const takers = (handlers: Iterable<WsResponseHandler>) => [...handlers].filter((one) => one.filter(message))
    const waiter = pickWaiter(takers(this.waiting.keys()), takers(this.overdue), message)
    if (!waiter)
      return this.bursts.take(() => {
        for (const handler of this.pushHandlers) this.push(handler, message)
      })
    this.bursts.flush() // a reply is newer than what has been pushed before it
    if (this.overdue.delete(waiter)) return waiter.onLate!(message)
    this.answer(waiter, message)
  }
  /** Passes an unasked message to a handler, if that wants it. */
  private push(handler: MsgHandler, message: Message): void {
    try {
      if (handler.hanldeTime > 0 && handler.filter(message)) handler.handle(message)
    } catch (error) {
      LogUtil.error(`${this.name} ${String(handler)}: ${(error as Error)?.message}`)
    }
  }

  /** Sends the first message, which signs the user in. The connection is ready after its reply. */
  private _onlineComand(): void {
    const onReply = (reply: Message) => {
      if (!reply || reply.error) {
        LogUtil.warn(`${this.name} not online: ${reply?.error}`)
        this.close()
        if (tokenErrors.includes(reply?.error)) return this.events.refused(this.id)
        return this.events.close(this.id, 'userOnline refused')
      }
      WsConfig.hbInterval = reply.config?.hbInterval || WsConfig.hbInterval
      WsConfig.hb = reply.config?.hb || WsConfig.hb
      this.pingpongMonitor = new PingPong({
        socketId: this.id,
        onPongCallBack: this.events.noPong,
        sendPing: () => this.sendPing(),
      })
      this.pingpongMonitor.start()
      this.events.online()
    }
    this.send(this.onlineRequest, new WsResponseHandler(onReply, this.onlineRequest.getSequence()))
  }
}
