import type { Result } from '../../core/result'
import { toNumber } from '../../core/util/outside'
import type { TimeLineRecord } from '../../ui/lists/QXRecordTimeLine'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { Pager } from './Pager'
import { type OperateRecord, orElse } from './records'

/** Which page of a history to read. */
export interface HistoryPage {
  pageSize: number
  /** Older records than this one are wanted, in ms. */
  fromTimeStamp: number
  deviceid: string
}
/** Reads one page of a history from the cloud. Returns false or undefined if that fails. */
export type GetHistory = (page: HistoryPage) => Promise<Result<any> | false | undefined>

export interface PagerOptions {
  thing?: Thing | null
  getHistoryMethod: GetHistory
  /** The field of the reply's `data` that has the records. */
  historyKey?: string
}

/**
 * Reads a device's history as rows for `QXRecordTimeLine`. Subclasses decide which records are shown, and how a record
 * becomes a row.
 */
export class PagingUtil<Entry extends Params = OperateRecord> extends Pager<Entry, TimeLineRecord> {
  readonly thing: Thing | null
  readonly historyKey: string
  protected readonly getHistoryMethod: GetHistory

  constructor({ thing, getHistoryMethod, historyKey = 'histories' }: PagerOptions) {
    super()
    this.thing = thing ?? null
    this.getHistoryMethod = getHistoryMethod
    this.historyKey = historyKey
  }

  /** Leaves out the records that aren't shown. Subclasses override it. */
  filterHostories(_thing: Thing | null, list: readonly Entry[]): readonly Entry[] {
    return list
  }
  createResultItem(record: Entry): TimeLineRecord {
    return { UTC: toNumber(record['opsTime']), rightIcon: null, rightText: '', bottomText: '' }
  }
  override getFromTimeStamp(record: Entry, current: number): number {
    return Math.min(Number(record['opsTime']) || current, current)
  }

  protected override request(fromTimeStamp: number): ReturnType<GetHistory> {
    const { PAGE_SIZE: pageSize, thing } = this
    return this.getHistoryMethod({ pageSize, fromTimeStamp, deviceid: thing?.deviceid ?? '' })
  }
  protected override getPage(data: Params | undefined): unknown {
    return data?.[this.historyKey]
  }
  /** The rows of a page. Records that can't be read are left out. */
  protected override getRows(page: readonly Entry[]): TimeLineRecord[] {
    return this.filterHostories(this.thing, page).flatMap((record) =>
      orElse<TimeLineRecord[]>([], () => [this.createResultItem(record)]),
    )
  }
}
