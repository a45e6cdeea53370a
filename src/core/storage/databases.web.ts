// IndexedDB with promises.

/** Awaits a request to IndexedDB, and resolves to its result. */
export const request = <T>(of: IDBRequest<T>): Promise<T> =>
  new Promise((done, fail) => {
    of.onsuccess = () => done(of.result)
    of.onerror = () => fail(of.error)
  })

/** Opens a database with one table, and creates it if need be. */
export function openDatabase(name: string, table: string): Promise<IDBDatabase> {
  const opening = indexedDB.open(name, 1)
  opening.onupgradeneeded = () => opening.result.createObjectStore(table)
  return request(opening)
}
