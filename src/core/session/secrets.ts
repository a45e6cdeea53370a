import { attempt } from '../launch/attempt'
import { keyValue } from '../storage/keyValue'
import { secureStorage } from '../storage/secureStorage'
import { report } from '../log/sink'

let last: Promise<unknown> = Promise.resolve()

/** One after the other, so that overlapping changes build on one another. */
function inOrder<T>(work: () => Promise<T>): Promise<T> {
  const next = last.then(work, work)
  last = next
  return next
}

/** An iPhone's keychain outlives the app: what an earlier installation left there is not ours. */
const markStart = 'has_'
const isOurs = async (name: string) => Boolean(await keyValue.getItem(markStart + name))

/** Fails with the storage: a change that took this for an absent record would wipe it. */
async function read<T>(name: string): Promise<T | null> {
  const text = (await isOurs(name)) && (await secureStorage.getItem(name))
  try {
    return text ? (JSON.parse(text) as T) : null
  } catch (error) {
    report('error', `secrets: ${name} is damaged: ${(error as Error).name}`)
    return null
  }
}

/** A keychain may be locked for a moment, above all while the phone starts. */
const secondTryAfter = 100
const pause = (time: number) => new Promise((done) => setTimeout(done, time))

async function write(name: string, value: unknown): Promise<void> {
  await secureStorage.setItem(name, JSON.stringify(value))
  if (!(await isOurs(name))) await keyValue.setItem(markStart + name, 'true')
}

/** Records that must not lie in plain storage, as JSON in the phone's protected one. */
export const secrets = {
  /** The stored record, or null; never fails. */
  get: <T>(name: string): Promise<T | null> =>
    inOrder(async () => {
      const again = () => pause(secondTryAfter).then(() => read<T>(name))
      return (await attempt(`secrets: reading ${name}`, () => read<T>(name).catch(again))) ?? null
    }),
  /** Replaces a record by a function of what is stored, with no other write in between. */
  change: <T>(name: string, next: (old: T | null) => T): Promise<void> =>
    inOrder(async () => write(name, next(await read<T>(name)))),
  /** Writes a record whole, whatever stood there; it is made when its turn comes. */
  replace: (name: string, make: () => unknown): Promise<void> => inOrder(() => write(name, make())),
  delete: (name: string): Promise<void> =>
    inOrder(async () => {
      await secureStorage.removeItem(name)
      await keyValue.removeItem(markStart + name)
    }),
  /** The records whose names begin so. */
  getNames: async (start: string): Promise<string[]> =>
    (await keyValue.getAllKeys())
      .filter((key) => key.startsWith(markStart + start))
      .map((key) => key.slice(markStart.length)),
  /** Every record of this installation. Comes before the plain storage is wiped, which knows their names. */
  clear: (): Promise<void> =>
    inOrder(async () => {
      const marks = (await keyValue.getAllKeys()).filter((key) => key.startsWith(markStart))
      await Promise.all(marks.map((mark) => secureStorage.removeItem(mark.slice(markStart.length))))
    }),
}
