import { report } from '../log/sink'
import { keyValue } from '../storage/keyValue'
import { withoutOthers } from '../storage/otherWriters'
import { Queues } from '../../native/Queues'
import { secureStorage } from '../storage/secureStorage'

const queues = new Queues()

/** Prefix of marks in plain storage. A record without one is of an older installation: an iPhone's keychain keeps it. */
const markStart = 'has_'
/** Whether a record was written by this installation of the app. */
const isOurs = async (name: string) => Boolean(await keyValue.getItem(markStart + name))

/** Reads a record, or null if there is none. Throws if the storage fails, as the record may exist then. */
async function read<T>(name: string): Promise<T | null> {
  const text = (await isOurs(name)) && (await secureStorage.getItem(name))
  try {
    return text ? (JSON.parse(text) as T) : null
  } catch (error) {
    report('error', `secrets: ${name} is damaged: ${(error as Error).name}`)
    return null
  }
}

/** Pause before the next try to read: a keychain may be locked for a moment, above all while the phone starts. */
const nextTryAfter = 100
/** 20 tries, 100 ms apart, for values whose absence would look like a sign-out. */
export const manyTries = 20

/** Reads a record with several tries. */
async function tryToRead<T>(name: string, tries: number): Promise<T | null> {
  for (let left = tries - 1; ; left--)
    try {
      return await read<T>(name)
    } catch (error) {
      if (left <= 0) throw error
      await new Promise((done) => setTimeout(done, nextTryAfter))
    }
}

async function write(name: string, value: unknown): Promise<void> {
  await secureStorage.setItem(name, JSON.stringify(value))
  if (!(await isOurs(name))) await keyValue.setItem(markStart + name, 'true')
}

/** Reads and writes secret records, as JSON in the phone's protected storage. */
export const secrets = {
  /** The stored record, or null when there is none. Fails when that can't be known now. */
  read: <T>(name: string, tries = 2): Promise<T | null> => queues.run(name, () => tryToRead<T>(name, tries)),
  /** Like `read`, but gives null when the record can't be read, and never fails. */
  get: <T>(name: string): Promise<T | null> =>
    secrets.read<T>(name).catch((error: Error) => {
      report('warn', `secrets: ${name} can’t be read: ${error?.name}`)
      return null
    }),
  /** Replaces a record by a function of what is stored, with no other change in between, not even of another tab. */
  change: <T>(name: string, next: (old: T | null) => T | null): Promise<void> =>
    queues.run(name, () =>
      withoutOthers(`secure:${name}`, async () => {
        const old = await tryToRead<T>(name, manyTries)
        const before = JSON.stringify(old)
        const changed = next(old)
        if (JSON.stringify(changed) !== before) await write(name, changed)
      }),
    ),
  /** Replaces a record without reading it. `make` runs when earlier writes have ended. */
  replace: (name: string, make: () => unknown): Promise<void> => queues.run(name, () => write(name, make())),
  delete: (name: string): Promise<void> =>
    queues.run(name, async () => {
      await secureStorage.removeItem(name)
      await keyValue.removeItem(markStart + name)
    }),
  /** Names of the stored records that begin with `start`. */
  getNames: async (start: string): Promise<string[]> =>
    (await keyValue.getAllKeys())
      .filter((key) => key.startsWith(markStart + start))
      .map((key) => key.slice(markStart.length)),
  /** Deletes every record. Call it before the plain storage is wiped, as that has their names. */
  async clear(): Promise<void> {
    await queues.settle()
    const names = await secrets.getNames('')
    await Promise.all(names.map((name) => queues.run(name, () => secureStorage.removeItem(name))))
  },
}
