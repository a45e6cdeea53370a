import { observable } from 'mobx'
import { TimeUtil } from '../../../core/util/TimeUtil'
import { PROTOCOL, reportedNumber } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

/** A remote that starts scenes: which of its buttons was pressed last, how, and when. */
export class M2_PROTOCOL extends PROTOCOL {
  @reportedNumber accessor outlet: number | undefined
  /** A place in `presses`. */
  @reportedNumber accessor key: number | undefined
  @observable accessor actionTime = ''

  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'actionTime') this.actionTime = TimeUtil.getTimeFromDate(value).time
    super.updateParam(key, value, params)
  }
}
