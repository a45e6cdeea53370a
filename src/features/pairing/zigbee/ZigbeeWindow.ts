import { observable } from 'mobx'
import { AddWindow } from '../../../things/kits/hub/AddWindow'
import type { Params } from '../../../things/templates/template'

export const joiningSeconds = 180

/** A hub's network is open to new devices. It is told to close it once, however the page ends. */
export class ZigbeeWindow extends AddWindow {
  protected override readonly seconds = joiningSeconds
  private isStopped = false
  /** The last number stays while the page says how it went. */
  @observable accessor secondsLeft = joiningSeconds

  protected override onTick(): void {
    this.secondsLeft = this.pairing
  }
  protected override toParams(isOpen: boolean): Params {
    return isOpen ? { addSubDevState: 'on', addDevTime: joiningSeconds } : { addSubDevState: 'off' }
  }
  protected override stopDevice(): void {
    if (!this.isStopped) super.stopDevice()
    this.isStopped = true
  }
  /** A hub whose answer was lost may be open all the same. */
  override async start(): Promise<boolean> {
    const isOpen = await super.start()
    if (!isOpen) this.stopDevice()
    return isOpen
  }
}
