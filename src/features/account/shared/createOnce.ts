import { attempt } from '../../../core/launch/attempt'
import type { Result } from '../../../core/result'

/** The name belongs to an account already; perhaps to this one, by an earlier press. */
const taken = 409

/** What stands for the answer that never came. */
export const done: Result = { error: 0 }

/**
 * For requests that are to be done once. Without an answer nobody knows whether one was: then, and when the next press is
 * refused, `find` looks for what it would have left behind, and answers for it.
 */
export function createOnce() {
  let isOpen = false
  return async <T extends Result>(request: () => Promise<T>, find: () => Promise<T | undefined>): Promise<T> => {
    const look = () => attempt('once', find)
    try {
      const reply = await request()
      const isDoubtful = reply.error !== 0 && (isOpen || reply.error === taken)
      return (isDoubtful && (await look())) || reply
    } catch (failure) {
      isOpen = true
      const found = await look()
      if (found) return found
      throw failure
    }
  }
}
export type Once = ReturnType<typeof createOnce>
