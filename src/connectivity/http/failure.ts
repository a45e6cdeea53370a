import { ERROR_CODE_APP_MAP } from '../../core/errors/codes'
import { nameFailure } from '../../core/errors/nameFailure'
import { attempt } from '../../core/launch/attempt'
import type { Result } from '../../core/result'

export { nameFailure }

/** The answer, or undefined if the cloud can't be reached. */
export const orNothing = <T>(name: string, reply: Promise<T>): Promise<T | undefined> => attempt(name, () => reply)

export const incompleteAnswer = { error: ERROR_CODE_APP_MAP.ERROR_CODE_APP_NET_WORK_FAIL, msg: 'half an answer' }

/** The data of an answer. Throws if it is a failure or incomplete, so that a missing list isn't taken for an empty one. */
export function readWhole<Data>(reply: Result<Data>, isWhole: (data: Data) => unknown): Data {
  if (reply.error !== 0) throw reply
  const { data } = reply
  if (!data || !isWhole(data)) throw incompleteAnswer
  return data
}

/**
 * Asks the cloud for a list. The cloud leaves out an empty one, but an incomplete answer lacks the list, too: so a missing list
 * is asked for once more before it counts as empty.
 */
export async function askForList<Data>(
  ask: () => Promise<Result<Data>>,
  findList: (data: Data) => unknown,
): Promise<Result<Data>> {
  const reply = await ask()
  const lacksList = reply.error === 0 && !(reply.data && Array.isArray(findList(reply.data)))
  return lacksList ? ask() : reply
}
