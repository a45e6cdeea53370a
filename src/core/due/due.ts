import { observable, observableRef, reaction, runInAction } from 'mobx'
import { attempt } from '../launch/attempt'
import { nameFailure } from '../errors/nameFailure'
import { LogUtil } from '../log/LogUtil'
import { currentUserStore } from '../session/CurrentUserStore'
import { getReturnCount } from '../session/returnCount'
import { secrets } from '../session/secrets'

/**
 * Changes that aren't finished yet, by kind, with what is stored about each. To change something in two places, add a kind
 * (`declare module '…/core/due/due'`), do the work in `due.run`, and tell `due.follow` how to finish it after the network
 * or the app has gone in between. The module starts `due.follow` by `startBehind`, once `due.has` finds something unfinished.
 *
 * Within ten minutes the user still expects the change, so it is finished. Later nothing is switched, written or deleted
 * by itself: the user is asked, or the change is let go.
 */
export interface DueKinds {}
type Kind = keyof DueKinds & string

/** A change that isn't finished yet, as it is stored. */
export interface Due<K extends Kind = Kind> {
  readonly kind: K
  /** Mostly a device id. A newer entry with the same kind, id and user replaces the older one. */
  readonly id: string
  readonly user: string
  readonly detail: DueKinds[K]
  /** When the change was begun. */
  readonly at: number
}

/** How changes of one kind are finished after an interruption: see `due.follow`. */
interface Finisher<K extends Kind> {
  /**
   * Looks how things stand now, as another phone may have changed them, and does what is left. True when nothing is due any
   * more; after a failure it is tried again, until the ten minutes are over.
   */
  finish(entry: Due<K>): Promise<boolean>
  /**
   * In place of `finish` after ten minutes: asks the user, and does what they say. True when that is settled, else it comes
   * again with the next connection or start. Without `late` the change is let go.
   */
  late?(entry: Due<K>): Promise<boolean>
  /** Observed: whether it can be tried now, such as a home that is loaded, a device within reach. */
  canFinish?(entry: Due<K>): boolean
  /** Pause after a failure before the next try, in ms. */
  pause?: number
}

const storageName = 'STILL_DUE'
/** How long after its beginning a change is finished without asking the user. */
const finishWithin = 10 * 60_000
const defaultPause = 20_000
/** A slow keychain delays a change no longer than this. */
const storageTimeout = 1000
/** Whether two entries are about the same change. */
const isSame = (one: Pick<Due, 'kind' | 'id' | 'user'>, other: Pick<Due, 'kind' | 'id' | 'user'>): boolean =>
  one.kind === other.kind && one.id === other.id && one.user === other.user

/** Stores the unfinished changes, and finishes them when that is possible. */
class DueList {
  @observableRef private accessor entries: readonly Due[] = []
  /** The entries whose changes are being worked on. */
  @observableRef private accessor inWork: readonly Due[] = []
  private loading?: Promise<void>
  /** Reads the stored entries again after a failure. */
  private nextTry?: ReturnType<typeof setTimeout>

  /** Reads the entries that an earlier run of the app has left. */
  private load(): Promise<void> {
    this.loading ??= secrets.read<readonly Due[]>(storageName).then(
      (left) =>
        runInAction(() => {
          const older = (left ?? []).filter((one) => !this.entries.some((newer) => isSame(newer, one)))
          this.entries = [...older, ...this.entries]
        }),
      () => {
        this.loading = undefined
        clearTimeout(this.nextTry)
        this.nextTry = setTimeout(() => void this.load(), defaultPause) // a phone can't read it right after its start
      },
    )
    return this.loading
  }
  /** Changes the list in memory and in the storage. */
  private async change(next: (all: readonly Due[]) => readonly Due[]): Promise<void> {
    await attempt('due', () => this.load(), storageTimeout)
    runInAction(() => (this.entries = next(this.entries)))
    await attempt('due', () => secrets.change<readonly Due[]>(storageName, (all) => next(all ?? [])), storageTimeout)
  }

  /** The user's unfinished change of this kind and id, also while it is being worked on. Observable. */
  find<K extends Kind>(kind: K, id: string): Due<K> | undefined {
    const user = currentUserStore.apikey
    return this.entries.find((one) => isSame(one, { kind, id, user })) as Due<K> | undefined
  }
  /** Like `find`, but without a change that is being worked on: for pages that tell the user what is unfinished. */
  findWaiting<K extends Kind>(kind: K, id: string): Due<K> | undefined {
    const found = this.find(kind, id)
    return found && !this.isInWork(found) ? found : undefined
  }
  /** Whether the entry's change is being worked on, also if that work was begun with a newer entry. */
  private isInWork(entry: Due): boolean {
    return this.inWork.some((one) => isSame(one, entry))
  }

  /** Whether any change of this kind is unfinished, from this run of the app or an earlier one. Observable. */
  has(kind: Kind): boolean {
    void this.load()
    return this.entries.some((one) => one.kind === kind)
  }

  /** The user's unfinished changes of a kind that aren't being worked on. Observable. */
  listWaiting<K extends Kind>(kind: K): Due<K>[] {
    const isLeft = (one: Due) => one.kind === kind && one.user === currentUserStore.apikey && !this.isInWork(one)
    return this.entries.filter((one): one is Due<K> => isLeft(one))
  }

  /** Adds an entry in place of the older one about the same change. */
  private add(entry: Due): Promise<void> {
    return this.change((all) => [...all.filter((one) => !isSame(one, entry)), entry])
  }
  /** Stores the entry without doing anything yet. */
  remember<K extends Kind>(kind: K, id: string, detail: DueKinds[K]): Promise<void> {
    return this.add({ kind, id, user: currentUserStore.apikey, detail, at: Date.now() })
  }
  /** Removes an entry without finishing the change. */
  forget(kind: Kind, id: string): Promise<void> {
    const user = currentUserStore.apikey
    return this.change((all) => all.filter((one) => !isSame(one, { kind, id, user })))
  }
  /** Removes a finished entry, but not a newer one that has replaced it meanwhile. */
  private end(entry: Due): Promise<void> {
    return this.change((all) => all.filter((one) => !isSame(one, entry) || one.at !== entry.at))
  }

  /** Stores the change, calls `work`, and deletes the change if that returns true. Else it stays due. */
  async run<K extends Kind>(kind: K, id: string, detail: DueKinds[K], work: () => Promise<boolean>): Promise<boolean> {
    const entry: Due<K> = { kind, id, user: currentUserStore.apikey, detail, at: Date.now() }
    this.startWork(entry)
    try {
      await this.add(entry)
      const isDone = await work()
      if (isDone) await this.end(entry)
      return isDone
    } finally {
      this.endWork(entry)
    }
  }
  /** Like `run`, but already resolves with what `work` passes to `answer` after its first step. */
  runAnsweringEarly<K extends Kind, A>(
    kind: K,
    id: string,
    detail: DueKinds[K],
    work: (answer: (first: A) => void) => Promise<boolean>,
  ): Promise<A> {
    return new Promise((answer, fail) => {
      this.run(kind, id, detail, () => work(answer)).catch(fail)
    })
  }
  private startWork(entry: Due): void {
    runInAction(() => (this.inWork = [...this.inWork, entry]))
  }
  private endWork(entry: Due): void {
    runInAction(() => (this.inWork = this.inWork.filter((one) => one !== entry)))
  }

  /**
   * Finishes what is left: at the start, and with each new connection and return to the app. Returns a function that stops
   * this.
   */
  follow<K extends Kind>(kind: K, { finish, late, canFinish, pause = defaultPause }: Finisher<K>): () => void {
    let timer: ReturnType<typeof setTimeout> | undefined
    /** Entries that were tried: they wait for the end of the pause, a new connection or a return to the app. */
    const tried = observable.set<Due>([], { deep: false })
    const forgetTries = () => runInAction(() => tried.clear())
    const getReady = () =>
      currentUserStore.at && getReturnCount()
        ? this.listWaiting(kind).filter((one) => !tried.has(one) && (canFinish?.(one) ?? true))
        : []
    const tryOne = async (entry: Due<K>) => {
      const isLate = Math.abs(Date.now() - entry.at) > finishWithin // the phone's clock may have been set back
      const work = isLate ? late : finish
      this.startWork(entry)
      try {
        if (!work || (await work(entry))) await this.end(entry)
      } catch (error) {
        LogUtil.warn('due ', kind, ' ', nameFailure(error))
      }
      runInAction(() => tried.add(entry))
      this.endWork(entry)
      if (isLate) return
      clearTimeout(timer)
      timer = setTimeout(forgetTries, pause)
    }
    void this.load()
    const stops = [
      reaction(getReturnCount, forgetTries),
      reaction(getReady, (ready) => ready.forEach((one) => void tryOne(one)), { fireImmediately: true }),
      () => clearTimeout(timer),
    ]
    return () => stops.forEach((stop) => stop())
  }

  /** Forgets all entries in memory, as the storage is wiped with the whole app. */
  clear(): void {
    runInAction(() => (this.entries = []))
  }
}

export const due = new DueList()
