export const request = <T>(of: IDBRequest<T>): Promise<T> =>
  new Promise((done, fail) => {
    of.onsuccess = () => done(of.result)
    of.onerror = () => fail(of.error)
  })

declare global {
  /** The page has begun to open these before the first script was there; nothing where that has failed. */
  var databases: Record<string, Promise<IDBDatabase | undefined>> | undefined
}

/** For one who closes it again. Nothing where there is no such database yet, or somebody else has it. */
export async function takeOpened(name: string): Promise<IDBDatabase | undefined> {
  const opened = globalThis.databases?.[name]
  delete globalThis.databases?.[name]
  return opened
}
