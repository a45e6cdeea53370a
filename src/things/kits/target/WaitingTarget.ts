import { computed, observable, runInAction } from 'mobx'
import { clamp } from '../../../ui/sliders/steps'

/** In ms. How long a chosen value waits for further taps before it is sent. */
const defaultDelay = 2000
/** In ms. The time between two steps while a button is held. */
const holdPause = 150

interface Options<Reported> {
  lowest: number
  highest: number
  /** What the device has reported last. */
  getReported(): Reported
  /** Where the first step starts while the device hasn't reported its target: the room's temperature. */
  getStart?(): number | undefined
  /** In ms. How long a chosen value waits for further taps. */
  delay?: number
  /** True when the device has accepted the value. */
  send(value: number): Promise<boolean>
}

/**
 * Holds the target that the user chooses by taps or a held button. Reports don't change it. It is sent once, after the last
 * tap; if the device refuses, the reported target is shown again.
 */
export class WaitingTarget<Reported extends number | undefined = number> {
  /** The value that the user has chosen; undefined once the device has answered it. */
  @observable private accessor wanted: number | undefined
  private sendTimer?: ReturnType<typeof setTimeout>
  private holdTimer?: ReturnType<typeof setInterval>
  /** Counts the values that were sent: an answer to an older one is ignored. */
  private turn = 0
  /** The value that was sent, until the device has answered. */
  private unanswered?: number

  constructor(private readonly options: Options<Reported>) {}

  /** The chosen value, or else the reported one. */
  @computed get shown(): number | Reported {
    return this.wanted ?? this.options.getReported()
  }
  /** The value that the next step starts from. If it is undefined, the buttons are disabled. */
  @computed get from(): number | Reported | undefined {
    return this.shown ?? this.options.getStart?.()
  }
  /** Whether the user is changing the value, or the device hasn't answered yet. */
  get isWaiting(): boolean {
    return this.wanted !== undefined
  }

  /** Shows a value during a drag. Nothing is sent before the finger has left, not even an earlier tap. */
  show(value: number): void {
    this.stopWait()
    const { lowest, highest } = this.options
    runInAction(() => (this.wanted = clamp(value, lowest, highest)))
  }
  private changeBy(by: number): void {
    if (this.from !== undefined) this.show(this.from + by)
  }
  /** Changes the value by one tap, and sends it when no more taps follow. */
  tap(by: number): void {
    this.changeBy(by)
    this.sendLater()
  }
  /** Shows a value after a tap, and sends it when no more taps follow. */
  choose(value: number): void {
    this.show(value)
    this.sendLater()
  }
  /** Changes the value again and again while a button is held. */
  hold(by: number): void {
    this.stopHold()
    this.changeBy(by)
    this.holdTimer = setInterval(() => {
      this.changeBy(by)
      // At the limit the button is disabled, and doesn't report that the finger has left it.
      if (this.shown === this.options.lowest || this.shown === this.options.highest) this.release()
    }, holdPause)
  }
  /** Call it when the finger leaves the button: the value is sent when no more taps follow. */
  release(): void {
    if (this.stopHold()) this.sendLater()
  }
  /** True if a button was held. */
  private stopHold(): boolean {
    const { holdTimer } = this
    clearInterval(holdTimer)
    this.holdTimer = undefined
    return holdTimer !== undefined
  }
  /** True if a value was waiting to be sent. */
  private stopWait(): boolean {
    const { sendTimer } = this
    clearTimeout(sendTimer)
    this.sendTimer = undefined
    return sendTimer !== undefined
  }
  /** Sends the value when the waiting time is over. */
  private sendLater(): void {
    this.stopWait()
    this.sendTimer = setTimeout(() => void this.sendNow(), this.options.delay ?? defaultDelay)
  }

  /**
   * Sends the chosen value at once. With `isNews` also one that the device already has, as its program has set that, not
   * the user.
   */
  async sendNow(isNews = false): Promise<void> {
    this.stopHold()
    this.stopWait()
    const { wanted } = this
    if (wanted === undefined) return
    // the device has this value already
    if (!isNews && wanted === this.options.getReported() && this.unanswered === undefined) return this.cancel()
    const turn = ++this.turn
    this.unanswered = wanted
    await this.options.send(wanted).catch(() => false)
    if (turn !== this.turn) return
    this.unanswered = undefined
    // The device's report is shown now: the new value, or the old one after a refusal. A newer choice stays.
    if (this.wanted === wanted) runInAction(() => (this.wanted = undefined))
  }
  /** Drops the chosen value, as something newer has been chosen. */
  cancel(): void {
    this.stopHold()
    this.stopWait()
    this.turn++
    this.unanswered = undefined
    runInAction(() => (this.wanted = undefined))
  }
  /** Call it when the page or the app is left. Sends a chosen value, but not one that a finger is still dragging. */
  leave(): void {
    const isChosen = [this.stopHold(), this.stopWait()].includes(true)
    if (isChosen && this.wanted !== this.unanswered) void this.sendNow()
  }
}
