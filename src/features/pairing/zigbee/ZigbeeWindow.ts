import { observable, reaction } from 'mobx'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { AddWindow } from '../../../things/kits/hub/AddWindow'
import type { Params } from '../../../things/templates/template'

export const joiningSeconds = 180
/** A hub that keeps closing its network has a reason. */
const mostReopenings = 3
/** Seconds before the end in which a hub may close it by itself. */
const lastMoment = 5

/** A hub's network is open to new devices. It is told to close it once, however the page ends. */
export class ZigbeeWindow extends AddWindow {
  protected override readonly seconds = joiningSeconds
  /** The last number stays while the page says how it went. */
  @observable accessor secondsLeft = joiningSeconds

  private reopenings = 0
  /** Another phone that has finished closes the network for all. */
  private readonly stopWatching = reaction(
    () => this.device.params?.['addSubDevState'],
    (state) => {
      if (state !== 'off' || this.pairing <= lastMoment || this.reopenings++ >= mostReopenings) return
      void OperatorUtils.handle(this.device, { ...this.toParams(true), addDevTime: this.pairing })
    },
  )

  protected override onTick(): void {
    this.secondsLeft = this.pairing
  }
  protected override toParams(isOpen: boolean): Params {
    return isOpen ? { addSubDevState: 'on', addDevTime: joiningSeconds } : { addSubDevState: 'off' }
  }
  override close(): void {
    this.stopWatching()
    super.close()
  }
}
