import { action, observable } from 'mobx'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { countsPower } from '../../../things/kits/relay/countsPower'
import type { UpdateSource } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

const hasFault = ({ subDevCom, overloadTrig, overTemp, overLimit, cse7761Com = [] }: Params): boolean =>
  subDevCom === false || [overloadTrig, overTemp, overLimit].includes(true) || cse7761Com.includes(false)

/** A meter with several switched channels. Its readings stay in `params`, under the names that the device gives them. */
export class AMMETER_MULTIPLE_CHANNEL_PROTOCOL extends countsPower(MULTIPLE_CHANNEL_PROTOCOL) {
  @observable accessor faultState = false
  /** The last update, whole. */
  rawParams: Params = {}

  @action override updateParams(params: Params, source?: UpdateSource | false): void {
    this.rawParams = params
    super.updateParams(params, source)
  }
  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'faultState') this.faultState = hasFault(value)
    else super.updateParam(key, value, params)
  }
}
