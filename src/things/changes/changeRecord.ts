import { requestTimeout, writeTimeout } from '../../core/config/connectivity'
import { ERROR_CODE_APP_MAP } from '../../core/errors/codes'
import { attempt } from '../../core/launch/attempt'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { isExpected } from '../../core/util/isExpected'
import { Queues } from '../../native/Queues'
import { isUnanswered } from './makeOnce'
import { isSame } from './mergeEdits'

// Several phones change one home at the same time. Whatever is written whole (a scene, a list of timers, an order) must
// start from the record as it is now, never from what this phone has read some time ago.

const queues = new Queues()

/** Runs the work after all earlier work with the same key, even if that fails. */
export const inTurn = <T>(key: string, work: () => Promise<T>): Promise<T> => queues.run(key, work)

/** Runs the work after all earlier work with any of these keys. */
export const inTurns = <T>(keys: readonly string[], work: () => Promise<T>): Promise<T> =>
  [...new Set(keys)]
    .sort() // two changes of the same records must not wait for each other
    .reduceRight<() => Promise<T>>((next, key) => () => inTurn(key, next), work)()

/** How to change one record. */
export interface RecordChange<T, R> {
  /** Identifies the record; all changes of it need the same key: "scene 5f1c…", "order of home 12". */
  key: string
  /** Reads the record from the cloud or the device. It must return a copy of its own, as `change` may modify it. */
  read: () => Promise<T>
  /**
   * Applies the user's wish to the fresh record and leaves the rest as others have set it; nothing if that needs no write. After
   * a lost answer it is called again, with the record as it is then.
   */
  change: (fresh: T) => T | undefined
  write: (next: T) => Promise<R>
  /** What two versions are compared by, if the record isn't plain data. */
  toPlain?: (record: T) => unknown
  /** How long after the press the change may still be written, in ms. */
  lifetime?: number
}
/** For changes that read the whole home first, which takes a while if it is large. */
export const homeLifetime = 3 * 60_000

/** `error` 0 is success, also when nothing needed to be written. */
export interface Changed<T, R> extends Result {
  /** Where it ended. `signedOut`: the user has left meanwhile, so the caller shows nothing. */
  failed?: 'read' | 'write' | 'signedOut'
  /** The record as it is now, for the store; after a failed write the one that was read last. */
  record?: T
  /** What `write` has answered. */
  reply?: R
}

const getError = (answer: unknown): number | undefined => (answer as Partial<Result> | undefined)?.error
type Answer<A> = { answer: A; error: 0 } | { answer?: A; error: number }

/** Sends a request and returns its failure, which some requests throw and others return. */
async function ask<A>(request: () => Promise<A>): Promise<Answer<A>> {
  try {
    const answer = await request()
    return { answer, error: getError(answer) ?? 0 }
  } catch (error) {
    return { error: getError(error) || ERROR_CODE_APP_MAP.ERROR_CODE_APP_NET_WORK_FAIL }
  }
}

/**
 * Reads the record, applies `change` and writes it, after all earlier changes with the same key. If the write gets no answer,
 * the record is read again: the change may have arrived. Never throws: a failure is returned, and the caller tells the user.
 */
export function changeRecord<T, R>({
  key,
  read,
  change,
  write,
  toPlain = (record) => record,
  lifetime = requestTimeout,
}: RecordChange<T, R>): Promise<Changed<T, R>> {
  /** Whether the record has the change: it is as it was written or, if the cloud has filled in fields, nothing is left to change. */
  const hasArrived = (now: T, written: T): boolean => {
    if (isSame(toPlain(now), toPlain(written))) return true
    const before = JSON.parse(JSON.stringify(toPlain(now))) as unknown // a copy, as `change` may modify the record
    const next = change(now)
    return next === undefined || isSame(toPlain(next), before)
  }
  const { userId } = currentUserStore
  const signedOut = { error: ERROR_CODE_APP_MAP.ERROR_CODE_APP_DEFAULT_CODE, failed: 'signedOut' } as const
  const fail = (failed: 'read' | 'write', error: number, record?: T): Changed<T, R> => {
    LogUtil.warn('changeRecord ', key, ' ', failed, ' ', error)
    return { error, failed, record }
  }
  const begun = Date.now()
  return inTurn(key, async () => {
    if (currentUserStore.userId !== userId) return signedOut
    const fresh = await ask(read)
    if (currentUserStore.userId !== userId) return signedOut
    if (fresh.error) return fail('read', fresh.error)
    // the phone has slept since the press: the user doesn't expect the change any more
    if (!isExpected(begun, lifetime)) return fail('read', ERROR_CODE_APP_MAP.ERROR_CODE_APP_TIMEOUT)
    const record = fresh.answer as T
    const next = change(record)
    if (next === undefined) return { error: 0, record }
    const written = await ask(() => write(next))
    const now = isUnanswered(written) ? await attempt(key, read, writeTimeout) : undefined
    if (currentUserStore.userId !== userId) return signedOut // the next user's stores mustn't get this record
    if (!written.error) return { error: 0, record: next, reply: written.answer }
    if (now !== undefined && hasArrived(now, next)) return { error: 0, record: now }
    return { ...fail('write', written.error, now ?? record), reply: written.answer }
  })
}
