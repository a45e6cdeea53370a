import type { Params } from '../../templates/template'
import { hubState } from '../hub/hubState'
import { ADVERTISING_SWITCH_PROTOCOL } from './ADVERTISING_SWITCH_PROTOCOL'
import { createAdvertisement } from './createAdvertisement'

/** Numbers the advertisements, as devices ignore one that they know already. */
let sentFrames = 0

/** A switch with one channel that is also a hub. */
export class GATEWAY_SINGLE_SWITCH_PROTOCOL extends hubState(ADVERTISING_SWITCH_PROTOCOL) {
  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'switches') return this.updateChannels(value)
    if (key === 'configure') this.params['configure'] = value
    if (key === 'locks') this.params['locks'] = value
    else super.updateParam(key, value, params)
  }

  /** Creates an advertisement for all devices in reach. `type` is the kind of frame; `companyId` is in hexadecimal digits. */
  getQJBroadParams(address: number[], command: number, params: number[], type: number, companyId: string): Params {
    const serial = ++sentFrames
    return createAdvertisement({ command, address, params, serial, type, companyId: Number.parseInt(companyId, 16) })
  }
}
