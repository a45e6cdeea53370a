import { toJS } from 'mobx'
import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import type { Result } from '../../core/result'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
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
  /** For what nobody reports: asks for it again, quietly. */
  refresh?(): Promise<unknown>
  /**
   * Does the wish to the record as it is at that moment, one change after another. Tells a failure; true when it is so
   * now. Nothing is written where the wish changes nothing, or where the record was never told.
   */
  change(wish: (fresh: NonNullable<T>) => NonNullable<T>): Promise<boolean>
}
/** A rule of the record, asked of what would be written. It refuses only what this change brings. */
export type Check<T> = (next: NonNullable<T>, fresh: NonNullable<T>) => TextKey | undefined

interface Source<T> {
  /** What is written whole, for all who write it: "scenes of 1000a". */
  key: string
  known(): T
  read(): Promise<T>
  write(next: NonNullable<T>, fresh: NonNullable<T>): Promise<Result>
  /** Shows what has been read or accepted. */
  keep?(record: T): void
  check?: Check<T>
  /** In place of the cloud's own words. */
  tell?(failure: Result): void
}

const toast = (key: TextKey): void => ToastUtil.showToast(I18n.t(key))

/** The cloud's own words for what it has refused; also for requests that never got through. */
export function tellCloudFailure(failure: unknown): void {
  if (!netWorkStore.network.isNetConnected) toast('NETWORK_DISABLE')
  else HttpErrorCodes.interceptorWithV2(failure, { defaultHandler: () => toast('OPERATE_FAIL') })
}

/** Any record of the cloud, or of a device. */
export function stored<T>(source: Source<T>): Stored<T> {
  const { key, known, read, write, keep, check, tell = tellCloudFailure } = source
  const readPlain = async () => toJS(await read())
  return {
    known,
    refresh: keep && (async () => keep(await readPlain())),
    async change(wish) {
      let refusal: TextKey | undefined
      let fresh: NonNullable<T>
      const { failed, error, record } = await changeRecord<T, Result>({
        key,
        read: readPlain,
        change(now) {
          if (now === undefined || now === null) {
            refusal = 'RECORD_UNKNOWN'
            return undefined
          }
          fresh = now
          const next = wish(now)
          if (isSame(next, now)) return undefined
          refusal = check?.(next, now)
          return refusal ? undefined : next
        },
        write: (next) => write(next!, fresh),
      })
      if (failed === 'signedOut') return false
      if (record !== undefined) keep?.(record)
      if (refusal) toast(refusal)
      if (error) tell({ error })
      return !error && !refusal
    },
  }
}

/** One entry of a list, new or not. Who saves a new one a second time, after a lost answer, replaces it. */
export function entryOf<E extends Entry>(list: Stored<readonly E[] | undefined>, first: E): Stored<E> {
  const find = (entries: readonly E[] | undefined) => entries?.find((one) => one?.id === first.id)
  return {
    known: () => find(list.known()) ?? first,
    isNew: () => !find(list.known()),
    refresh: list.refresh,
    change: (wish) =>
      list.change((fresh) =>
        find(fresh)
          ? fresh.map((one) => (one?.id === first.id ? wish(one as NonNullable<E>) : one))
          : [...fresh, wish(first as NonNullable<E>)],
      ),
  }
}
