import dayjs from 'dayjs'
import { now } from '../../core/util/now'
import type { TimeLineRecord } from '../../ui/lists/QXRecordTimeLine'
import type { Thing } from '../model/Thing'
import type { OperateRecordTemplate } from '../templates/template'
import { DeviceOperateRecordApi } from './DeviceOperateRecordApi'
import { PagingUtil } from './PagingUtil'
import { type OperateRecord, orElse, orNothing } from './records'
import { getTriggerStr } from './triggers'

/** How long the cloud keeps the records. */
const keptMonths = 3

/** The history of a device's operations. Its type describes each record. */
export class OperatePagingUtil extends PagingUtil {
  override PAGE_SIZE = 24
  private readonly template: OperateRecordTemplate

  constructor(thing: Thing) {
    super({ thing, getHistoryMethod: DeviceOperateRecordApi.getDeviceOperateRecordHttp })
    this.template = thing.template.settingTemplate.operateRecordTemplate ?? {}
  }
  override filterHostories(thing: Thing | null, list: readonly OperateRecord[]): readonly OperateRecord[] {
    const { dataFilter } = this.template
    return dataFilter ? list.filter((record) => orElse(false, () => dataFilter(record, thing!))) : list
  }
  override createResultItem(record: OperateRecord): TimeLineRecord {
    const { withoutTrigger, getActionDescStr } = this.template
    return {
      ...super.createResultItem(record),
      rightText: withoutTrigger ? undefined : getTriggerStr(record, this.template),
      bottomText: orNothing(() => getActionDescStr?.(record, this.thing!.tags) ?? ''),
    }
  }
  protected override hasMore(): boolean {
    return dayjs(this.fromTimeStamp).isAfter(dayjs(now()).subtract(keptMonths, 'month'), 'day')
  }
}
