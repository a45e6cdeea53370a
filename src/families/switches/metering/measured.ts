import { observable } from 'mobx'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { countsPower } from '../../../things/kits/relay/countsPower'
import type { PROTOCOL } from '../../../things/protocol/PROTOCOL'

export const readings: readonly string[] = [
  'current',
  'voltage',
  'power',
  'reactPower',
  'appPower',
  'dayKwh',
  'monthKwh',
  'startTime',
  'endTime',
  'oneKwhData',
]

/** What a device with one meter reports, as it reports it. */
export function measured<Base extends new (...options: any[]) => PROTOCOL>(Protocol: Base) {
  class Measured extends countsPower(Protocol) {
    protected override readonly fields = readings
    @observable accessor current = 0
    @observable accessor voltage = 0
    @observable accessor power = 0
    @observable accessor reactPower = 0
    @observable accessor appPower = 0
    @observable accessor dayKwh = 0
    @observable accessor monthKwh = 0
    /** Of the consumption that the user has counted last. */
    @observable accessor startTime = ''
    @observable accessor endTime = ''
    @observable accessor oneKwhData: number | string = '0.0'

    getH186dayskwhApi(): string {
      return mdnsPath.LAN_CONTROL_H186DAYSKWH
    }
  }
  return Measured
}
