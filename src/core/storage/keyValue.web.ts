import { openDatabase, request } from './databases.web'

const table = 'entries'

let database: Promise<IDBDatabase> | undefined
const forget = (): void => void (database = undefined)

async function connect(): Promise<IDBDatabase> {
  const opened = await openDatabase('orvane', table)
  opened.onclose = forget
  opened.onversionchange = () => {
    forget()
    opened.close()
  }
  return opened
}

/** Opened once, and anew after a failure, or when the browser has deleted its data. */
async function withDatabase<T>(work: (opened: IDBDatabase) => T): Promise<T> {
  try {
    return work(await (database ??= connect()))
  } catch (error) {
    forget()
    throw error
  }
}

let reading: IDBObjectStore | undefined
/** Reads that begin together share one transaction: opening it costs more than reading. */
async function read<T>(find: (entries: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  const asked = await withDatabase((opened) => {
    try {
      if (reading) return find(reading)
    } catch {
      // its moment is over
    }
    reading = opened.transaction(table).objectStore(table)
    return find(reading)
  })
  return request(asked)
}

/** Fails with the storage. Completes once all of it is written, or none. */
async function change(work: (entries: IDBObjectStore) => void): Promise<void> {
  const transaction = await withDatabase((opened) => {
    reading = undefined // what is asked for from now on waits for the change
    return opened.transaction(table, 'readwrite')
  })
  const written = new Promise<void>((done, fail) => {
    transaction.oncomplete = () => done()
    transaction.onabort = () => fail(transaction.error)
  })
  work(transaction.objectStore(table))
  await written
}

/** All entries, read at once when the app starts: it needs some eighty of them then, many one after the other. */
let early: Promise<Map<string, string>> | undefined
/** Entries that `early` no longer answers for: each is taken from there once, as another tab may write at any time. */
const outdated = new Set<string>()

async function readAll(): Promise<Map<string, string>> {
  const [keys, values] = await Promise.all([read((all) => all.getAllKeys()), read<string[]>((all) => all.getAll())])
  return new Map(keys.map((key, at) => [String(key), values[at]!]))
}
/** Comes before anything else that a start does. */
export function readAhead(): void {
  outdated.clear()
  early = readAll()
  early.catch(() => (early = undefined))
}
/** From now on each entry is read when it is asked for. */
export const endReadAhead = (): void => void (early = undefined)
/** Another tab may have written this entry since the start. */
export const readAnew = (key: string): void => void outdated.add(key)

/** What `keyValue.ts` is on a phone, as far as this app asks for it. */
export const keyValue = {
  async getItem(key: string): Promise<string | null> {
    const all = await early?.catch(() => undefined)
    if (all && !outdated.has(key)) {
      outdated.add(key)
      return all.get(key) ?? null
    }
    return (await read<string | undefined>((entries) => entries.get(key))) ?? null
  },
  setItem(key: string, value: string): Promise<void> {
    outdated.add(key)
    return change((entries) => entries.put(value, key))
  },
  removeItem: (key: string): Promise<void> => keyValue.removeMany([key]),
  removeMany(keys: string[]): Promise<void> {
    for (const key of keys) outdated.add(key)
    return change((entries) => keys.forEach((key) => entries.delete(key)))
  },
  clear(): Promise<void> {
    endReadAhead()
    return change((entries) => entries.clear())
  },
  getAllKeys: async (): Promise<string[]> => (await read((all) => all.getAllKeys())) as string[],
}
