import { observable, runInAction } from 'mobx'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { commandThing } from '../../command/commandThing'
import type { Thing } from '../../model/Thing'
import { toCurrent } from '../../model/useCurrentThing'
import type { Params } from '../../templates/template'

/** In seconds. */
export const addWindowLength = 60
const closed = -1

/** Makes a device listen for new sub-devices or remotes for a limited time, and counts the seconds down. */
export abstract class AddWindow {
  /** Seconds left; -1 while it is closed. */
  @observable accessor pairing = closed
  protected readonly seconds: number = addWindowLength
  /** True until the device has answered the command to listen. Another start is ignored then. */
  @observable accessor isStarting = false
  private tick?: ReturnType<typeof setInterval>
  /** When the device stops listening, in ms. Its time goes on while the phone sleeps. */
  private endsAt = 0
  /** Counts starts and stops: answers to older ones are ignored. */
  private attempt = 0
  /** The device has stopped by itself, or listens for another phone: no command to stop is sent. */
  private hasStopped = false

  constructor(private readonly thing: Thing) {}
  protected get device(): Thing {
    return toCurrent(this.thing)
  }
  /** The command that makes the device listen, or stop; undefined where there is none. */
  protected abstract toParams(isOpen: boolean): Params | undefined
  /** Sends the command to listen, or to stop. If the device refuses to listen, the user gets a message. */
  protected async send(isOpen: boolean): Promise<boolean> {
    const { device } = this
    const params = this.toParams(isOpen)
    if (!params) return true
    return isOpen ? commandThing(device, params) : (await OperatorUtils.handle(device, params)).error === 0
  }
  /** Called before the device is asked to listen. */
  protected onStart(): void {}
  protected onEnd(): void {}
  /** Called every second while the device listens. */
  protected onTick(): void {}

  /** Makes the device listen. False when it has refused, or the window was closed meanwhile. */
  async start(): Promise<boolean> {
    if (this.isStarting) return false
    const attempt = ++this.attempt
    this.hasStopped = false
    this.onStart()
    runInAction(() => (this.isStarting = true))
    const isAccepted = await this.send(true)
    runInAction(() => (this.isStarting = false))
    if (!isAccepted || attempt !== this.attempt) {
      if (!this.hasStopped) this.stopDevice() // it may listen although its answer was lost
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
  /** Ends the search and makes the device stop. `isDone`: it has reported that it has stopped already. */
  close(isDone = false): void {
    this.attempt++
    this.hasStopped = isDone
    if (this.pairing === closed) return
    clearInterval(this.tick)
    runInAction(() => (this.pairing = closed))
    if (isDone) this.onEnd()
    else this.stopDevice()
  }
  protected stopDevice(): void {
    this.onEnd()
    void this.send(false)
  }
}
