import type { TimeLineRecord } from '../../ui/lists/QXRecordTimeLine'
import type { Thing } from '../model/Thing'
import { getWifiMotionDescription, wifiMotionActionFilter } from './deviceRecords'
import { PagingUtil } from './PagingUtil'
import { type OperateRecord, orElse, readParams, readRequest } from './records'
import { filterHistories, getDescription, getWirelessAction, nameButton } from './sensorRecords'

/** The history of a Zigbee sensor. */
export class ZigbeePagingUtil extends PagingUtil {
  override filterHostories(thing: Thing | null, list: readonly OperateRecord[]): readonly OperateRecord[] {
    return filterHistories(thing, list)
  }
  override createResultItem(record: OperateRecord): TimeLineRecord {
    const request = readRequest(record)
    const { params } = request
    return {
      ...super.createResultItem(record),
      // a hub that was offline reports smoke later, so the time of the alarm itself is shown
      ...('smoke' in params && Number(params.trigTime) && { UTC: Number(params.trigTime) }),
      bottomText: getDescription(this.thing, request),
    }
  }
  /** Sorts the rows, newest first, as an alarm may be older than its record. */
  protected override arrange(rows: TimeLineRecord[]): readonly TimeLineRecord[] {
    return rows.sort((a, b) => Number(b.UTC) - Number(a.UTC))
  }
}

/** The last records of a Wi-Fi motion sensor, for its page. Many are only about battery and signal, and aren't shown. */
export class WifiMotionHistoryPagingUtil extends PagingUtil {
  override PAGE_SIZE = 12
  override filterHostories(_thing: Thing | null, list: readonly OperateRecord[]): readonly OperateRecord[] {
    return list.filter((record) => wifiMotionActionFilter(record))
  }
  override createResultItem(record: OperateRecord): TimeLineRecord {
    return { ...super.createResultItem(record), bottomText: getWifiMotionDescription(readRequest(record)) }
  }
}

/** The history of a wireless button. */
export class GDkpqHistoryPagingUtil extends PagingUtil {
  override filterHostories(_thing: Thing | null, list: readonly OperateRecord[]): readonly OperateRecord[] {
    return list.filter((record) => orElse(false, () => 'key' in readParams(record)))
  }
  override createResultItem(record: OperateRecord): TimeLineRecord {
    return { ...super.createResultItem(record), bottomText: getWirelessAction(readRequest(record)) }
  }
}
/** The history of a remote with several wireless buttons. */
export class M2HistoryPagingUtil extends GDkpqHistoryPagingUtil {
  override createResultItem(record: OperateRecord): TimeLineRecord {
    const button = nameButton(readParams(record)['outlet'], this.thing ?? undefined)
    return { ...super.createResultItem(record), bottomText: getWirelessAction(readRequest(record), button) }
  }
}
