import dayjs from 'dayjs'
import { files } from '../../native/files'
import * as config from '../config/logging'
import { DataStorageUtils } from '../storage/DataStorageUtils'
import { Queues } from '../../native/Queues'
import { StorageKeys } from '../storage/StorageKeys'
import { DataMaskingManager } from './DataMaskingManager'
import { dropOldest, type LogEntry, report, waiting } from './sink'

interface LogNote {
  logFileNo: number
  /** Entries since the size of the file was last looked at. */
  logNumber: number
}

/** Known once the file of the last run has been found. */
let note: LogNote | undefined
const saveNote = () => DataStorageUtils.save(StorageKeys.LOG_SYSTEM_NOTE, note)

export const getFolder = (): string => `${files.documentPath}/log`
const getPath = ({ logFileNo }: LogNote) => `${getFolder()}/${config.logFilePrefix}${logFileNo}.log`

const queue = new Queues()
/** One after the other, so that no batch replaces another and no two checks start the same file. */
const inTurn = <T>(work: () => Promise<T>): Promise<T> => queue.run('log', work)

async function removeOldest(): Promise<void> {
  const entries = await files.list(getFolder())
  await files.remove(entries.reduce((oldest, entry) => (entry.modifiedAt < oldest.modifiedAt ? entry : oldest)).path)
}

async function startNextFile(): Promise<boolean> {
  if (!note || !(await files.exists(getPath(note)))) return false
  if ((await files.stat(getPath(note))).size <= config.largestFile) return false
  note = { logFileNo: note.logFileNo + 1, logNumber: 0 }
  await saveNote()
  if (note.logFileNo > config.keptFiles) await removeOldest()
  return true
}

async function count(note: LogNote, written: number): Promise<void> {
  note.logNumber += written
  if (note.logNumber > config.entriesBetweenChecks) {
    if (await startNextFile()) return
    note.logNumber = 0
  }
  await saveNote()
}

const toLine = ({ type, createDate, source }: LogEntry) =>
  `$$${type}$$${dayjs(createDate).format('YYYY-MM-DD HH:mm:ss')}--$${source}$\n`

const fail = (what: string) => (error: unknown) => report('error', 'LogUtil ', what, ' ', (error as Error)?.name)

/** After a failure only the timer tries again: each new entry would fail as well. */
let isBroken = false

async function write(): Promise<void> {
  if (!note || !DataMaskingManager.setuped || !waiting.length) return
  const batch = waiting.splice(0)
  for (const entry of batch) entry.source = DataMaskingManager.maskingString(entry.source)
  try {
    await files.makeFolder(getFolder())
    await files.appendText(getPath(note), batch.map(toLine).join(''))
    isBroken = false
  } catch (error) {
    isBroken = true
    waiting.unshift(...batch)
    dropOldest()
    return fail('cannot write')(error)
  }
  await count(note, batch.length).catch(fail('cannot count'))
}

let planned: Promise<void> | undefined

/** Writes what waits; resolves when it is in the file, or has failed to get there. */
export function flush(): Promise<void> {
  return (planned ??= inTurn(() => {
    planned = undefined
    return write()
  }))
}

export function flushWhenFull(): void {
  if (waiting.length >= config.batchSize && !isBroken) void flush()
}

/** Starts a new file when the current one is full; true when it did. */
export const checkSize = (): Promise<boolean> => inTurn(startNextFile)

/** Finds the file of the last run; what is flushed meanwhile waits for it. */
export const openLog = (): Promise<unknown> =>
  inTurn(async () => {
    const stored = await DataStorageUtils.get<Partial<LogNote>>(StorageKeys.LOG_SYSTEM_NOTE)
    note = { logFileNo: 1, logNumber: 0, ...stored }
    if (!stored) await saveNote()
    await startNextFile()
  }).catch(fail('cannot open'))
