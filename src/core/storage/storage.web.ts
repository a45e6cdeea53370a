import { request, takeOpened } from './databases.web'

const table = 'entries'

async function open(): Promise<IDBDatabase> {
  const opening = indexedDB.open('orvane', 1)
  opening.onupgradeneeded = () => opening.result.createObjectStore(table)
  return request(opening)
}

let database: Promise<IDBDatabase> | undefined
/** Opened once, and anew after somebody has closed it: a browser whose data is deleted, or a failure. */
async function getTable(mode: IDBTransactionMode): Promise<IDBObjectStore> {
  const opening = (database ??= takeOpened('orvane').then((opened) => opened ?? open()))
  const forget = () => void (database === opening && (database = undefined))
  try {
    const opened = await opening
    opened.onclose = forget
    opened.onversionchange = () => {
      forget()
      opened.close()
    }
    return opened.transaction(table, mode).objectStore(table)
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

/** The same as a phone's, as far as this app asks for it. */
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
