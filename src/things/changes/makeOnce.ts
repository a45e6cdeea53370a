import { noAnswer } from '../../connectivity/devices/ThingHttp'
import { writeTimeout } from '../../core/config/connectivity'
import { ERROR_CODE_APP_MAP } from '../../core/errors/codes'
import { attempt } from '../../core/launch/attempt'
import type { Result } from '../../core/result'
import type { Entry } from './mergeEdits'

/** How to create a record, and how to find out whether it was created. */
interface Making<R extends Entry> {
  /** The records that exist already. */
  known: readonly Entry[]
  /** Asks for all of them again. */
  read(): Promise<readonly R[]>
  /** Whether a record looks like the one that was to be created. */
  isIt(record: R): boolean
  make(): Promise<R>
}

/**
 * For each wish that the cloud has carried out, or may have: the ids that existed before its first try. Only a record that isn't
 * among them can be the created one.
 */
const tried = new WeakMap<object, ReadonlySet<Entry['id']>>()
/** The end of the last try of each wish, for which the next one waits. */
const ends = new WeakMap<object, Promise<unknown>>()

const { ERROR_CODE_APP_TIMEOUT, ERROR_CODE_APP_NET_WORK_FAIL } = ERROR_CODE_APP_MAP
/** The error codes of requests that got no answer. */
const silence: readonly unknown[] = [undefined, noAnswer.error, ERROR_CODE_APP_TIMEOUT, ERROR_CODE_APP_NET_WORK_FAIL]

/** Whether a failed request may have been carried out: the cloud hasn't refused it, there was no answer. */
export const isUnanswered = (failure: unknown): boolean =>
  silence.includes((failure as { error?: number } | undefined)?.error)

/**
 * Sends a request that doesn't write a record, such as an invitation. If it gets no answer, `hasArrived` reads whether the cloud
 * has carried it out all the same: then it counts as done. It is never sent a second time.
 */
export async function sendOnce<D>(
  request: () => Promise<Result<D>>,
  hasArrived: () => Promise<boolean>,
): Promise<Result<D>> {
  const isDone = async (failure: unknown) =>
    isUnanswered(failure) && (await attempt('sendOnce', hasArrived, writeTimeout)) === true
  try {
    const reply = await request()
    return (await isDone(reply)) ? { error: 0 } : reply
  } catch (failure) {
    if (await isDone(failure)) return { error: 0 }
    throw failure
  }
}

/**
 * Creates a record that gets its id from the cloud. Each further try first looks for the record, so that pressing twice doesn't
 * create two: the user may not have waited, or the answer was lost. `wish` must be the same object for each try of a page.
 */
export function makeOnce<R extends Entry>(wish: object, making: Making<R>): Promise<R> {
  const made = Promise.resolve(ends.get(wish)).then(() => tryToMake(wish, making))
  ends.set(
    wish,
    made.catch(() => undefined),
  )
  return made
}
/** Creates the record, or finds the one that an earlier try has created. */
async function tryToMake<R extends Entry>(wish: object, { known, read, isIt, make }: Making<R>): Promise<R> {
  const before = tried.get(wish) ?? new Set(known.map(({ id }) => id))
  const findCreated = async () => (await read()).find((record) => !before.has(record.id) && isIt(record))
  const earlier = tried.has(wish) ? await findCreated() : undefined
  if (earlier) return earlier
  try {
    const made = await make()
    tried.set(wish, before)
    return made
  } catch (failure) {
    if (!isUnanswered(failure)) throw failure
    tried.set(wish, before)
    const found = await findCreated().catch(() => undefined)
    if (!found) throw failure
    return found
  }
}
