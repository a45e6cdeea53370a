import { tellFailure } from '../../../things/command/tellFailure'
import { AddWindow } from '../../../things/kits/hub/AddWindow'
import type { Thing } from '../../../things/model/Thing'
import { askHub } from './askHub'
import type { RF_HUBS_PROTOCOL } from './protocol'

export const captureSeconds = 30

/** The 30 seconds in which a hub waits for a key of the old remote, and learns its code for one channel. */
export class Capture extends AddWindow {
  protected override readonly seconds = captureSeconds

  constructor(
    thing: Thing,
    private readonly protocol: RF_HUBS_PROTOCOL,
    private readonly rfChl: number,
  ) {
    super(thing)
  }
  /** Not needed here: `send` makes its own commands. */
  protected override toParams(): undefined {}
  protected override async send(isOpen: boolean): Promise<boolean> {
    const { device, protocol, rfChl } = this
    const path = isOpen ? protocol.getCaptureApi() : protocol.getCaptureCancelApi()
    const result = await askHub(device, rfChl, path, isOpen ? 'capture' : 'captureCancel', 'capture')
    if (isOpen && result.error) tellFailure(device, result)
    return result.error === 0
  }
  /** Stops the hub when the time is over, as it doesn't stop by itself. */
  protected override onTick(): void {
    if (!this.pairing) void this.send(false)
  }
}
