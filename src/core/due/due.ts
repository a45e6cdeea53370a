import { observableRef, reaction, runInAction } from 'mobx'
import { attempt } from '../launch/attempt'
import { nameFailure } from '../errors/nameFailure'
import { LogUtil } from '../log/LogUtil'
import { currentUserStore } from '../session/CurrentUserStore'
import { isAwake } from '../session/isAwake'
import { secrets } from '../session/secrets'

/**
 * What some changes remember until their last step is done, by kind: as little as is needed to look again. Whoever changes
 * something in two places adds a kind (`declare module '…/core/due/due'`), does its work in `due.during`, and says with
 * `due.follow` how it is brought to its end after the network, or the app, has gone in between. Its module starts that with
 * `startBehind` and `due.has`.
 */
export interface DueKinds {}
type Kind = keyof DueKinds & string

export interface Due<K extends Kind = Kind> {
  readonly kind: K
  /** Mostly the device. A newer wish for the same one takes the place of the older. */
  readonly id: string
  readonly user: string
  readonly detail: DueKinds[K]
  /** When it was begun. */
  readonly at: number
}

interface Finisher<K extends Kind> {
  /**
   * Looks how things stand now, since somebody may have changed his mind, and does what is left. True when nothing is due
   * any more; a failure counts as false, and is tried again.
   */
  finish(entry: Due<K>): Promise<boolean>
  /** Observed: whether there is any sense in trying, such as a home that is loaded, a device that can be heard. */
  canFinish?(entry: Due<K>): boolean
  /** Nobody means it any more after so many ms. What can do harm has no such limit. */
  longest?: number
  /** From one try to the next, in ms, for what can't wait; all else is tried less and less often. */
  pause?: number
}

const name = 'STILL_DUE'
const firstPause = 20_000
const longestPause = 10 * 60_000
/** A keychain that takes its time mustn't hold up a press. */
const patience = 1000
const isSame = (one: Pick<Due, 'kind' | 'id' | 'user'>, other: Pick<Due, 'kind' | 'id' | 'user'>): boolean =>
  one.kind === other.kind && one.id === other.id && one.user === other.user

class DueList {
  @observableRef private accessor entries: readonly Due[] = []
  /** Those that somebody is just working on. */
  @observableRef private accessor held: readonly Due[] = []
  private loading?: Promise<void>
  private nextTry?: ReturnType<typeof setTimeout>

  /** What an earlier run of the app has left. */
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
        this.nextTry = setTimeout(() => void this.load(), firstPause) // a phone that has just started tells it later
      },
    )
    return this.loading
  }
  private async change(next: (all: readonly Due[]) => readonly Due[]): Promise<void> {
    await attempt('due', () => this.load(), patience)
    runInAction(() => (this.entries = next(this.entries)))
    await attempt('due', () => secrets.change<readonly Due[]>(name, (all) => next(all ?? [])), patience)
  }

  /** What is due of this kind, for the page that says so. For observers. */
  find<K extends Kind>(kind: K, id: string): Due<K> | undefined {
    const user = currentUserStore.apikey
    return this.entries.find((one) => isSame(one, { kind, id, user })) as Due<K> | undefined
  }
  /** The same, but not while it is only on its way. */
  findLeft<K extends Kind>(kind: K, id: string): Due<K> | undefined {
    const found = this.find(kind, id)
    return found && !this.held.includes(found) ? found : undefined
  }

  /** Whether anything is due of this kind, from this run of the app or an earlier one: else nobody has to follow it. For observers. */
  has(kind: Kind): boolean {
    void this.load()
    return this.entries.some((one) => one.kind === kind)
  }

  /** All of a kind that are left. For observers. */
  list<K extends Kind>(kind: K): Due<K>[] {
    const isLeft = (one: Due) => one.kind === kind && one.user === currentUserStore.apikey && !this.held.includes(one)
    return this.entries.filter((one): one is Due<K> => isLeft(one))
  }

  private add(entry: Due): Promise<void> {
    return this.change((all) => [...all.filter((one) => !isSame(one, entry)), entry])
  }
  note<K extends Kind>(kind: K, id: string, detail: DueKinds[K]): Promise<void> {
    return this.add({ kind, id, user: currentUserStore.apikey, detail, at: Date.now() })
  }
  forget(kind: Kind, id: string): Promise<void> {
    const user = currentUserStore.apikey
    return this.change((all) => all.filter((one) => !isSame(one, { kind, id, user })))
  }
  /** A newer wish may have taken its place meanwhile. */
  private end(entry: Due): Promise<void> {
    return this.change((all) => all.filter((one) => !isSame(one, entry) || one.at !== entry.at))
  }

  /** Writes down what is begun, does it, and strikes it out when `work` answers true. What fails stays due. */
  async during<K extends Kind>(
    kind: K,
    id: string,
    detail: DueKinds[K],
    work: () => Promise<boolean>,
  ): Promise<boolean> {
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
  /** The same for whoever waits for the first step alone, and hears of it by `answer`. */
  begin<K extends Kind, A>(
    kind: K,
    id: string,
    detail: DueKinds[K],
    work: (answer: (first: A) => void) => Promise<boolean>,
  ): Promise<A> {
    return new Promise((answer, fail) => {
      this.during(kind, id, detail, () => work(answer)).catch(fail)
    })
  }
  private hold(entry: Due): void {
    runInAction(() => (this.held = [...this.held, entry]))
  }
  private release(entry: Due): void {
    runInAction(() => (this.held = this.held.filter((one) => one !== entry)))
  }

  /** Brings what is left to its end: at the start, with each connection and return to the app. Answers how to stop. */
  follow<K extends Kind>(kind: K, { finish, canFinish, longest = Infinity, pause: steady }: Finisher<K>): () => void {
    let timer: ReturnType<typeof setTimeout> | undefined
    let pause = steady ?? firstPause
    const getReady = () =>
      currentUserStore.at && isAwake()
        ? this.entries.filter((one): one is Due<K> => {
            const isMine = one.kind === kind && one.user === currentUserStore.apikey && !this.held.includes(one)
            return isMine && (canFinish?.(one as Due<K>) ?? true)
          })
        : []
    const tryOne = async (entry: Due<K>) => {
      this.hold(entry)
      try {
        if (Date.now() - entry.at > longest || (await finish(entry))) await this.end(entry)
      } catch (error) {
        LogUtil.warn('due ', kind, ' ', nameFailure(error))
      } finally {
        tried.add(entry)
        this.release(entry)
      }
    }
    /** They wait for their next turn: a device that refuses isn't asked without a pause. */
    const tried = new Set<Due>()
    const work = (ready: readonly Due<K>[]) => {
      for (const entry of ready) void tryOne(entry)
      clearTimeout(timer)
      timer = setTimeout(() => {
        tried.clear()
        const left = getReady()
        pause = steady ?? (left.length ? Math.min(pause * 2, longestPause) : firstPause)
        if (left.length) work(left)
      }, pause)
    }
    void this.load()
    const stop = reaction(
      getReady,
      (ready) => {
        if (!ready.length && !isAwake()) {
          tried.clear() // the next connection is a new chance
          pause = steady ?? firstPause
        }
        const fresh = ready.filter((one) => !tried.has(one))
        if (fresh.length) work(fresh)
      },
      {
        fireImmediately: true,
        equals: (one, other) => one.length === other.length && one.every((x, i) => x === other[i]),
      },
    )
    return () => {
      stop()
      clearTimeout(timer)
    }
  }

  /** The whole app is wiped. */
  clear(): void {
    runInAction(() => (this.entries = []))
  }
}

export const due = new DueList()
