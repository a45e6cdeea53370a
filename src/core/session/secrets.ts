import { LogUtil } from '../log/LogUtil'
import { DataStorageUtils } from '../storage/DataStorageUtils'
import { secureStorage } from '../storage/secureStorage'

let last: Promise<unknown> = Promise.resolve()

/** One after the other, so that overlapping changes build on one another. */
function inOrder<T>(work: () => Promise<T>): Promise<T> {
  const next = last.then(work, work)
  last = next
  return next
}

/** An iPhone's keychain outlives the app: what an earlier installation left there is not ours. */
const getMark = (name: string) => `has_${name}`

async function read<T>(name: string): Promise<T | null> {
  try {
    const text = (await DataStorageUtils.get(getMark(name))) && (await secureStorage.getItem(name))
    return text ? (JSON.parse(text) as T) : null
  } catch (error) {
    LogUtil.error(`secrets: ${name} cannot be read: ${(error as Error).name}`)
    return null
  }
}

/** Records that must not lie in plain storage, as JSON in the phone's protected one. */
export const secrets = {
  /** The stored record, or null; never fails. */
  get: <T>(name: string): Promise<T | null> => inOrder(() => read<T>(name)),
  /** Replaces a record by a function of what is stored, with no other write in between. */
  change: <T>(name: string, next: (old: T | null) => T): Promise<void> =>
    inOrder(async () => {
      await secureStorage.setItem(name, JSON.stringify(next(await read<T>(name))))
      await DataStorageUtils.save(getMark(name), true)
    }),
  delete: (name: string): Promise<void> => inOrder(() => secureStorage.removeItem(name)),
}
