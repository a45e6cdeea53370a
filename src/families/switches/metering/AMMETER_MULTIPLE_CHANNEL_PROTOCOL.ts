import { action, extendObservable, observable } from 'mobx'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { countsPower } from '../../../things/kits/meter/countsPower'
import type { Thing } from '../../../things/model/Thing'
import type { ReportsFaults } from '../../../things/protocol/abilities'
import type { UpdateSource } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

/** Whether a fault report names a fault. */
const hasFault = ({ subDevCom, overloadTrig, overTemp, overLimit, cse7761Com = [] }: Params): boolean =>
  subDevCom === false || [overloadTrig, overTemp, overLimit].includes(true) || cse7761Com.includes(false)

const readings = ['current', 'voltage', 'actPow', 'reactPow', 'apparentPow', 'startTime', 'endTime']
/** The params that the meter reports only when it is asked for them. */
const asked = ['oneKwhData', 'kwhHistories']
const keys = [0, 1, 2, 3].flatMap((outlet) => [...readings, ...asked].map((name) => `${name}_0${outlet}`))

/** A meter with several switched channels. Keeps answers to questions here, as the home's list doesn't contain them. */
export class AMMETER_MULTIPLE_CHANNEL_PROTOCOL extends countsPower(MULTIPLE_CHANNEL_PROTOCOL) implements ReportsFaults {
  /** Whether the last fault report names a fault. */
  @observable accessor faultState = false
  /** The whole last update. */
  rawParams: Params = {}

  constructor(params: Params, thing: Thing) {
    super(params, thing)
    for (const key of keys) this.reportedKeys.add(key)
    extendObservable(this, Object.fromEntries(keys.map((key) => [key, undefined])))
  }

  @action override updateParams(params: Params, source?: UpdateSource | false): void {
    this.rawParams = params
    super.updateParams(params, source)
  }
  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'faultState') this.faultState = hasFault(value)
    else super.updateParam(key, value, params)
  }
}
