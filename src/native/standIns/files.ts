/*
 * Keeps a small file system in two IndexedDB stores: a record for each file or folder under its
 * path, and the bytes of files under the same path. Operations that touch them run inside
 * `transact`, which opens the database on first use and hands both stores to the helpers, so that
 * the steps of a move, for example, share one transaction. Within it the helpers await only
 * database requests, because IndexedDB commits a transaction that has none left. A download
 * therefore fetches everything before its transaction begins.
 */
import { base64 } from '@scure/base'
import type { FileInfo, FileModule } from '../files'
import { emitNative } from './emit'

const root = '/documents'
const utf8 = new TextEncoder()
const text = new TextDecoder()
/**
 * The running downloads by job number, so that `stopDownload` can abort them.
 */
const downloads = new Map<number, AbortController>()

type Stores = { info: IDBObjectStore; bytes: IDBObjectStore }

/** Resolves with the result of a database request. */
const awaitResult = <T>(request: IDBRequest<T>) =>
  new Promise<T>((done, fail) => {
    request.onsuccess = () => done(request.result)
    request.onerror = () => fail(request.error)
  })

function openDatabase(): Promise<IDBDatabase> {
  const opening = indexedDB.open('orvane-files', 1)
  // Runs only where the browser has no database of this version yet, so another store would need a
  // higher version number.
  opening.onupgradeneeded = () => {
    opening.result.createObjectStore('info', { keyPath: 'path' })
    opening.result.createObjectStore('bytes')
  }
  return awaitResult(opening)
}
/**
 * Holds the promise rather than the database, so that calls made during the opening share it.
 */
let database: Promise<IDBDatabase> | undefined

/** Does work in one transaction: all of it is stored, or nothing. */
async function transact<T>(mode: IDBTransactionMode, work: (stores: Stores) => Promise<T>): Promise<T> {
  const transaction = (await (database ??= openDatabase())).transaction(['info', 'bytes'], mode)
  // Set up before the work starts, since the transaction may complete as soon as the last request
  // of the work is done.
  const complete = new Promise<void>((done, fail) => {
    transaction.oncomplete = () => done()
    transaction.onabort = () => fail(transaction.error)
  })
  try {
    const result = await work({ info: transaction.objectStore('info'), bytes: transaction.objectStore('bytes') })
    // A request that succeeded isn't stored yet; only the completed transaction is.
    await complete
    return result
  } catch (error) {
    // The abort below rejects `complete`, which is no longer awaited here. Without this handler
    // the browser would report an unhandled rejection.
    complete.catch(() => undefined)
    try {
      transaction.abort()
    } catch {
      // it has failed by itself
    }
    throw error
  }
}

/**
 * Gives `/documents/a` for `/documents/a/b.txt`.
 */
const parentOf = (path: string) => path.slice(0, path.lastIndexOf('/'))
/** The keys of all files and folders inside a folder. */
const keysBelow = (folder: string) => IDBKeyRange.bound(`${folder}/`, `${folder}/\uffff`)

/** The record of a file or folder. Fails if it doesn't exist. */
async function findEntry({ info }: Stores, path: string): Promise<FileInfo> {
  const found = await awaitResult<FileInfo | undefined>(info.get(path))
  if (!found) throw new Error(`No such file: ${path}`)
  return found
}

/**
 * The record decides whether the path exists. A folder has a record but no bytes, so it reads as
 * empty.
 */
async function readFile(stores: Stores, path: string): Promise<Uint8Array<ArrayBuffer>> {
  await findEntry(stores, path)
  return (await awaitResult<Uint8Array<ArrayBuffer> | undefined>(stores.bytes.get(path))) ?? new Uint8Array()
}

/** Writes a file or, without bytes, a folder. */
async function writeEntry(stores: Stores, path: string, bytes?: Uint8Array): Promise<void> {
  const folder = parentOf(path)
  // The root has no record of its own, so it is exempt from the check that the parent exists.
  if (folder !== root && path !== root) await findEntry(stores, folder)
  const name = path.slice(folder.length + 1)
  // Not awaited: a failed put aborts the transaction, which makes `transact` reject. An empty file
  // still passes an array, so it isn't taken for a folder.
  stores.info.put({ name, path, size: bytes?.length ?? 0, modifiedAt: Date.now(), isFolder: !bytes } satisfies FileInfo)
  if (bytes) stores.bytes.put(bytes, path)
}

/** Deletes a file, or a folder with its content. */
async function deleteEntry(stores: Stores, path: string): Promise<void> {
  for (const store of [stores.info, stores.bytes]) {
    store.delete(path)
    // The range starts after the slash, so deleting `/documents/a` spares `/documents/ab`.
    // Deleting a key that doesn't exist succeeds.
    await awaitResult(store.delete(keysBelow(path)))
  }
}

async function copyEntry(stores: Stores, from: string, to: string): Promise<void> {
  const { isFolder } = await findEntry(stores, from)
  // Listed before anything is written, so the copies themselves can't join the list.
  const inside = isFolder ? await awaitResult<FileInfo[]>(stores.info.getAll(keysBelow(from))) : []
  await writeEntry(stores, to, isFolder ? undefined : await readFile(stores, from))
  // Records come in key order, which puts a folder before its content, so `writeEntry` finds each
  // parent. Copying `/documents/a` to `/documents/b` turns `/documents/a/x` into `/documents/b/x`.
  for (const entry of inside)
    await writeEntry(
      stores,
      to + entry.path.slice(from.length),
      entry.isFolder ? undefined : await readFile(stores, entry.path),
    )
}

async function makeFolder(stores: Stores, path: string): Promise<void> {
  if (path === root || (await awaitResult(stores.info.get(path)))) return
  // Missing parents are made first, from the top down, as `writeEntry` refuses a path whose folder
  // doesn't exist.
  await makeFolder(stores, parentOf(path))
  await writeEntry(stores, path)
}

/** The answer's bytes, reported as they come. */
async function fetchBytes(jobId: number, url: string, signal: AbortSignal): Promise<Uint8Array> {
  const response = await fetch(url, { signal })
  if (!response.ok) throw new Error(`The download answered ${response.status}`)
  // 0 stands for an unknown length, when the header is missing or isn't a number.
  const contentLength = Number(response.headers.get('content-length')) || 0
  emitNative('FileDownloadBegin', { jobId, contentLength })
  const parts: Uint8Array<ArrayBuffer>[] = []
  let bytesWritten = 0
  for (const reader = response.body!.getReader(); ;) {
    const { done, value } = await reader.read()
    if (done) return new Uint8Array(await new Blob(parts).arrayBuffer())
    parts.push(value)
    bytesWritten += value.length
    emitNative('FileDownloadProgress', { jobId, contentLength, bytesWritten })
  }
}

/** The phone's files, kept in IndexedDB. */
export const fileStandIn: FileModule = {
  getDocumentPath: () => root,
  exists: (path) =>
    transact('readonly', async ({ info }) => path === root || Boolean(await awaitResult(info.getKey(path)))),
  makeFolder: (path) => transact('readwrite', (stores) => makeFolder(stores, path)),
  readText: (path) => transact('readonly', async (stores) => text.decode(await readFile(stores, path))),
  writeText: (path, value) => transact('readwrite', (stores) => writeEntry(stores, path, utf8.encode(value))),
  appendText: (path, value) =>
    transact('readwrite', async (stores) => {
      // A missing file counts as empty, so appending creates it. With 3 old bytes and 2 new ones,
      // the new ones go to offset 3 of 5.
      const old = await awaitResult<Uint8Array | undefined>(stores.bytes.get(path))
      const more = utf8.encode(value)
      const all = new Uint8Array((old?.length ?? 0) + more.length)
      if (old) all.set(old)
      all.set(more, old?.length ?? 0)
      await writeEntry(stores, path, all)
    }),
  readBase64: (path) => transact('readonly', async (stores) => base64.encode(await readFile(stores, path))),
  writeBase64: (path, data) => transact('readwrite', (stores) => writeEntry(stores, path, base64.decode(data))),
  list: (folder) =>
    transact('readonly', async (stores) => {
      if (folder !== root) await findEntry(stores, folder)
      const inside = await awaitResult<FileInfo[]>(stores.info.getAll(keysBelow(folder)))
      // The key range also covers deeper levels; only direct children are listed.
      return inside.filter((entry) => parentOf(entry.path) === folder)
    }),
  stat: (path) => transact('readonly', (stores) => findEntry(stores, path)),
  move: (from, to) =>
    transact('readwrite', async (stores) => {
      // For equal paths, the deletion below would destroy the source.
      if (from === to) return void (await findEntry(stores, from))
      // Clears the target so that old content of a folder doesn't mix with the moved one. If the
      // source doesn't exist, the copy fails and the abort brings the target back.
      await deleteEntry(stores, to)
      await copyEntry(stores, from, to)
      await deleteEntry(stores, from)
    }),
  copy: (from, to) => transact('readwrite', (stores) => copyEntry(stores, from, to)),
  remove: (path) => transact('readwrite', (stores) => deleteEntry(stores, path)),
  async download(jobId, url, path) {
    const stop = new AbortController()
    downloads.set(jobId, stop)
    try {
      const bytes = await fetchBytes(jobId, url, stop.signal)
      // Reached only with the whole answer, so a fetch that fails or is stopped leaves an earlier
      // file at this path untouched.
      await transact('readwrite', (stores) => writeEntry(stores, path, bytes))
    } finally {
      downloads.delete(jobId)
    }
  },
  stopDownload: (jobId) => downloads.get(jobId)?.abort(),
  async readShipped(name) {
    const response = await fetch(`/translation/${name}`)
    if (!response.ok) throw new Error(`No such shipped file: ${name}`)
    return response.text()
  },
}

/** An address under which the browser can show a file of the phone. */
export async function getFileUrl(uri: string): Promise<string> {
  const path = uri.replace('file://', '')
  // Addresses outside the document folder are returned as they came.
  if (!path.startsWith(`${root}/`)) return uri
  return URL.createObjectURL(new Blob([await transact('readonly', (stores) => readFile(stores, path))]))
}
