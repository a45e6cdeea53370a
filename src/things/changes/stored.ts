import { toJS } from 'mobx'
import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import type { Result } from '../../core/result'
import { netWorkStore } from '../../core/session/NetWorkStore'
import type { TextKey } from '../../core/texts/I18n'
import { toast } from '../../ui/toasts/ToastUtil'
import { changeRecord } from './changeRecord'
import { type Entry, isSame } from './mergeEdits'

/**
 * A record that is written whole, by several phones: what this one knows of it, and the one way to change it. Describe it
 * once, beside its type; rows call `change`, editors hold a `Draft` over it.
 */
export interface Stored<T> {
  /** As it is known now, for observers; nothing as long as nobody has told it. */
  known(): T
  /** Not there yet: an editor of it has something to save from the beginning. */
  isNew?(): boolean
  /** Fields that are records of independent settings: drafts merge these one by one, too. */
  readonly records?: readonly string[]
  /** In place of `mergeEdits`, for a draft of a record whose entries have no ids. */
  merge?(opened: NonNullable<T>, mine: NonNullable<T>, fresh: NonNullable<T>): NonNullable<T>
  /** For what nobody reports: asks for it again, quietly. */
  refresh?(): Promise<unknown>
  /**
   * Does the wish to the record as it is at that moment, one change after another. Tells a failure; true when it is so
   * now. Nothing is written where the wish changes nothing, or where the record was never told, or for the reason that
   * `refuse` finds in the fresh record.
   */
  change(wish: Wish<T>, refuse?: (fresh: NonNullable<T>) => TextKey | undefined): Promise<boolean>
}
type Wish<T> = (fresh: NonNullable<T>) => NonNullable<T>
/** A rule of the record, asked of what would be written. It refuses only what this change brings. */
export type Check<T> = (next: NonNullable<T>, fresh: NonNullable<T>) => TextKey | undefined

interface Source<T> {
  /** What is written whole, for all who write it: "scenes of 1000a". */
  key: string
  known(): T
  read(): Promise<T>
  write(next: NonNullable<T>, fresh: NonNullable<T>): Promise<Result>
  /**
   * Shows what has been read or accepted; pages also follow other phones by it. 'byItself' where `read` and `write` have
   * brought it to where `known` looks.
   */
  keep: ((record: T) => void) | 'byItself'
  check?: Check<T>
  /** In place of the cloud's own words. */
  tell?(failure: Result): void
}

/** The cloud's own words for what it has refused; also for requests that never got through. */
export function tellCloudFailure(failure: unknown): void {
  if (!netWorkStore.network.isNetConnected) toast('NETWORK_DISABLE')
  else HttpErrorCodes.interceptorWithV2(failure, { defaultHandler: () => toast('OPERATE_FAIL') })
}

/** Writes so far, by record: what was asked before one of them may be older than what the page has got from it. */
const writes = new Map<string, number>()
const count = (key: string): void => void writes.set(key, (writes.get(key) ?? 0) + 1)

/** Any record of the cloud, or of a device. */
export function stored<T>(source: Source<T>): Stored<T> {
  const { key, known, read, write, check, tell = tellCloudFailure } = source
  const keep = source.keep === 'byItself' ? undefined : source.keep
  const readPlain = async () => toJS(await read())
  return {
    known,
    refresh:
      keep &&
      (async () => {
        const before = writes.get(key)
        const record = await readPlain()
        if (writes.get(key) === before) keep(record)
      }),
    async change(wish, refuse) {
      let refusal: TextKey | undefined
      let fresh: NonNullable<T>
      count(key)
      const { failed, error, record } = await changeRecord<T, Result>({
        key,
        read: readPlain,
        change(now) {
          if (now === undefined || now === null) {
            refusal = 'RECORD_UNKNOWN'
            return undefined
          }
          fresh = now
          refusal = refuse?.(now)
          if (refusal) return undefined
          const next = wish(now)
          if (isSame(next, now)) return undefined
          refusal = check?.(next, now)
          return refusal ? undefined : next
        },
        write: (next) => write(next!, fresh),
      })
      if (failed === 'signedOut') return false
      if (record !== undefined) keep?.(record)
      count(key)
      if (refusal) toast(refusal)
      if (error) tell({ error })
      return !error && !refusal
    },
  }
}

/**
 * One entry of a list, new or not. One that was there and has been deleted elsewhere doesn't come back. Who saves a new one
 * a second time, after a lost answer, replaces it.
 */
export function entryOf<E extends Entry>(
  list: Stored<readonly E[] | undefined>,
  first: E,
  gone: TextKey = 'ENTRY_GONE',
  /** For who was led to it by a list that may be older. */
  isKnown = false,
): Stored<E> {
  const find = (entries: readonly E[] | undefined) => entries?.find((one) => one?.id === first.id)
  let wasThere = isKnown || Boolean(find(list.known()))
  return {
    known: () => find(list.known()) ?? first,
    isNew: () => !wasThere && !find(list.known()),
    refresh: list.refresh,
    async change(wish) {
      const isDone = await list.change(
        (fresh) =>
          find(fresh)
            ? fresh.map((one) => (one?.id === first.id ? wish(one as NonNullable<E>) : one))
            : [...fresh, wish(first as NonNullable<E>)],
        (fresh) => (wasThere && !find(fresh) ? gone : undefined),
      )
      wasThere ||= isDone
      return isDone
    },
  }
}
