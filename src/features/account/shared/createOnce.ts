import { attempt } from '../../../core/launch/attempt'
import type { Result } from '../../../core/result'

/** The cloud's code for an address or number that has an account: perhaps this one, created by an earlier try. */
const taken = 409

/** The result of a request that was done although its answer was lost. */
export const done: Result = { error: 0 }

/**
 * Makes a function that sends a request which must be done only once, such as creating an account. After a lost answer, and
 * when the next try is refused, `find` looks whether the request was done after all.
 */
export function createOnce() {
  let hadNoAnswer = false
  return async <T extends Result>(request: () => Promise<T>, find: () => Promise<T | undefined>): Promise<T> => {
    const look = () => attempt('once', find)
    try {
      const reply = await request()
      const isDoubtful = reply.error !== 0 && (hadNoAnswer || reply.error === taken)
      return (isDoubtful && (await look())) || reply
    } catch (failure) {
      hadNoAnswer = true
      const found = await look()
      if (found) return found
      throw failure
    }
  }
}
export type Once = ReturnType<typeof createOnce>
