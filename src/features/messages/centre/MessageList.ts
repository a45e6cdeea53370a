import { computed, observable, runInAction } from 'mobx'
import type { Result } from '../../../core/result'
import { toNumber } from '../../../core/util/outside'
import { beforeNewest, Pager } from '../../../things/history/Pager'
import { checkMessageType, type MainType, type Message, readMessage } from './message'
import { MessageApi } from './MessageApi'

/** Leaves out repeated messages: with the same id, or without an id but with the same time and text. */
const withoutTwins = (messages: readonly Message[]): Message[] => {
  const all = new Map<string, Message>()
  for (const message of messages) {
    const { id, ts, title, text } = message
    const key = id || `${ts} ${title} ${text}`
    if (!all.has(key)) all.set(key, message)
  }
  return [...all.values()]
}

/** The messages of one kind, newest first, and which of them the user has seen. */
export class MessageList extends Pager<Message, Message> {
  /** Time of the newest message that the user has seen; nothing as long as it isn't known. */
  @observable accessor lastMessageTime: number | undefined = undefined
  /** A message has come that isn't on the list yet. */
  @observable accessor isMarked = false
  /** The user has scrolled for older messages, which haven't come yet. */
  private wantsOlder = false
  /** When the user last looked at this list on any phone, as the cloud has sent it with the last page. */
  private viewedAt = 0

  constructor(readonly mainType: MainType) {
    super()
  }
  get messageList(): readonly Message[] {
    return this.listData
  }
  /** Whether an empty list means that there are none. */
  get hasLoaded(): boolean {
    return this.listData.length > 0 || this.listFooterType === 'bottomLine'
  }
  /** Whether there are messages that the user hasn't seen. */
  @computed get hasRedPoint(): boolean {
    const { lastMessageTime: seen, listData } = this
    return this.isMarked || (seen !== undefined && (listData[0]?.ts ?? 0) > seen)
  }

  /** Loads the next page of older messages, when the user scrolls to the end of the list. */
  override async getData(): Promise<readonly Message[] | undefined> {
    this.wantsOlder = true
    const list = await super.getData()
    if (list) this.wantsOlder = false
    return list
  }
  /**
   * Reads the newest page again. Older messages stay, unless some between may be missing. False after a failure; the list
   * then stays as it was.
   */
  async refresh(): Promise<boolean> {
    this.stop()
    const isDone = await this.load(async (isWanted) => {
      const from = beforeNewest()
      const page = await this.readPage(from)
      if (!isWanted()) return
      if (this.viewedAt) this.noteSeenUntil(this.viewedAt)
      this.replace(page, this.getOldest(page, from))
    })
    const { hasFailed } = this
    if (hasFailed && this.listData.length) runInAction(() => (this.hasFailed = false))
    // a scroll for older messages was cut short, or this version of the app can show none of the newest page
    if (isDone && (this.wantsOlder || !this.listData.length)) await this.getData()
    return !hasFailed
  }
  /** Puts the newest page before the older messages. These are dropped if some between may be missing. */
  private replace(page: readonly Message[], oldest: number): void {
    const isWhole = this.isShort(page)
    const meets = !isWhole && this.listData.some(({ ts }) => ts >= oldest)
    const older = meets ? this.listData.filter(({ ts }) => ts < oldest) : []
    runInAction(() => {
      this.listData = withoutTwins([...checkMessageType(this.mainType, page), ...older])
      if (meets) return
      this.fromTimeStamp = oldest
      this.listFooterType = isWhole ? 'bottomLine' : 'loading'
    })
  }
  /** Empties the list, after all messages were deleted. */
  empty(): void {
    this.clear()
    this.wantsOlder = false
    runInAction(() => {
      this.listFooterType = 'bottomLine'
      this.isMarked = false
    })
  }
  /** Empties the list and forgets what was seen, at a sign-out. */
  forget(): void {
    this.empty()
    runInAction(() => {
      this.listFooterType = 'empty'
      this.lastMessageTime = undefined
    })
    this.viewedAt = 0
  }

  override getFromTimeStamp({ ts }: Message, current: number): number {
    return Math.min(Number(ts) || current, current)
  }
  protected override request(from: number): Promise<Result> {
    return MessageApi.getMessageList(this.mainType, this.PAGE_SIZE, from)
  }
  /** Notes until when the user has seen the list. If they have seen more on another phone, the later time counts. */
  noteSeenUntil(time: number): void {
    runInAction(() => (this.lastMessageTime = Math.max(time, this.lastMessageTime ?? 0)))
  }
  /** Also notes when the user last looked at the messages. */
  protected override getPage(data?: { messageList?: unknown; viewedAt?: unknown }): unknown {
    this.viewedAt = toNumber(data?.viewedAt)
    const list = data?.messageList
    return Array.isArray(list) ? list.map(readMessage) : list
  }
  /** Leaves out messages that are on the list already: one at the edge of two pages may come with both. */
  protected override getRows(page: readonly Message[]): Message[] {
    const { listData } = this
    return withoutTwins([...listData, ...checkMessageType(this.mainType, page)]).slice(listData.length)
  }
}
