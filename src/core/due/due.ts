import { observable, observableRef, reaction, runInAction } from 'mobx'
import { attempt } from '../launch/attempt'
import { nameFailure } from '../errors/nameFailure'
import { LogUtil } from '../log/LogUtil'
import { currentUserStore } from '../session/CurrentUserStore'
import { isAwake } from '../session/isAwake'
import { secrets } from '../session/secrets'

/**
 * Changes that aren't finished yet, stored with as little as is needed to look again. To change something in two places,
 * add a kind (`declare module '…/core/due/due'`), do the work in `due.run`, and say with
 * `due.follow` how it is brought to its end after the network, or the app, has gone in between. The module starts that with
 * `startBehind` and `due.has`.
 *
 * Within ten minutes the user still expects the change, so it is finished. Later nothing is switched, written or deleted
 * by itself: the user is asked, or the change is let go.
 */
export interface DueKinds {}
type Kind = keyof DueKinds & string

export interface Due<K extends Kind = Kind> {
  readonly kind: K
  /** Mostly the device. A newer entry with the same id takes the place of the older. */
  readonly id: string
  readonly user: string
  readonly detail: DueKinds[K]
  /** When it was begun. */
  readonly at: number
}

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
  /** Observed: whether it can be tried now, such as a home that is loaded, a device that can be heard. */
  canFinish?(entry: Due<K>): boolean
  /** From a failure to the next try, in ms. */
  pause?: number
}

const name = 'STILL_DUE'
const expected = 10 * 60_000
const usualPause = 20_000
/** A keychain that takes its time mustn't hold up a press. */
const patience = 1000
const isSame = (one: Pick<Due, 'kind' | 'id' | 'user'>, other: Pick<Due, 'kind' | 'id' | 'user'>): boolean =>
  one.kind === other.kind && one.id === other.id && one.user === other.user

class DueList {
  @observableRef private accessor entries: readonly Due[] = []
  /** Those that are being worked on. */
  @observableRef private accessor inWork: readonly Due[] = []
  private loading?: Promise<void>
  private nextTry?: ReturnType<typeof setTimeout>

  /** Reads the entries that an earlier run of the app has left. */
  private load(): Promise<void> {
    this.loading ??= secrets.read<readonly Due[]>(name).then(
      (left) =>
        runInAction(() => {
          const older = (left ?? []).filter((one) => !this.entries.some((newer) => isSame(newer, one)))
          this.entries = [...older, ...this.entries]
        }),
      () => {
        this.loading = undefined
        clearTimeout(this.nextTry)
        this.nextTry = setTimeout(() => void this.load(), usualPause) // a phone that has just started tells it later
      },
    )
    return this.loading
  }
  private async change(next: (all: readonly Due[]) => readonly Due[]): Promise<void> {
    await attempt('due', () => this.load(), patience)
    runInAction(() => (this.entries = next(this.entries)))
    await attempt('due', () => secrets.change<readonly Due[]>(name, (all) => next(all ?? [])), patience)
  }

  /** What is due of this kind, also while it is being worked on. For observers. */
  find<K extends Kind>(kind: K, id: string): Due<K> | undefined {
    const user = currentUserStore.apikey
    return this.entries.find((one) => isSame(one, { kind, id, user })) as Due<K> | undefined
  }
  /** The same, unless it is being worked on: for pages that tell the user. */
  findWaiting<K extends Kind>(kind: K, id: string): Due<K> | undefined {
    const found = this.find(kind, id)
    return found && !this.inWork.includes(found) ? found : undefined
  }

  /** Whether anything is due of this kind, from this run of the app or an earlier one. For observers. */
  has(kind: Kind): boolean {
    void this.load()
    return this.entries.some((one) => one.kind === kind)
  }

  /** All of a kind that aren't being worked on. For observers. */
  listWaiting<K extends Kind>(kind: K): Due<K>[] {
    const isLeft = (one: Due) => one.kind === kind && one.user === currentUserStore.apikey && !this.inWork.includes(one)
    return this.entries.filter((one): one is Due<K> => isLeft(one))
  }

  private add(entry: Due): Promise<void> {
    return this.change((all) => [...all.filter((one) => !isSame(one, entry)), entry])
  }
  /** Stores the entry without doing anything yet. */
  remember<K extends Kind>(kind: K, id: string, detail: DueKinds[K]): Promise<void> {
    return this.add({ kind, id, user: currentUserStore.apikey, detail, at: Date.now() })
  }
  forget(kind: Kind, id: string): Promise<void> {
    const user = currentUserStore.apikey
    return this.change((all) => all.filter((one) => !isSame(one, { kind, id, user })))
  }
  /** A newer entry may have taken its place meanwhile: that one stays. */
  private end(entry: Due): Promise<void> {
    return this.change((all) => all.filter((one) => !isSame(one, entry) || one.at !== entry.at))
  }

  /** Does the work, and remembers the entry until `work` answers true. What fails stays due. */
  async run<K extends Kind>(kind: K, id: string, detail: DueKinds[K], work: () => Promise<boolean>): Promise<boolean> {
    const entry: Due<K> = { kind, id, user: currentUserStore.apikey, detail, at: Date.now() }
    this.hold(entry)
    try {
      await this.add(entry)
      const isDone = await work()
      if (isDone) await this.end(entry)
      return isDone
    } finally {
      this.release(entry)
    }
  }
  /** The same, but already answers what `work` hands to `answer` after its first step. */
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
  private hold(entry: Due): void {
    runInAction(() => (this.inWork = [...this.inWork, entry]))
  }
  private release(entry: Due): void {
    runInAction(() => (this.inWork = this.inWork.filter((one) => one !== entry)))
  }

  /** Brings what is left to its end: at the start, with each connection and return to the app. Answers how to stop. */
  follow<K extends Kind>(kind: K, { finish, late, canFinish, pause = usualPause }: Finisher<K>): () => void {
    let timer: ReturnType<typeof setTimeout> | undefined
    /** They wait for the next pause, connection or return. */
    const tried = observable.set<Due>([], { deep: false })
    const forgetTries = () => runInAction(() => tried.clear())
    const getReady = () =>
      currentUserStore.at && isAwake()
        ? this.listWaiting(kind).filter((one) => !tried.has(one) && (canFinish?.(one) ?? true))
        : []
    const tryOne = async (entry: Due<K>) => {
      const isLate = Date.now() - entry.at > expected
      const work = isLate ? late : finish
      this.hold(entry)
      try {
        if (!work || (await work(entry))) await this.end(entry)
      } catch (error) {
        LogUtil.warn('due ', kind, ' ', nameFailure(error))
      }
      runInAction(() => tried.add(entry))
      this.release(entry)
      if (isLate) return
      clearTimeout(timer)
      timer = setTimeout(forgetTries, pause)
    }
    void this.load()
    const stops = [
      reaction(isAwake, forgetTries),
      reaction(getReady, (ready) => ready.forEach((one) => void tryOne(one)), { fireImmediately: true }),
      () => clearTimeout(timer),
    ]
    return () => stops.forEach((stop) => stop())
  }

  /** The whole app is wiped. */
  clear(): void {
    runInAction(() => (this.entries = []))
  }
}

export const due = new DueList()
