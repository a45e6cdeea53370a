export const request = <T>(of: IDBRequest<T>): Promise<T> =>
  new Promise((done, fail) => {
    of.onsuccess = () => done(of.result)
    of.onerror = () => fail(of.error)
  })

declare global {
  /** The page has begun to open these before the first script was there; nothing where that has failed. */
  var databases: Record<string, Promise<IDBDatabase | undefined>> | undefined
}

/** A connection for the caller alone: the page's, as long as nobody has it, or a new one. */
export async function openDatabase(name: string, table: string): Promise<IDBDatabase> {
  const early = globalThis.databases?.[name]
  delete globalThis.databases?.[name]
  const opened = await early
  if (opened) return opened
  const opening = indexedDB.open(name, 1)
  opening.onupgradeneeded = () => opening.result.createObjectStore(table)
  return request(opening)
}
