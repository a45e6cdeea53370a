import { NativeModules } from 'react-native'
import { Queues } from '../../native/Queues'
import { report } from '../log/sink'
import { keyValue } from './keyValue'
import { withoutOthers } from './otherWriters'

const queues = new Queues()

/** Writes a value as JSON. An empty text if that is impossible. */
function toText(key: string, value: unknown): string {
  try {
    return JSON.stringify(value) ?? ''
  } catch {
    report('error', 'DataStorageUtils ', 'cannot be written as text ', key)
    return ''
  }
}

/** Logs that an entry can't be read, and returns null in its place. */
const failToRead = (key: string) => (error: unknown) => {
  report('error', 'DataStorageUtils ', 'cannot be read ', key, ' ', (error as Error).name)
  return null
}

/** Reads an entry, or null if there is none. Throws if the storage fails, as the entry may exist then. */
async function read(key: string): Promise<unknown> {
  const text = await keyValue.getItem(key)
  try {
    return text ? (JSON.parse(text) as unknown) : null
  } catch (error) {
    return failToRead(key)(error)
  }
}

/** Changes an entry by a function of its stored value. No other change comes in between, not even of another tab. */
const change = (key: string, next: (old: unknown) => unknown): Promise<void> =>
  queues.run(key, () =>
    withoutOthers(key, async () => {
      const old = await read(key)
      const before = toText(key, old)
      const text = toText(key, next(old))
      if (text !== before) await keyValue.setItem(key, text)
    }),
  )

/** Stores what the app keeps across restarts, as JSON text. Secrets go into `session/secrets`. */
export const DataStorageUtils = {
  /** The stored value, or null; never fails. Waits for writes that were asked for before. */
  async get<T = any>(key: string): Promise<T | null> {
    await queues.settle(key)
    return read(key).catch(failToRead(key)) as Promise<T | null>
  },
  /** Stores the value as it is now, even if it changes before the write. */
  save(key: string, value: unknown): Promise<void> {
    const text = toText(key, value)
    return queues.run(key, () => keyValue.setItem(key, text))
  },
  /** A text replaces the entry; anything else is merged into the stored object, one level deep. */
  update: (key: string, value: unknown): Promise<void> =>
    change(key, (old) => (typeof value === 'string' ? value : { ...(old as object | null), ...(value as object) })),
  /** Changes an entry by a function of what is stored, with no other change in between. */
  change: <T>(key: string, next: (old: T | null) => T): Promise<void> => change(key, (old) => next(old as T | null)),
  hasKeys: async (key: string): Promise<boolean> => (await keyValue.getAllKeys()).includes(key),
  delete: (key: string): Promise<void> => queues.run(key, () => keyValue.removeItem(key)),
  getAllKey: (): Promise<string[]> => keyValue.getAllKeys(),
  /** Deletes all entries but those of the `kept` keys. */
  async clear(kept: readonly string[] = []): Promise<void> {
    await queues.settle()
    try {
      await (NativeModules['AsyncLocalStorage'] as { clear(): Promise<unknown> } | undefined)?.clear()
    } catch {
      report('warn', 'DataStorageUtils ', 'clear old storage fail')
    }
    const keys = await keyValue.getAllKeys()
    await keyValue.removeMany(keys.filter((key) => !kept.includes(key)))
  },
}
