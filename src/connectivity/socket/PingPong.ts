import { LogUtil } from '../../core/log/LogUtil'
import { type BackgroundTimer, backgroundTimer } from '../../native/timers'
import { WsConfig } from './WsConfig'

const pongTimeout = 6000
const checkAfterMiss = 20_000

interface PingPongOptions {
  socketId: number
  /** Called when two pings in a row have stayed unanswered. */
  onPongCallBack(socketId: number): void
  sendPing(): void
}

/** Sends pings regularly, to notice that the cloud no longer answers. */
export class PingPong {
  /** Whether pings are sent. */
  moniting = false
  /** Whether the last ping was answered. */
  hasPong = true
  /** How many pings in a row weren't answered. */
  misPongTime = 0
  private _timer?: BackgroundTimer
  private _timeOutTimer?: BackgroundTimer

  constructor(private readonly options: PingPongOptions) {}

  start(): void {
    this.moniting = true
    this.check()
  }
  stop(): void {
    this.moniting = false
  }
  /** Notes that the cloud has answered a ping. */
  pong(): void {
    this.hasPong = true
    this.misPongTime = 0
    backgroundTimer.clearTimeout(this._timeOutTimer)
  }

  /** Sends the next ping, or reports that the cloud doesn't answer. */
  private readonly check = (): void => {
    if (!this.moniting) return
    backgroundTimer.clearTimeout(this._timer)
    backgroundTimer.clearTimeout(this._timeOutTimer)
    if (this.hasPong) {
      this.hasPong = false
      this.ping(1000 * WsConfig.hbInterval * (0.8 + 0.2 * Math.random()))
    } else if (this.misPongTime >= 1) {
      this.options.onPongCallBack(this.options.socketId)
    } else {
      LogUtil.info(`PingPong ${this.options.socketId} no pong`)
      this.misPongTime++
      this.ping(checkAfterMiss)
    }
  }
  /** Sends a ping, and checks the answer after its timeout and again after `nextCheck` ms. */
  private ping(nextCheck: number): void {
    this._timer = backgroundTimer.setTimeout(this.check, nextCheck)
    this.options.sendPing()
    this._timeOutTimer = backgroundTimer.setTimeout(this.check, pongTimeout)
  }
}

/** The cloud's answer to a ping. */
export const pongText = 'pong'
