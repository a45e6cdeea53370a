import { fallbackMTU } from '../../core/config/bluetooth'
import type { Result } from '../../core/result'
import { isExpected } from '../../core/util/isExpected'
import type { Press } from '../operator/presses'
import { WsErrors } from '../socket/wsErrors'
import { isWhole } from './frames'
import { BLE_ERROR_CODE } from './codes'

interface Waiter {
  done(value: any): void
  fail(reason: unknown): void
}

/** How long a request waits for the answer to the one before it, in milliseconds. */
const maxWait = 1000

/** The Bluetooth connection to one device, from the first attempt on. */
export class BLELink {
  peripheralId = ''
  mtu = fallbackMTU
  /** Whether the device is connected. It can be controlled once `isAuthorised` is true, too. */
  isLinked = false
  isAuthorised = false
  /** The result of the latest attempt to connect. */
  lastAttempt?: Promise<Result | undefined>
  /** The device's state by cloud and local network when the connection was opened. */
  stateBefore: Readonly<Record<string, unknown>> = {}
  /** Called with every frame of a command, by the command's number. */
  readonly extraCallbacks = new Map<string, (frame: number[]) => void>()
  private isEnded = false
  /** Resolves when the next request may be sent. */
  private last: Promise<unknown> = Promise.resolve()
  /** The bytes of a frame that isn't complete yet. */
  private collected: number[] = []
  private readonly waiters = new Map<string, Waiter>()

  constructor(readonly deviceid: string) {}

  /**
   * Calls `begin`, and waits until `answer` is called with this name. Fails after the timeout or when the link ends. If two
   * callers wait for the same name, the later one gets the answer.
   */
  expect<T = void>(name: string, timeout: number, begin: () => Promise<unknown>): Promise<T> {
    if (this.isEnded) return Promise.reject({ error: BLE_ERROR_CODE.BLE_ERROR_SEND_NO_CONNECT_DEVICE })
    return new Promise((done, fail) => {
      const settle = (how: (value: any) => void) => (value: unknown) => {
        clearTimeout(timer)
        if (this.waiters.get(name) === waiter) this.waiters.delete(name)
        how(value)
      }
      const waiter: Waiter = { done: settle(done), fail: settle(fail) }
      const timer = setTimeout(() => {
        this.collected = [] // the rest of a broken frame would swallow all later ones
        waiter.fail({ error: BLE_ERROR_CODE.BLE_ERROR_COMMOD_TIME_OUT })
      }, timeout)
      this.waiters.set(name, waiter)
      begin().catch(waiter.fail)
    })
  }
  /**
   * Sends requests one after the other, as some answers don't say which request they belong to. Fails when a newer command
   * replaces `press`, or if the phone has slept since.
   */
  inTurn<T>(ask: () => Promise<T>, press?: Press): Promise<T> {
    const giveUp = (): never => {
      throw WsErrors.ERROR_REPLACED
    }
    let startNext: () => void
    const waitIsOver = new Promise<void>((done) => (startNext = done))
    const next = this.last.then(() => {
      if (press?.newer) giveUp()
      if (press && !isExpected(press.since)) throw WsErrors.ERROR_TIMOUT
      setTimeout(startNext, maxWait)
      return press ? Promise.race([ask(), press.replaced.then(giveUp)]) : ask()
    })
    this.last = Promise.race([next.catch(() => undefined), waitIsOver])
    return next
  }
  /** Ends the waiting of `expect` for this name. */
  answer(name: string, value?: unknown): void {
    this.waiters.get(name)?.done(value)
  }

  /** Adds received bytes. Returns the frame when it is complete. */
  collect(chunk: readonly number[]): number[] | undefined {
    this.collected.push(...chunk)
    return isWhole(this.collected) ? this.collected.splice(0) : undefined
  }

  /** Marks the device as disconnected. All waiting requests fail. */
  lose(): void {
    this.isLinked = this.isAuthorised = false
    this.collected = []
    for (const waiter of this.waiters.values()) waiter.fail({ error: BLE_ERROR_CODE.BLE_ERROR_SEND_NO_CONNECT_DEVICE })
  }
  /** Like `lose`, and all later requests fail, too. */
  end(): void {
    this.isEnded = true
    this.lose()
  }
}
