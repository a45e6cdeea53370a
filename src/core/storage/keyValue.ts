import { startNames } from './startNames'
import { storage } from './storage'

/**
 * A start asks for some eighty entries, many of them one after the other. Those of last time are read in one go before
 * anybody asks. Each is told once: who asks again, or builds on what is stored, gets the newest.
 */
let early: Promise<Record<string, string | null>> | undefined
/** The same once they are there. */
let stored: Record<string, string | null> = {}
let names = ''
const asked = new Set<string>()
const written = new Set<string>()
/** Ends of names, as the entries of a secret begin differently and end with its name. */
let outdated: string[] = []
const isOutdated = (key: string): boolean => outdated.some((name) => key.endsWith(name))
const outdate = (...ends: string[]): void => {
  if (early) outdated.push(...ends)
}
/** Without a value it is removed. A start writes much that is there already. */
async function write(key: string, value: string | null): Promise<void> {
  if (early) written.add(key)
  if (stored[key] === value && !isOutdated(key)) return
  outdate(key)
  await (value === null ? storage.removeItem(key) : storage.setItem(key, value))
}

function forgetAll(): void {
  early = undefined
  stored = {}
  outdated = []
}

/** Without them the next start is a little slower. */
const saveNames = (next: string): void => void startNames.save(next).catch(() => undefined)

async function readNames(): Promise<Record<string, string | null>> {
  names = await startNames.read()
  const values = names ? await storage.getMany(names.split('\n')) : {}
  if (early) stored = values
  return values
}

/** The phone's persistent map from texts to texts; IndexedDB in the browser. */
export const keyValue = {
  /** Comes before anything else that a start does. */
  beginStart(): void {
    asked.clear()
    written.clear()
    early = readNames()
    early.catch(() => undefined) // each is read by itself then
  },
  /** From now on everybody gets what is stored, and the next start knows what this one has asked for and written. */
  endStart(): void {
    if (!early) return
    forgetAll()
    const next = [...new Set([...asked, ...written])].toSorted().join('\n')
    if (next !== names) saveNames(next)
  },
  /** Who changes what is stored begins with the newest, whoever has written it. */
  forgetEarly: (name: string): void => outdate(name),
  async getItem(key: string): Promise<string | null> {
    if (!early || asked.has(key) || isOutdated(key)) return storage.getItem(key)
    asked.add(key)
    const values = await early.catch(() => undefined)
    return values && key in values ? values[key]! : storage.getItem(key)
  },
  setItem: (key: string, value: string): Promise<void> => write(key, value),
  removeItem: (key: string): Promise<void> => write(key, null),
  removeMany(keys: string[]): Promise<void> {
    outdate(...keys)
    saveNames('') // some of them contain the account
    return storage.removeMany(keys)
  },
  clear(): Promise<void> {
    forgetAll()
    return storage.clear()
  },
  getAllKeys: (): Promise<string[]> => storage.getAllKeys(),
}
