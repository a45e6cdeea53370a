import { openDatabase, request } from './databases.web'

const table = 'entries'

let database: Promise<IDBDatabase> | undefined
const forgetDatabase = (): void => void (database = undefined)

async function connect(): Promise<IDBDatabase> {
  const opened = await openDatabase('orvane', table)
  opened.onclose = forgetDatabase
  opened.onversionchange = () => {
    forgetDatabase()
    opened.close()
  }
  return opened
}

/** Does work with the open database. It is opened again after a failure, or when the browser has deleted its data. */
async function withDatabase<T>(work: (opened: IDBDatabase) => T): Promise<T> {
  try {
    return work(await (database ??= connect()))
  } catch (error) {
    forgetDatabase()
    throw error
  }
}

/** The entries in the transaction that the present reads share. */
let reading: IDBObjectStore | undefined
/** Reads from the database. Reads that begin together share one transaction, which is quicker. */
async function read<T>(find: (entries: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  const asked = await withDatabase((opened) => {
    try {
      if (reading) return find(reading)
    } catch {
      // that transaction has ended
    }
    reading = opened.transaction(table).objectStore(table)
    return find(reading)
  })
  return request(asked)
}

/** Changes entries in one transaction: all of it is written, or nothing. */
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

/** All entries, read at once when the app starts, as one read is quicker than the eighty that a start needs. */
let early: Promise<Map<string, string>> | undefined
/** Keys whose value in `early` may be old. Each is read from there only once, as another tab may write at any time. */
const outdated = new Set<string>()

async function readAll(): Promise<Map<string, string>> {
  const [keys, values] = await Promise.all([read((all) => all.getAllKeys()), read<string[]>((all) => all.getAll())])
  return new Map(keys.map((key, at) => [String(key), values[at]!]))
}
/** Begins to read all entries. The first thing that a start does. */
export function readAhead(): void {
  outdated.clear()
  early = readAll()
  early.catch(() => (early = undefined))
}
/** Ends the use of the entries that were read ahead: from now on each is read when it is needed. */
export const endReadAhead = (): void => void (early = undefined)
/** Makes the next read of this entry go to the database, as another tab may have changed it. */
export const readAnew = (key: string): void => void outdated.add(key)

/** The browser's version of the storage in `keyValue.ts`. */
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
