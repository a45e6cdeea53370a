import { computed, observable, observableRef, runInAction } from 'mobx'
import { getDeskOwner } from '../../../connectivity/user/ZenDesk'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { toList, toText } from '../../../core/util/outside'
import type { ZenDeskRequest } from '../../../native/push'
import { desk } from './desk'

type Id = string | number
export type TicketStatus = 'WAITING_FOR_REPLY' | 'REPLIED' | 'SOLVED' | 'CLOSED'

/** A request to the support desk, as this phone knows it. */
export interface FeedbackTicket {
  id: Id
  subject: string
  description: string
  status: TicketStatus
  updateTime: number
  lastCommentId?: Id | undefined
  /** The newest comment that the user has seen. */
  lastReadCommentId?: Id | undefined
}

const names: Record<TicketStatus, TextKey> = {
  WAITING_FOR_REPLY: 'FEEDBACK_WAITING_FOR_REPLY',
  REPLIED: 'FEEDBACK_REPLIED',
  SOLVED: 'FEEDBACK_SOLVED',
  CLOSED: 'FEEDBACK_CLOSED',
}
export const statuses = Object.keys(names) as TicketStatus[]
/** The states of a request, in the app's current language. */
export const orderStatus = (): { type: TicketStatus; desc: string }[] =>
  statuses.map((type) => ({ type, desc: I18n.t(names[type]) }))
export const describeStatus = (status: TicketStatus): string =>
  orderStatus().find(({ type }) => type === status)?.desc ?? ''

/** The key under which the phone stores a user's requests. */
export const orderListCacheName = (owner = getDeskOwner()): string => `FEEDBACK_ORDER_LIST_${owner}`
/** The key under which the phone stores which requests the user calls solved. */
const solvedOrderIDs = (owner: string): string => `FEEDBACK_SOLVED_ORDER_IDS_${owner}`

const isSame = (a?: Id, b?: Id): boolean => String(a) === String(b)
export const isUnread = ({ lastCommentId, lastReadCommentId }: FeedbackTicket): boolean =>
  !isSame(lastCommentId, lastReadCommentId)

function getStatus({ status, lastComment }: ZenDeskRequest): TicketStatus {
  if (status === 'solved') return 'SOLVED'
  if (status === 'closed') return 'CLOSED'
  return lastComment?.isAgent ? 'REPLIED' : 'WAITING_FOR_REPLY'
}
/** Turns the desk's requests into the app's records, the newest change first. What has been read stays so. */
export const ServerTicketListToLocal = (
  requests: readonly ZenDeskRequest[],
  known: readonly FeedbackTicket[],
): FeedbackTicket[] =>
  requests
    .map((request): FeedbackTicket => {
      const { id, lastComment, updateTime } = request
      const isOwn = lastComment && !lastComment.isAgent // the user's own comment, perhaps from another phone
      const before = known.find((ticket) => isSame(ticket.id, id))
      return {
        id,
        subject: toText(request.subject) || `#${id}`,
        description: toText(request.description),
        status: getStatus(request),
        updateTime: Number(updateTime),
        lastCommentId: lastComment?.id,
        lastReadCommentId: isOwn ? lastComment.id : before?.lastReadCommentId,
      }
    })
    .sort((a, b) => b.updateTime - a.updateTime)

/** What the phone has stored of a user's requests. `ended`: those that the user calls solved. */
interface Known {
  owner: string
  list: readonly FeedbackTicket[]
  ended: readonly Id[]
}
const nothing: readonly never[] = []
const noOwner: Known = { owner: '', list: nothing, ended: nothing }

/** The signed-in user's requests to the support desk. Those of another account are neither shown nor changed. */
class Tickets {
  @observableRef private accessor known = noOwner
  /** The last load has failed. */
  @observable accessor hasFailed = false
  /** The desk has answered since the app started. */
  @observable accessor isLoaded = false

  private loading?: Promise<void>

  @computed get list(): readonly FeedbackTicket[] {
    return this.known.owner === getDeskOwner() ? this.known.list : nothing
  }
  find(id: Id): FeedbackTicket | undefined {
    return this.list.find((ticket) => isSame(ticket.id, id))
  }
  hasUnread(status?: TicketStatus): boolean {
    return this.list.some((ticket) => isUnread(ticket) && (!status || ticket.status === status))
  }
  /** Whether the user has called the request solved, and the desk has neither answered nor closed it since. */
  isEnded({ id, status }: Pick<FeedbackTicket, 'id' | 'status'>): boolean {
    const { owner, ended } = this.known
    return owner === getDeskOwner() && status === 'WAITING_FOR_REPLY' && ended.some((one) => isSame(one, id))
  }

  /** Shows the list that the phone has stored for the signed-in user. */
  async showStored(): Promise<void> {
    const owner = getDeskOwner()
    if (this.known.owner === owner) return
    const list = toList<FeedbackTicket>(await DataStorageUtils.get(orderListCacheName(owner)))
    const ended = toList<Id>(await DataStorageUtils.get(solvedOrderIDs(owner)))
    if (owner !== getDeskOwner() || this.known.owner === owner) return
    runInAction(() => Object.assign(this, { known: { owner, list, ended }, hasFailed: false, isLoaded: false }))
  }

  /** Reads the list from the desk; a second call joins the first. The known list is shown at once, and stays after a failure. */
  load(): Promise<void> {
    this.loading ??= this.read().finally(() => (this.loading = undefined))
    return this.loading
  }
  /** Reads the list after a change. One that is being read already may be older, so it is read once more. */
  async loadAgain(): Promise<void> {
    await this.loading
    await this.load()
  }
  private async read(): Promise<void> {
    runInAction(() => (this.hasFailed = false))
    try {
      await this.showStored()
      const owner = getDeskOwner()
      const requests = await desk.getRequests()
      if (owner !== getDeskOwner()) return await this.read() // another user has signed in meanwhile
      await this.changeList((list) => ServerTicketListToLocal(requests, list))
      runInAction(() => Object.assign(this, { hasFailed: false, isLoaded: true }))
    } catch (error) {
      LogUtil.warn('FeedbackHistoryScreen ', nameFailure(error))
      runInAction(() => (this.hasFailed = true))
    }
  }

  /** Forgets the requests, at a sign-out. */
  clear(): void {
    runInAction(() => Object.assign(this, { known: noOwner, hasFailed: false, isLoaded: false }))
  }

  /** Marks a request as read up to this comment, which may be newer than the list. */
  markRead = (id: Id, lastSeen?: Id): Promise<void> =>
    this.changeTicket(id, ({ lastCommentId: last }) => {
      const newest = lastSeen ?? last
      return { lastCommentId: newest, lastReadCommentId: newest }
    })
  /** Notes a comment that the user has written: it counts as read, and the request waits for the desk. */
  async setSameOrderMsg(id: Id, commentId: Id): Promise<void> {
    const seen = { lastCommentId: commentId, lastReadCommentId: commentId }
    await this.changeTicket(id, () => ({ ...seen, status: 'WAITING_FOR_REPLY' }))
    void this.loadAgain()
  }

  /** Stores whether the user calls the request solved. */
  async setEnded(id: Id, isEnded: boolean): Promise<void> {
    const next = (ended: readonly Id[]) => [...ended.filter((one) => !isSame(one, id)), ...(isEnded ? [id] : [])]
    await this.changeKnown('ended', solvedOrderIDs, next)
  }

  private changeTicket(id: Id, change: (ticket: FeedbackTicket) => Partial<FeedbackTicket>): Promise<void> {
    return this.changeList((list) =>
      list.map((ticket) => (isSame(ticket.id, id) ? { ...ticket, ...change(ticket) } : ticket)),
    )
  }
  private changeList(next: (list: readonly FeedbackTicket[]) => FeedbackTicket[]): Promise<void> {
    return this.changeKnown('list', orderListCacheName, next)
  }
  /** Changes a field of `known`, and stores it. It is shown even if it can't be stored, as the desk has what was sent. */
  private async changeKnown<F extends 'list' | 'ended'>(
    field: F,
    getKey: (owner: string) => string,
    next: (old: Known[F]) => Known[F],
  ): Promise<void> {
    try {
      await this.showStored()
      const owner = getDeskOwner()
      if (this.known.owner !== owner) return
      runInAction(() => (this.known = { ...this.known, [field]: next(this.known[field]) }))
      await DataStorageUtils.change(getKey(owner), (stored) => next(toList(stored) as unknown as Known[F]))
    } catch (error) {
      LogUtil.warn('FeedbackTicket ', nameFailure(error))
    }
  }
}
export const tickets = new Tickets()
