import { observable, runInAction } from 'mobx'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { commandThing } from '../../command/commandThing'
import type { Thing } from '../../model/Thing'
import { toCurrent } from '../../model/useCurrentThing'
import type { Params } from '../../templates/template'

export const addWindowLength = 60
const closed = -1

/** The time in which a device lets others join it. */
export abstract class AddWindow {
  /** Seconds that are left; -1 while nobody looks. */
  @observable accessor pairing = closed
  protected readonly seconds: number = addWindowLength
  /** The device hasn't answered yet: a second start would end the first. */
  @observable accessor isStarting = false
  private tick?: ReturnType<typeof setInterval>
  /** The device's time runs on while the phone sleeps. */
  private endsAt = 0
  /** Counts what makes a start under way unwanted. */
  private turn = 0

  constructor(private readonly thing: Thing) {}
  protected get device(): Thing {
    return toCurrent(this.thing)
  }
  protected abstract toParams(isOpen: boolean): Params
  /** It looks for new ones from now on, and until it has been told to stop or its time is over. */
  protected onStart(): void {}
  protected onEnd(): void {}
  protected onTick(): void {}

  /** False when the device has refused, or nobody waits any more. */
  async start(): Promise<boolean> {
    if (this.isStarting) return false
    const turn = ++this.turn
    this.onStart()
    runInAction(() => (this.isStarting = true))
    const isAccepted = await commandThing(this.device, this.toParams(true))
    runInAction(() => (this.isStarting = false))
    if (!isAccepted || turn !== this.turn) {
      this.stopDevice() // it may listen although its answer was lost
      return false
    }
    clearInterval(this.tick)
    this.endsAt = Date.now() + this.seconds * 1000
    runInAction(() => (this.pairing = this.seconds))
    this.tick = setInterval(() => this.countDown(), 1000)
    return true
  }
  private countDown(): void {
    runInAction(() => {
      this.pairing = Math.max(Math.round((this.endsAt - Date.now()) / 1000), 0)
      this.onTick()
    })
    if (this.pairing > 0) return
    clearInterval(this.tick)
    this.onEnd()
  }
  /** However it ends, the device stops listening. `isDone`: it has said itself that it doesn't listen any more. */
  close(isDone = false): void {
    this.turn++
    if (this.pairing === closed) return
    clearInterval(this.tick)
    runInAction(() => (this.pairing = closed))
    if (isDone) this.onEnd()
    else this.stopDevice()
  }
  protected stopDevice(): void {
    this.onEnd()
    void OperatorUtils.handle(this.device, this.toParams(false))
  }
}
