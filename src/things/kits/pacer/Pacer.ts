/** How fast values may be sent to a device during a drag. */
export interface Pace {
  /** Least time between two values while the finger moves, in ms. */
  interval: number
  /**
   * When the last value is sent: this many ms after the finger has left (by default `interval`), or "inTurn": as soon as the
   * interval since the value before is over.
   */
  end?: number | 'inTurn'
  /** Least distance from the value before while the finger moves. */
  step?: number
  /** False for devices that only get the last value of a drag. */
  live?: boolean
  /** Sends the last value even if it was sent before: a device that never answers may have missed it. */
  repeats?: boolean
}

/** The pace of most lights. */
export const defaultPace: Pace = { interval: 150, step: 2 }
/** The pace of devices that take only one value at a time: slow ones, and those reached by Bluetooth advertisements. */
export const onlyLast: Pace = { interval: 0, live: false }

/** How a `Pacer` sends its values. */
export interface PacerOptions<V> {
  pace: Pace
  /** The distance between two values; without it, the difference of numbers. */
  distance?(from: V, to: V): number
  /** Combines a new value with the one that waits; without it the new one replaces the old. */
  join?(before: V, next: V): V
  /** True when the device has accepted the value. */
  send(value: V, isLast: boolean): Promise<boolean>
  /** The drag has ended, and every value is answered. */
  onSettled?(): void
}

const difference = (from: unknown, to: unknown): number =>
  typeof from === 'number' && typeof to === 'number' ? Math.abs(to - from) : from === to ? 0 : Infinity

/**
 * Sends the values of a slider or colour field to a device. If they come too fast, only the newest is sent. A last value that
 * the device already has isn't sent again, unless it was refused.
 */
export class Pacer<V> {
  /** The newest value that hasn't been sent yet. */
  private waiting?: V
  /** Values sent since the last drag ended. */
  private sent?: V
  private sentAt = -Infinity
  private timer?: ReturnType<typeof setTimeout>
  /** Whether the finger is on the control. */
  private isHeld = false
  private isRefused = false
  private unanswered = 0
  /** Counts sent values and calls of `flush`: only the newest value can be sent again after a refusal. */
  private count = 0

  constructor(public options: PacerOptions<V>) {}

  /** Takes a value during a drag, and sends it when the pace allows. */
  move(value: V): void {
    this.isHeld = true
    this.waiting = this.join(this.waiting, value)
    if (this.options.pace.live === false) return this.stopTimer()
    this.sendAfter(this.timeLeft, false)
  }

  /** Takes the value at the end of a drag, which is always sent unless the device already has it. */
  end(value: V): void {
    const { interval, end = interval } = this.options.pace
    this.isHeld = false
    this.waiting = this.join(this.waiting, value)
    this.sendAfter(end === 'inTurn' ? this.timeLeft : end, true)
  }

  /** Call it before another command to the device: sends the last value now, and nothing after it. */
  readonly flush = (): void => {
    if (this.isHeld) return
    if (this.timer) this.sendAfter(0, true)
    this.count++
  }

  /** The drag has ended, and its last value was sent. */
  get isOver(): boolean {
    return !this.isHeld && !this.timer
  }
  private join(before: V | undefined, next: V): V {
    return before === undefined ? next : (this.options.join?.(before, next) ?? next)
  }
  /** Ms until the next value may be sent; none if the phone's clock was set back meanwhile. */
  private get timeLeft(): number {
    return this.options.pace.interval - Math.abs(Date.now() - this.sentAt)
  }
  private stopTimer(): void {
    clearTimeout(this.timer)
    this.timer = undefined
  }
  /** Sends the newest value after this time, unless a newer one comes before. */
  private sendAfter(time: number, isLast: boolean): void {
    this.stopTimer()
    if (time > 0) this.timer = setTimeout(() => this.sendIfNew(isLast), time)
    else this.sendIfNew(isLast)
  }

  private sendIfNew(isLast: boolean): void {
    this.timer = undefined
    const { distance = difference, pace } = this.options
    const value = this.waiting!
    const change = this.sent === undefined ? Infinity : distance(this.sent, value)
    if (!isLast && change < (pace.step ?? 1)) return // kept, as it may become the last one
    this.waiting = undefined
    const mustGo = change > 0 || pace.live === false || pace.repeats || this.isRefused
    if (mustGo) void this.send(value, isLast)
    else this.reportIfSettled()
  }

  private async send(value: V, isLast: boolean): Promise<void> {
    const number = ++this.count
    this.sent = this.join(this.sent, value)
    this.sentAt = Date.now()
    this.isRefused = false
    this.unanswered++
    const isTaken = await this.options.send(value, isLast).catch(() => false)
    this.unanswered--
    if (number === this.count) this.isRefused = !isTaken
    this.reportIfSettled()
  }

  /** Calls `onSettled` if the drag has ended and every value is answered. */
  private reportIfSettled(): void {
    if (!this.isOver || this.unanswered) return
    this.sent = undefined
    this.options.onSettled?.()
  }
}
