import { BleRemoteAdvertProtocol } from '../../../connectivity/bluetooth/advertisingFrames'
import type { TranslatesParams, ReceivesAdvertising } from '../../../connectivity/device'
import { delayCommand } from '../../../things/kits/advertising/createAdvertisement'
import type { CountsDown } from '../../../things/protocol/abilities'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'

/** The address of receivers that have none of their own. */
const defaultAddress = '11223344'
const isAddress = (text: unknown): text is string => /^[\da-f]{8}$/i.test(String(text))

/** Params of a radio message; they aren't part of the fan's state. */
const frameKeys = ['advertiseData', 'companyId', 'isProtocol', 'timeout', 'customData']

/**
 * A fan that is controlled like with a remote: the phone or a gateway sends it radio messages. It never reports its
 * state.
 */
export abstract class RADIO_FAN_PROTOCOL extends PROTOCOL implements ReceivesAdvertising, TranslatesParams, CountsDown {
  /** The only way to reach the fan. */
  readonly advertising = true
  /** The address to which radio messages for this fan go: eight hexadecimal digits. */
  readonly addr: string
  readonly uiid: number
  /** Encodes the keys of the remote as radio messages. */
  private readonly unvarnished = new BleRemoteAdvertProtocol()

  constructor(params: Params, thing: Thing) {
    super(params, thing)
    this.addr = isAddress(params['addr']) ? params['addr'] : defaultAddress
    this.uiid = thing.uiid
  }
  /** Takes over a param, unless it belongs to a radio message. */
  protected override updateParam(key: string, value: any, params: Params): void {
    if (!frameKeys.includes(key)) super.updateParam(key, value, params)
  }

  /** Makes the command for a key of the remote. */
  protected encode(cmd: number, [para1 = 0, para2 = 0, ...reserved]: readonly number[]): Params {
    const { unvarnished, addr: addrString } = this
    unvarnished.setParam({ addrString, cmd, para1, para2, reserved })
    return {
      advertiseData: unvarnished.getBytesWithManufacture(),
      companyId: unvarnished.getManufactureID(),
      isProtocol: true,
    }
  }

  /** The command for a countdown: minutes until the fan turns on, or off; 0 for none. */
  getDelayParams(untilOn: number, untilOff: number): Params {
    return this.encode(delayCommand, [untilOn, untilOff])
  }

  /** Turns a command into one for a gateway, which needs the whole radio message. */
  parseWsParams(params: Params): Params {
    const { companyId, advertiseData } = params
    if (companyId === undefined || !advertiseData) return params
    return { customData: [companyId >> 8, companyId & 0xff, ...advertiseData] }
  }
  /** The fan's address, which is stored in the cloud so that it is the same after the next start. */
  override timeZoneExtraParams(): Params {
    return { addr: this.addr }
  }
}
