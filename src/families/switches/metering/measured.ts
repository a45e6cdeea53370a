import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { countsPower } from '../../../things/kits/meter/countsPower'
import { type PROTOCOL, reported } from '../../../things/protocol/PROTOCOL'

/** What a device with one meter reports, as it reports it. */
export function measured<Base extends new (...options: any[]) => PROTOCOL>(Protocol: Base) {
  class Measured extends countsPower(Protocol) {
    @reported accessor current = 0
    @reported accessor voltage = 0
    @reported accessor power = 0
    @reported accessor reactPower = 0
    @reported accessor appPower = 0
    @reported accessor dayKwh = 0
    @reported accessor monthKwh = 0
    /** Of the consumption that the user has counted last. */
    @reported accessor startTime = ''
    @reported accessor endTime = ''
    @reported accessor oneKwhData: number | string = ''

    getH186dayskwhApi(): string {
      return mdnsPath.LAN_CONTROL_H186DAYSKWH
    }
  }
  return Measured
}
