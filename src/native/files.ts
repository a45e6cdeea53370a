import { base64 } from '@scure/base'
import { onNativeEvent } from './events'
import { Queues } from './Queues'
import { nativeModule } from './registry'

export interface FileInfo {
  name: string
  path: string
  size: number
  /** Milliseconds since 1970. */
  modifiedAt: number
  isFolder: boolean
}

/** The operations of the phone's file system. The app uses `files`, which runs them one after the other. */
export interface FileModule {
  /** Synchronous. */
  getDocumentPath(): string
  exists(path: string): Promise<boolean>
  makeFolder(path: string): Promise<void>
  readText(path: string): Promise<string>
  writeText(path: string, text: string): Promise<void>
  appendText(path: string, text: string): Promise<void>
  readBase64(path: string): Promise<string>
  writeBase64(path: string, data: string): Promise<void>
  list(folder: string): Promise<FileInfo[]>
  stat(path: string): Promise<FileInfo>
  move(from: string, to: string): Promise<void>
  copy(from: string, to: string): Promise<void>
  remove(path: string): Promise<void>
  /** Resolves when the file is complete; an answer other than 2xx, or a stop, rejects. */
  download(jobId: number, url: string, path: string): Promise<void>
  stopDownload(jobId: number): void
  readShipped(name: string): Promise<string>
}
const FileModule = nativeModule<FileModule>('FileModule')

export interface FileEvents {
  FileDownloadBegin: { jobId: number; contentLength: number }
  FileDownloadProgress: { jobId: number; contentLength: number; bytesWritten: number }
}

interface DownloadOptions {
  url: string
  /** Where the file goes. It appears there only when it is complete. */
  path: string
  /** The download fails when no data have come for this time, in ms. */
  stallTimeout?: number
  onBegin?(answer: FileEvents['FileDownloadBegin']): void
  onProgress?(answer: FileEvents['FileDownloadProgress']): void
}

let lastJobId = 0

const queue = new Queues()
/** Runs one operation at a time, so that writes never mix and no half-written file is read. */
const inTurn = <T>(work: () => Promise<T>): Promise<T> => queue.run('files', work)

/** A timer that calls `ring` unless `restart` is called in time. */
function createAlarm(ring: () => void, timeout?: number) {
  let timer: ReturnType<typeof setTimeout> | undefined
  const end = () => clearTimeout(timer)
  const restart = () => {
    end()
    if (timeout) timer = setTimeout(ring, timeout)
  }
  restart()
  return { restart, end }
}

/** Downloads a file under another name, and renames it once it is complete. */
async function runDownload(jobId: number, options: DownloadOptions): Promise<void> {
  const { url, path, stallTimeout, onBegin, onProgress } = options
  const part = `${path}.${jobId}.part`
  const silence = createAlarm(() => FileModule.stopDownload(jobId), stallTimeout)
  const own = (report?: (answer: never) => void) => (answer: { jobId: number }) =>
    void (answer.jobId === jobId && report?.(answer as never))
  const stops = [
    onNativeEvent('FileDownloadBegin', own(onBegin)),
    onNativeEvent('FileDownloadProgress', own(onProgress)),
    onNativeEvent('FileDownloadBegin', own(silence.restart)),
    onNativeEvent('FileDownloadProgress', own(silence.restart)),
    silence.end,
  ]
  try {
    await FileModule.download(jobId, url, part)
    await files.move(part, path)
  } catch (error) {
    await files.remove(part)
    throw error
  } finally {
    for (const stop of stops) stop()
  }
}

/** The phone's file system. Paths are absolute and begin with `files.documentPath`. */
export const files = {
  get documentPath(): string {
    return FileModule.getDocumentPath()
  },
  exists: (path: string) => inTurn(() => FileModule.exists(path)),
  /** Makes missing parents too; one that exists is left as it is. */
  makeFolder: (path: string) => inTurn(() => FileModule.makeFolder(path)),
  readText: (path: string) => inTurn(() => FileModule.readText(path)),
  /** Creates or replaces the file; its folder must exist. */
  writeText: (path: string, text: string) => inTurn(() => FileModule.writeText(path, text)),
  appendText: (path: string, text: string) => inTurn(() => FileModule.appendText(path, text)),
  readBytes: (path: string) => inTurn(() => FileModule.readBase64(path)).then((data) => base64.decode(data)),
  writeBytes: (path: string, bytes: Uint8Array) => inTurn(() => FileModule.writeBase64(path, base64.encode(bytes))),
  list: (folder: string) => inTurn(() => FileModule.list(folder)),
  stat: (path: string) => inTurn(() => FileModule.stat(path)),
  /** Renames; a file at `to` is replaced in one step. */
  move: (from: string, to: string) => inTurn(() => FileModule.move(from, to)),
  copy: (from: string, to: string) => inTurn(() => FileModule.copy(from, to)),
  /** Removes a file, or a folder with all in it. One that doesn't exist is no failure. */
  remove: (path: string) => inTurn(() => FileModule.remove(path)),
  /** `finished` rejects unless the whole file arrived. */
  download(options: DownloadOptions): { jobId: number; finished: Promise<void> } {
    const jobId = ++lastJobId
    return { jobId, finished: runDownload(jobId, options) }
  },
  stopDownload: (jobId: number) => FileModule.stopDownload(jobId),
  /** A text that is part of the app, such as "locale_en.json". */
  readShipped: (name: string) => FileModule.readShipped(name),
}
