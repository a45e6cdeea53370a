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
 * Reads a record whose list the cloud leaves out when it is empty. An incomplete answer lacks the list, too: so a missing list is
 * asked for once more, and then counts as empty only if `mayBeEmpty`. Throws a failure.
 */
export async function readWithList<Data>(
  ask: () => Promise<Result<Data>>,
  findList: (data: Data) => unknown,
  mayBeEmpty: boolean,
): Promise<Data> {
  const read = async () => readWhole(await ask(), () => true)
  const hasList = (data: Data) => Array.isArray(findList(data))
  const first = await read()
  const data = hasList(first) ? first : await read()
  if (!hasList(data) && !mayBeEmpty) throw incompleteAnswer
  return data
}
