import { observableRef, runInAction } from 'mobx'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { isRecord, toList } from '../../core/util/outside'
import { readWhole } from '../http/failure'
import { accounts, isLinkable, type Linkable, linkable, type LinkRecord, type Partner, PLATFORM_TYPE } from './accounts'
import { ThirdPartyHttp } from './ThirdPartyHttp'

export { type Linkable, linkable } from './accounts'

const { HUE } = PLATFORM_TYPE

/** Whether the user's account is linked with an account at a partner, and whether that link works. */
export interface LinkState {
  isLinked: boolean
  /** The partner no longer accepts the link. */
  isExpired?: boolean
  /** All steps of linking are done. Only Hue reports this. */
  isFinished?: boolean
}
type States = Partial<Record<Linkable, LinkState>>

function readState(partner: Linkable, record: unknown): LinkState {
  if (!isRecord(record) || !accounts[partner].isLinked(record)) return { isLinked: false }
  const { isExpired, isFinish } = record as LinkRecord
  return { isLinked: true, isExpired: Boolean(isExpired), isFinished: partner !== HUE || Boolean(isFinish) }
}

interface Known {
  apikey: string
  states: States
}
const key = 'PARTNER_LINKS'

/** Loads and keeps the list of partners and voice assistants with which the user's account is linked. */
class PartnerLinks {
  @observableRef private accessor known: Known = { apikey: '', states: {} }
  private reading: { apikey: string; done: Promise<void> } | undefined
  /** Counts changes, to notice that an answer was requested before one. */
  private changes = 0

  private get states(): States {
    return this.known.apikey === currentUserStore.apikey ? this.known.states : {}
  }
  get(partner: Partner): LinkState {
    return (isLinkable(partner) && this.states[partner]) || { isLinked: false }
  }
  /** Whether this user's links have never been read. */
  get isUnknown(): boolean {
    return !Object.keys(this.states).length
  }

  /** Changes the states of some partners, and stores them. */
  private save(changes: States): void {
    const { apikey } = currentUserStore
    if (!apikey) return
    const states = { ...this.states, ...changes }
    runInAction(() => (this.known = { apikey, states }))
    void DataStorageUtils.save(key, this.known).catch(() => undefined)
  }
  /** Shows the stored states at first, then loads them from the cloud. */
  private async load(): Promise<void> {
    const { apikey } = currentUserStore
    const stored = this.isUnknown && (await DataStorageUtils.get<Known>(key))
    if (stored && stored.apikey === apikey && this.isUnknown) this.save(stored.states)
    const { changes } = this
    const reply = await ThirdPartyHttp.getTPLinkStatusPsThg(linkable)
    const answer = readWhole(reply, Array.isArray)
    if (apikey !== currentUserStore.userId) return
    if (changes !== this.changes) return this.load()
    const records = Object.assign({}, ...answer) as Record<string, unknown>
    const states = linkable.map((partner) => [partner, readState(partner, toList(records[partner])[0])])
    this.save(Object.fromEntries(states))
  }
  /** Reads the links from the cloud. After a failure the known ones stay. */
  readLinkStates(): Promise<void> {
    const { apikey } = currentUserStore
    if (this.reading?.apikey === apikey) return this.reading.done
    const end = () => void (this.reading === reading && (this.reading = undefined))
    const reading = { apikey, done: this.load().finally(end) }
    this.reading = reading
    return reading.done
  }
  /** Reads the links again after a request without an answer, which may have changed them. */
  readAnew(): Promise<void> {
    this.changes++
    return this.readLinkStates()
  }

  async forget(): Promise<void> {
    runInAction(() => (this.known = { apikey: '', states: {} }))
    await DataStorageUtils.delete(key)
  }

  /** Updates the links when pages report a change with `reportLink`. Returns a function that stops this. */
  follow(): () => void {
    const update = (partner: Partner, isLinked: boolean) => {
      if (!isLinkable(partner)) return
      this.changes++
      this.save({ [partner]: { isLinked, isFinished: partner !== HUE } })
    }
    const listener = AppEventEmitter.addListener(AppEventEmitter.EVENT.UPDATE_BIND_THIRD_PLAT_STATE, update)
    return () => listener.remove()
  }
}
export const partnerLinks = new PartnerLinks()

/** Reports that a partner was linked or unlinked. */
export const reportLink = (partner: Partner, isLinked: boolean): void =>
  AppEventEmitter.emit(AppEventEmitter.EVENT.UPDATE_BIND_THIRD_PLAT_STATE, partner, isLinked)
