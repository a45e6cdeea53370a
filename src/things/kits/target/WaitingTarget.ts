import { computed, observable, runInAction } from 'mobx'
import { clamp } from '../../../ui/sliders/steps'

/** How long a target waits for the next tap. */
const usualPatience = 2000
const holdPause = 150

interface Options<Reported> {
  lowest: number
  highest: number
  /** What the device has reported last. */
  getReported(): Reported
  /** From where the first step leads while the device hasn't told its target: what the room has. */
  getStart?(): number | undefined
  /** In ms. */
  patience?: number
  /** True when the device has accepted. */
  send(value: number): Promise<boolean>
}

/**
 * The target that somebody is choosing by taps or by holding a button. It stands over the reported one, so that no report
 * moves it, and goes out once, when nothing more has come for a while. Refused, it gives way to the reported one.
 */
export class WaitingTarget<Reported extends number | undefined = number> {
  @observable private accessor wanted: number | undefined
  private due?: ReturnType<typeof setTimeout>
  private holding?: ReturnType<typeof setInterval>
  private turn = 0
  /** Sent, and not answered yet. */
  private onItsWay?: number

  constructor(private readonly options: Options<Reported>) {}

  @computed get shown(): number | Reported {
    return this.wanted ?? this.options.getReported()
  }
  /** Where the next step begins. Without one the buttons rest: nobody counts from what isn't known. */
  @computed get from(): number | Reported | undefined {
    return this.shown ?? this.options.getStart?.()
  }
  /** A finger is on it, or it hasn't been sent yet. */
  get isWaiting(): boolean {
    return this.wanted !== undefined
  }

  /** Shows a value under the finger. Nothing is sent before it has left, not even a tap from before. */
  show(value: number): void {
    this.stopWait()
    const { lowest, highest } = this.options
    runInAction(() => (this.wanted = clamp(value, lowest, highest)))
  }
  private move(by: number): void {
    if (this.from !== undefined) this.show(this.from + by)
  }
  tap(by: number): void {
    this.move(by)
    this.wait()
  }
  /** The same for a tap that says where it leads. */
  choose(value: number): void {
    this.show(value)
    this.wait()
  }
  hold(by: number): void {
    this.stopHold()
    this.move(by)
    this.holding = setInterval(() => {
      this.move(by)
      // At its end the button rests, and nobody hears the finger leave it.
      if (this.shown === this.options.lowest || this.shown === this.options.highest) this.release()
    }, holdPause)
  }
  release(): void {
    if (this.stopHold()) this.wait()
  }
  private stopHold(): boolean {
    const { holding } = this
    clearInterval(holding)
    this.holding = undefined
    return holding !== undefined
  }
  private stopWait(): boolean {
    const { due } = this
    clearTimeout(due)
    this.due = undefined
    return due !== undefined
  }
  private wait(): void {
    this.stopWait()
    this.due = setTimeout(() => void this.sendNow(), this.options.patience ?? usualPatience)
  }

  /** `isNews`: it goes out even if it is the reported one, as something else than the hand has set that. */
  async sendNow(isNews = false): Promise<void> {
    this.stopHold()
    this.stopWait()
    const { wanted } = this
    if (wanted === undefined) return
    // back where the device is, or at its end all the time
    if (!isNews && wanted === this.options.getReported() && this.onItsWay === undefined) return this.cancel()
    const turn = ++this.turn
    this.onItsWay = wanted
    await this.options.send(wanted).catch(() => false)
    if (turn !== this.turn) return
    this.onItsWay = undefined
    // Accepted, the device reports it; refused, its last report holds. A newer wish stays.
    if (this.wanted === wanted) runInAction(() => (this.wanted = undefined))
  }
  /** Another wish has come in between: this one must not undo it. */
  cancel(): void {
    this.stopHold()
    this.stopWait()
    this.turn++
    this.onItsWay = undefined
    runInAction(() => (this.wanted = undefined))
  }
  /** The page or the app is left: what was chosen isn't lost, but what a finger was still looking for is. */
  leave(): void {
    const isChosen = [this.stopHold(), this.stopWait()].includes(true)
    if (isChosen && this.wanted !== this.onItsWay) void this.sendNow()
  }
}
