import { observable, reaction } from 'mobx'
import { AddWindow } from '../../../things/kits/hub/AddWindow'
import type { Params } from '../../../things/templates/template'

/** How long a hub lets new devices join. */
export const joiningSeconds = 180

/** The time in which a hub lets new devices join its network. */
export class ZigbeeWindow extends AddWindow {
  protected override readonly seconds = joiningSeconds
  /** Stays at the last number while the page shows the result. */
  @observable accessor secondsLeft = joiningSeconds

  /** Ends the time once the hub, or another phone, has closed the network. Calling this stops the watching. */
  private readonly stopWatching = reaction(
    () => this.device.params?.['addSubDevState'] === 'off',
    (isClosed) => isClosed && this.pairing > 0 && this.close(true),
  )

  protected override onTick(): void {
    this.secondsLeft = this.pairing
  }
  protected override toParams(isOpen: boolean): Params {
    return isOpen ? { addSubDevState: 'on', addDevTime: joiningSeconds } : { addSubDevState: 'off' }
  }
  /** Closes the hub's network when the page closes. */
  end(): void {
    this.stopWatching()
    this.close()
  }
}
