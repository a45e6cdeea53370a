import type { CountsDown } from '../../protocol/abilities'
import { reported } from '../../protocol/PROTOCOL'
import type { Params } from '../../templates/template'
import { type Pulse, toFirstPowerOn } from '../channelSwitch/records'
import { ADVERTISING_SWITCH_PROTOCOL } from './ADVERTISING_SWITCH_PROTOCOL'
import { createCall, delayCommand } from './createAdvertisement'

/** Small switches that receive Bluetooth advertisements. With one channel they report `switch`, with more a list. */
export class BLE_ADVERTISED_SWITCH_PROTOCOL extends ADVERTISING_SWITCH_PROTOCOL implements CountsDown {
  /** The brightness of the indicator while the switch is off. */
  @reported accessor offBrightness: unknown = undefined
  @reported accessor wallPenetration: unknown = undefined

  /** Notes a reported value. Those of a single channel are kept as if the device had a list of channels. */
  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'switch') super.updateParam('switches', [{ outlet: 0, switch: value }], params)
    else if (key === 'startup') this.powerOnOffParams = toFirstPowerOn(value)
    else super.updateParam(key, value, params)
  }

  /** The advertisement for a command to a channel; type 2 toggles it. */
  getSwitchParamsAdvertising(type: number, channel: number, extra?: number): Params {
    return this.getSwitchParams(type, channel, extra)
  }

  /** Starts a countdown in the device: minutes until it goes on, and until it goes off. */
  getDelayParams(untilOn: number, untilOff: number): Params {
    return createCall(delayCommand, this.addr, [untilOn, untilOff])
  }

  /** The settings for inching, after which a channel switches back, as its pages need them for one or more channels. */
  getInchingData(): Params {
    if (this.thing.template.device.size > 1) return { pulses: this.pulses }
    const { width = 1000, pulse = 'off', switch: action }: Partial<Pulse> = this.pulses[0] ?? {}
    return { pulseWidth: width, width, pulse, switch: action, action }
  }
}
