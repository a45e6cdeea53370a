import type { TimeLineRecord } from '../../ui/lists/QXRecordTimeLine'
import type { Thing } from '../model/Thing'
import { getWifiMotionDescription, wifiMotionActionFilter } from './deviceRecords'
import { PagingUtil } from './PagingUtil'
import { type OperateRecord, orElse, readParams, readRequest } from './records'
import { filterHistories, getDescription, getWirelessAction, nameButton } from './sensorRecords'

/** What a Zigbee sensor has noticed. */
export class ZigbeePagingUtil extends PagingUtil {
  override filterHostories(thing: Thing | null, list: readonly OperateRecord[]): readonly OperateRecord[] {
    return filterHistories(thing, list)
  }
  override createResultItem(record: OperateRecord): TimeLineRecord {
    const request = readRequest(record)
    const { params } = request
    return {
      ...super.createResultItem(record),
      // Smoke is reported once the hub can be reached: what counts is when it rose.
      ...('smoke' in params && Number(params.trigTime) && { UTC: Number(params.trigTime) }),
      bottomText: getDescription(this.thing, request),
    }
  }
  protected override arrange(rows: TimeLineRecord[]): readonly TimeLineRecord[] {
    return rows.sort((a, b) => Number(b.UTC) - Number(a.UTC))
  }
}

/** A page of the Wi-Fi motion sensor shows the last three records alone. */
export class WifiMotionHistoryPagingUtil extends PagingUtil {
  override PAGE_SIZE = 3
  override filterHostories(_thing: Thing | null, list: readonly OperateRecord[]): readonly OperateRecord[] {
    return list.filter((record) => wifiMotionActionFilter(record))
  }
  override createResultItem(record: OperateRecord): TimeLineRecord {
    return { ...super.createResultItem(record), bottomText: getWifiMotionDescription(readRequest(record)) }
  }
}

/** Presses of a wireless button. */
export class GDkpqHistoryPagingUtil extends PagingUtil {
  override filterHostories(_thing: Thing | null, list: readonly OperateRecord[]): readonly OperateRecord[] {
    return list.filter((record) => orElse(false, () => 'key' in readParams(record)))
  }
  override createResultItem(record: OperateRecord): TimeLineRecord {
    return { ...super.createResultItem(record), bottomText: getWirelessAction(readRequest(record)) }
  }
}
/** The same of a remote with several. */
export class M2HistoryPagingUtil extends GDkpqHistoryPagingUtil {
  override createResultItem(record: OperateRecord): TimeLineRecord {
    const button = nameButton(readParams(record)['outlet'], this.thing ?? undefined)
    return { ...super.createResultItem(record), bottomText: getWirelessAction(readRequest(record), button) }
  }
}
