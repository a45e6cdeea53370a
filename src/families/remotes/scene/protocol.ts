import { observable } from 'mobx'
import { TimeUtil } from '../../../core/util/TimeUtil'
import { PROTOCOL, reported } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

/** A remote that starts scenes: which of its buttons was pressed last, how, and when. */
export class M2_PROTOCOL extends PROTOCOL {
  @reported accessor outlet: number | undefined = undefined
  /** A place in `presses`. */
  @reported accessor key: number | undefined = undefined
  @observable accessor actionTime = ''

  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'actionTime') this.actionTime = TimeUtil.getTimeFromDate(value).time
    super.updateParam(key, value, params)
  }
}
