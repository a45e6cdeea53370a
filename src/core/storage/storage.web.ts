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
async function getTable(mode: IDBTransactionMode): Promise<IDBObjectStore> {
  try {
    return (await (database ??= connect())).transaction(table, mode).objectStore(table)
  } catch (error) {
    forget()
    throw error
  }
}

/** Fails with the storage. Completes once all of it is written, or none. */
async function change(work: (entries: IDBObjectStore) => void): Promise<void> {
  const entries = await getTable('readwrite')
  const { transaction } = entries
  const written = new Promise<void>((done, fail) => {
    transaction.oncomplete = () => done()
    transaction.onabort = () => fail(transaction.error)
  })
  work(entries)
  await written
}

/** What `storage.ts` is on a phone, as far as this app asks for it. */
export const storage = {
  async getItem(key: string): Promise<string | null> {
    const entries = await getTable('readonly')
    return (await request<string | undefined>(entries.get(key))) ?? null
  },
  async getMany(keys: string[]): Promise<Record<string, string | null>> {
    const entries = await getTable('readonly')
    const read = async (key: string) => [key, (await request<string | undefined>(entries.get(key))) ?? null] as const
    return Object.fromEntries(await Promise.all(keys.map(read)))
  },
  setItem: (key: string, value: string): Promise<void> => change((entries) => entries.put(value, key)),
  removeItem: (key: string): Promise<void> => change((entries) => entries.delete(key)),
  removeMany: (keys: string[]): Promise<void> => change((entries) => keys.forEach((key) => entries.delete(key))),
  clear: (): Promise<void> => change((entries) => entries.clear()),
  async getAllKeys(): Promise<string[]> {
    return (await request((await getTable('readonly')).getAllKeys())) as string[]
  },
}
