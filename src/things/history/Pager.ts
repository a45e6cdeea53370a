import { observable, observableRef, runInAction } from 'mobx'
import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { now } from '../../core/util/now'
import { isRecord } from '../../core/util/outside'
import type { TimeLineFooter } from '../../ui/lists/QXRecordTimeLine'

/** The time to begin with for the newest entries: tomorrow, so that those made during the request are included. */
export const beforeNewest = (): number => now() + 86_400_000

/** Reads a history of the cloud page by page, from the newest entry back. */
export abstract class Pager<Entry, Row> {
  PAGE_SIZE = 30
  /** The list has all entries back to this time, in ms. */
  fromTimeStamp = beforeNewest()

  @observableRef accessor listData: readonly Row[] = []
  /** `bottomLine`: there is nothing older. */
  @observable accessor listFooterType: TimeLineFooter = 'empty'
  /** The last request has failed; the next `getData` tries again. */
  @observable accessor hasFailed = false
  /** The error of the last request that failed. */
  failure?: unknown
  private isLoading = false
  /** Counts stops: answers to requests from before are ignored. */
  private turn = 0
  /** The time of the newest entry in the list, in ms; undefined before the first page. */
  private newest?: number

  /** Requests a page of the history: the entries before this time, in ms. */
  protected abstract request(from: number): Promise<Result<any> | false | undefined>
  /** The entries in the reply's `data`. */
  protected abstract getPage(data: any): unknown
  protected abstract getRows(page: readonly Entry[]): Row[]
  /** The older of an entry's time and this one. */
  abstract getFromTimeStamp(entry: Entry, current: number): number
  /** Sorts the whole list, for rows that show another time than the cloud's. */
  protected arrange(rows: Row[]): readonly Row[] {
    return rows
  }
  /** Whether older entries are wanted at all. */
  protected hasMore(): boolean {
    return true
  }

  /** Reads the next rows. Pages without a row are skipped, as the user couldn't scroll for more. */
  async getData(): Promise<readonly Row[] | undefined> {
    if (this.isLoading || this.listFooterType === 'bottomLine') return undefined
    const isDone = await this.load(async (isWanted) => {
      for (let found = 0; !found && this.checkForMore();) {
        const page = await this.readPage(this.fromTimeStamp)
        if (!isWanted()) return
        found = this.addPage(page)
      }
    })
    return isDone ? this.listData : undefined
  }

  /** Reads the entries that are newer than the list, and puts them at its top. */
  async readNewest(): Promise<void> {
    const { turn, newest } = this
    if (newest === undefined) return
    try {
      const page = await this.readPage(beforeNewest())
      if (turn !== this.turn || newest !== this.newest) return
      const records = page.filter(isRecord)
      const fresh = records.filter((entry) => this.getTime(entry) > newest)
      if (fresh.length === records.length && !this.isShort(page)) {
        runInAction(() => {
          this.clear() // there may be more new entries than one page has
          this.addPage(page)
        })
        if (!this.listData.length) await this.getData()
        return
      }
      this.noteNewest(fresh)
      const rows = this.getRows(fresh)
      if (rows.length) runInAction(() => (this.listData = this.arrange([...rows, ...this.listData])))
    } catch (error) {
      LogUtil.warn('Pager ', nameFailure(error)) // the list stays as it is
    }
  }

  /** Empties the list, and begins anew with the next reading. */
  clear(): void {
    this.stop()
    this.fromTimeStamp = beforeNewest()
    this.newest = undefined
    runInAction(() => {
      this.hasFailed = false
      this.listData = []
      this.listFooterType = 'empty'
    })
  }
  /** Ignores the answers to requests under way. */
  stop(): void {
    this.turn++
    this.isLoading = false
  }

  /** Runs a request, and keeps `hasFailed` and the footer up to date. False if it failed or was stopped. */
  protected async load(work: (isWanted: () => boolean) => Promise<void>): Promise<boolean> {
    const { turn } = this
    const isWanted = () => turn === this.turn
    this.isLoading = true
    runInAction(() => {
      this.hasFailed = false
      if (this.listFooterType === 'empty') this.listFooterType = 'loading'
    })
    try {
      await work(isWanted)
      return isWanted()
    } catch (error) {
      LogUtil.warn('Pager ', nameFailure(error))
      this.failure = error
      if (isWanted()) runInAction(() => (this.hasFailed = true))
      return false
    } finally {
      if (isWanted()) this.isLoading = false
    }
  }
  /** Requests a page and returns its entries. Throws if the cloud refuses or sends something else. */
  protected async readPage(from: number): Promise<readonly Entry[]> {
    const reply = await this.request(from)
    const page = reply ? this.getPage(reply.data) : undefined
    if (!reply || reply.error !== 0 || !Array.isArray(page)) throw reply || new Error('no answer')
    return page
  }
  /** The time of the oldest entry. */
  protected getOldest = (page: readonly Entry[], from: number): number =>
    page.reduce((time, entry) => this.getFromTimeStamp(entry, time), from)
  /** Whether the page is the last one. Ask this before entries are filtered out. */
  protected isShort = ({ length }: readonly Entry[]): boolean => !length || length % this.PAGE_SIZE !== 0

  private getTime = (entry: Entry): number => {
    const time = this.getFromTimeStamp(entry, Infinity)
    return Number.isFinite(time) ? time : 0
  }
  private noteNewest(page: readonly Entry[]): void {
    this.newest = Math.max(this.newest ?? 0, ...page.map(this.getTime))
  }
  /** Whether there may be older entries. If none are wanted, the footer says so. */
  private checkForMore(): boolean {
    if (!this.hasMore()) runInAction(() => (this.listFooterType = 'bottomLine'))
    return this.listFooterType !== 'bottomLine'
  }
  /** Adds a page to the list. Returns the number of new rows. */
  private addPage(page: readonly Entry[]): number {
    const records = page.filter(isRecord)
    const oldest = this.getOldest(records, this.fromTimeStamp)
    // a page without older entries would be read again and again
    const isLast = this.isShort(page) || oldest === this.fromTimeStamp
    this.fromTimeStamp = oldest
    this.noteNewest(records)
    const rows = this.getRows(records)
    runInAction(() => {
      this.listFooterType = isLast ? 'bottomLine' : 'loading'
      if (rows.length) this.listData = this.arrange([...this.listData, ...rows])
    })
    return rows.length
  }
}
