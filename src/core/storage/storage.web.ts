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
/** Who reads in the same moment shares one transaction: beginning it costs more than reading. */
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

/** What `storage.ts` is on a phone, as far as this app asks for it. */
export const storage = {
  getItem: async (key: string): Promise<string | null> =>
    (await read<string | undefined>((all) => all.get(key))) ?? null,
  getMany: async (keys: string[]): Promise<Record<string, string | null>> =>
    Object.fromEntries(await Promise.all(keys.map(async (key) => [key, await storage.getItem(key)]))),
  setItem: (key: string, value: string): Promise<void> => change((entries) => entries.put(value, key)),
  removeItem: (key: string): Promise<void> => change((entries) => entries.delete(key)),
  removeMany: (keys: string[]): Promise<void> => change((entries) => keys.forEach((key) => entries.delete(key))),
  clear: (): Promise<void> => change((entries) => entries.clear()),
  getAllKeys: async (): Promise<string[]> => (await read((all) => all.getAllKeys())) as string[],
}
