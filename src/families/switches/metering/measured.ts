import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { countsPower } from '../../../things/kits/meter/countsPower'
import { type PROTOCOL, reported, reportedNumber, reportedText } from '../../../things/protocol/PROTOCOL'

/** Adds the readings of a device with one meter to its state class. */
export function measured<Base extends new (...options: any[]) => PROTOCOL>(Protocol: Base) {
  class Measured extends countsPower(Protocol) {
    @reportedNumber accessor current: number | undefined
    @reportedNumber accessor voltage: number | undefined
    @reportedNumber accessor power: number | undefined
    /** Reactive and apparent power. */
    @reportedNumber accessor reactPower: number | undefined
    @reportedNumber accessor appPower: number | undefined
    @reportedNumber accessor dayKwh: number | undefined
    @reportedNumber accessor monthKwh: number | undefined
    /** Start and end of the user's last count. */
    @reported accessor startTime = ''
    @reported accessor endTime = ''
    /** The consumption during that count. */
    @reportedText accessor oneKwhData = ''

    /** The path on the local network for the consumption of the last 186 days. */
    getH186dayskwhApi(): string {
      return mdnsPath.LAN_CONTROL_H186DAYSKWH
    }
  }
  return Measured
}
