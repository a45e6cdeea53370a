import { BleRemoteAdvertProtocol } from '../../../connectivity/bluetooth/advertisingFrames'
import type { HasOwnWords, HearsAdvertising } from '../../../connectivity/device'
import { delayCommand } from '../../../things/kits/advertising/createAdvertisement'
import type { CountsDown } from '../../../things/protocol/abilities'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'

/** For receivers without an address. */
const usualAddress = '11223344'
const isAddress = (text: unknown): text is string => /^[\da-f]{8}$/i.test(String(text))

/** Keys of a frame, which are no state of the fan. */
const frameKeys = ['advertiseData', 'companyId', 'isProtocol', 'timeout', 'customData']

/**
 * A fan whose receiver takes the keys of a remote and never answers. The phone or a gateway sends them; the fan's state
 * isn't known.
 */
export abstract class RADIO_FAN_PROTOCOL extends PROTOCOL implements HearsAdvertising, HasOwnWords, CountsDown {
  /** The only way to reach the fan. */
  readonly advertising = true
  readonly addr: string
  readonly uiid: number
  private readonly unvarnished = new BleRemoteAdvertProtocol()

  constructor(params: Params, thing: Thing) {
    super(params, thing)
    this.addr = isAddress(params['addr']) ? params['addr'] : usualAddress
    this.uiid = thing.uiid
  }
  protected override updateParam(key: string, value: any, params: Params): void {
    if (!frameKeys.includes(key)) super.updateParam(key, value, params)
  }

  /** One key of its remote as the params of a command. */
  protected encode(cmd: number, [para1 = 0, para2 = 0, ...reserved]: readonly number[]): Params {
    const { unvarnished, addr: addrString } = this
    unvarnished.setParam({ addrString, cmd, para1, para2, reserved })
    return {
      advertiseData: unvarnished.getBytesWithManufacture(),
      companyId: unvarnished.getManufactureID(),
      isProtocol: true,
    }
  }

  getDelayParams(untilOn: number, untilOff: number): Params {
    return this.encode(delayCommand, [untilOn, untilOff])
  }

  /** The same for a gateway, which gets the whole frame. */
  parseWsParams(params: Params): Params {
    const { companyId, advertiseData } = params
    if (companyId === undefined || !advertiseData) return params
    return { customData: [companyId >> 8, companyId & 0xff, ...advertiseData] }
  }
  /** Stores the used address in the cloud, so that it is the same after the next start. */
  override timeZoneExtraParams(): Params {
    return { addr: this.addr }
  }
}
