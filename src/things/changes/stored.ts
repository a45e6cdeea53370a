import { toJS } from 'mobx'
import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import type { Result } from '../../core/result'
import { netWorkStore } from '../../core/session/NetWorkStore'
import type { TextKey } from '../../core/texts/I18n'
import { toast } from '../../ui/toasts/ToastUtil'
import { changeRecord } from './changeRecord'
import { type Entry, isSame } from './mergeEdits'

/**
 * A record that several phones may change: its value as this phone knows it, and the one way to change it. Describe it
 * once, beside its type, with `tagOf`, `settingOf`, `paramsOf` or `stored`. Rows call `change`; editors hold a `Draft` over it.
 *
 *     const names = tagOf(thing, 'subDevNames', toRecord)
 *     await names.change((fresh) => ({ ...fresh, [id]: 'Lamp' })) // true once the cloud has it
 */
export interface Stored<T> {
  /** The record as this phone knows it, for observers; undefined until it is known. */
  getKnown(): T
  /** Whether the record doesn't exist yet, so that an editor can save it without any change. */
  isNew?(): boolean
  /** Fields that are records of independent settings: drafts merge these one by one, too. */
  readonly records?: readonly string[]
  /** Replaces `mergeEdits` in drafts, for a record whose entries have no ids. */
  merge?(opened: NonNullable<T>, mine: NonNullable<T>, fresh: NonNullable<T>): NonNullable<T>
  /** Reads the record again, without telling the user of a failure. For records whose changes aren't reported. */
  refresh?(): Promise<unknown>
  /**
   * Reads the newest record and applies `wish` to it, after all earlier changes. True if the record is then as wished;
   * otherwise the user is told. Nothing is written if the wish changes nothing, if the record isn't known, or if `refuse`
   * returns a reason.
   */
  change(wish: Wish<T>, refuse?: (fresh: NonNullable<T>) => TextKey | undefined): Promise<boolean>
}
type Wish<T> = (fresh: NonNullable<T>) => NonNullable<T>
/** Checks a change before it is written; returns the text for a refusal. It mustn't refuse faults that the record had before. */
export type Check<T> = (next: NonNullable<T>, fresh: NonNullable<T>) => TextKey | undefined

/** How a record is read, written and shown. */
interface Source<T> {
  /** Identifies the record; all changes of it need the same key: "scenes of 1000a". */
  key: string
  getKnown(): T
  /** `isChange`: the record will be written, so a list that is missing in the answer mustn't count as empty. */
  read(isChange: boolean): Promise<T>
  write(next: NonNullable<T>, fresh: NonNullable<T>): Promise<Result>
  /** Updates the app's store with a record that was read or accepted. 'byItself': `read` and `write` do that already. */
  show: ((record: T) => void) | 'byItself'
  check?: Check<T>
  /** Tells the user of a failure, in place of the cloud's own words. */
  tell?(failure: Result): void
}

/** Tells the user why a request to the cloud has failed. */
export function tellCloudFailure(failure: unknown): void {
  if (!netWorkStore.network.isNetConnected) toast('NETWORK_DISABLE')
  else HttpErrorCodes.interceptorWithV2(failure)
}

/** How often each record was written, to ignore answers that were requested before a write. */
const writes = new Map<string, number>()
const countWrite = (key: string): void => void writes.set(key, (writes.get(key) ?? 0) + 1)

/**
 * Creates a `Stored` from the functions that read, write and show a record. Each change reads the newest record, applies the
 * wish, asks `check`, writes the result, and shows it in the app. After a failure it shows what was read, and tells the user.
 */
export function stored<T>(source: Source<T>): Stored<T> {
  const { key, getKnown, read, write, check, tell = tellCloudFailure } = source
  const show = source.show === 'byItself' ? undefined : source.show
  const readPlain = async (isChange: boolean) => toJS(await read(isChange))
  return {
    getKnown,
    refresh:
      show &&
      (async () => {
        const before = writes.get(key)
        const record = await readPlain(false)
        if (writes.get(key) === before) show(record)
      }),
    async change(wish, refuse) {
      let refusal: TextKey | undefined
      let fresh: NonNullable<T>
      let isSent = false
      countWrite(key)
      const { failed, error, record } = await changeRecord<T, Result>({
        key,
        read: () => readPlain(!isSent), // after a lost answer it only looks what has become of the change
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
        write(next) {
          isSent = true
          return write(next!, fresh)
        },
      })
      if (failed === 'signedOut') return false
      if (record !== undefined) show?.(record)
      countWrite(key)
      if (refusal) toast(refusal)
      if (error) tell({ error })
      return !error && !refusal
    },
  }
}

/**
 * Describes one entry of a stored list, new or not. If another phone has deleted it, a save doesn't bring it back. If a new one
 * is saved again after a lost answer, it is replaced.
 */
export function entryOf<E extends Entry>(
  list: Stored<readonly E[] | undefined>,
  first: E,
  gone: TextKey = 'ENTRY_GONE',
  /** The page was opened from a list that may be older. */
  isKnown = false,
): Stored<E> {
  const find = (entries: readonly E[] | undefined) => entries?.find((one) => one?.id === first.id)
  let wasThere = isKnown || Boolean(find(list.getKnown()))
  return {
    getKnown: () => find(list.getKnown()) ?? first,
    isNew: () => !wasThere && !find(list.getKnown()),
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
