import { noAnswer } from '../../connectivity/devices/ThingHttp'
import { ERROR_CODE_APP_MAP } from '../../core/errors/codes'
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

/** Creations that got no answer, with the records that existed before. */
const unanswered = new WeakMap<object, ReadonlySet<Entry['id']>>()

const { ERROR_CODE_APP_TIMEOUT, ERROR_CODE_APP_NET_WORK_FAIL } = ERROR_CODE_APP_MAP
/** The error codes of requests that got no answer. */
const silence: readonly unknown[] = [undefined, noAnswer.error, ERROR_CODE_APP_TIMEOUT, ERROR_CODE_APP_NET_WORK_FAIL]

/** Whether a failed request may have been carried out: the cloud hasn't refused it, there was no answer. */
export const isUnanswered = (failure: unknown): boolean =>
  silence.includes((failure as { error?: number } | undefined)?.error)

/** Creations under way: a second press joins the first. */
const underway = new WeakMap<object, Promise<Entry>>()

/**
 * Creates a record that gets its id from the cloud. If the answer is lost, it looks for the record before it sends the request
 * again, so that pressing twice doesn't create two. `wish` must be the same object for each try of a page.
 */
export function makeOnce<R extends Entry>(wish: object, making: Making<R>): Promise<R> {
  const earlier = underway.get(wish) as Promise<R> | undefined
  if (earlier) return earlier
  const made = tryToMake(wish, making).finally(() => underway.delete(wish))
  underway.set(wish, made)
  return made
}
/** Creates the record, or finds the one that an earlier try has created without an answer. */
async function tryToMake<R extends Entry>(wish: object, { known, read, isIt, make }: Making<R>): Promise<R> {
  const before = unanswered.get(wish) ?? new Set(known.map(({ id }) => id))
  const findCreated = async () => (await read()).find((record) => !before.has(record.id) && isIt(record))
  const earlier = unanswered.has(wish) ? await findCreated() : undefined
  if (earlier) {
    unanswered.delete(wish)
    return earlier
  }
  try {
    const made = await make()
    unanswered.delete(wish)
    return made
  } catch (failure) {
    if (!isUnanswered(failure)) throw failure
    unanswered.set(wish, before)
    const found = await findCreated().catch(() => undefined)
    if (!found) throw failure
    unanswered.delete(wish)
    return found
  }
}
