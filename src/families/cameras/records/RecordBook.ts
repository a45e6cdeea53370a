import { action, observable, observableRef, runInAction } from 'mobx'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Recording, RecordSource } from './Recording'

/** Loads the recordings of a period, page by page, the newest first. */
export class RecordBook<R extends Recording> {
  @observableRef accessor records: readonly R[]
  /** State of the last page that was requested. `end`: there are no older recordings. */
  @observable accessor state: 'loading' | 'loaded' | 'failed' | 'end'
  /** Number of the newest request. Answers to older ones are ignored. */
  private lastRequest = 0
  /** The recordings that were known when the last page was requested. */
  private before: readonly R[] = []
  private readonly dropped = new Set<string>()

  constructor(
    private readonly source: RecordSource<R>,
    /** Returns the end and the start of the period. Asked each time, as a period may end with the current day. */
    private readonly getPeriod: () => [before: number, after?: number],
    known: readonly R[] = [],
  ) {
    this.records = known
    this.state = 'loaded'
  }
  get isLoading(): boolean {
    return this.state === 'loading'
  }

  /** Loads the first page again. The old list stays until the answer comes. */
  refresh = (): Promise<void> => this.loadAfter([])
  loadMore = async (): Promise<void> => {
    if (this.state === 'loaded' && this.records.length) await this.loadAfter(this.records)
  }
  retry = (): Promise<void> => this.loadAfter(this.before)
  /** Removes a recording that was deleted. */
  @action drop(id: string): void {
    this.dropped.add(id)
    this.records = this.records.filter((record) => record.id !== id)
  }

  /** Loads the page that follows these recordings. */
  private async loadAfter(before: readonly R[]): Promise<void> {
    const request = ++this.lastRequest
    this.before = before
    const [end, start] = this.getPeriod()
    runInAction(() => (this.state = 'loading'))
    try {
      const page = await this.source.readPage(before.at(-1)?.at ?? end, start)
      if (request !== this.lastRequest) return
      const known = new Set(before.map(({ id }) => id))
      const news = page.filter(({ id }) => !known.has(id)) // the last recording may be in the answer again
      runInAction(() => {
        this.records = [...before, ...news].filter(({ id }) => !this.dropped.has(id)).sort((a, b) => b.at - a.at)
        this.state = news.length ? 'loaded' : 'end' // a page may be short because unreadable recordings were left out
      })
    } catch (error) {
      LogUtil.warn('recordings ', nameFailure(error))
      if (request === this.lastRequest) runInAction(() => (this.state = 'failed'))
    }
  }
}
