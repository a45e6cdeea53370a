import dayjs from 'dayjs'
import { files } from '../../native/files'
import * as config from '../config/logging'
import { DataStorageUtils } from '../storage/DataStorageUtils'
import { Queues } from '../../native/Queues'
import { StorageKeys } from '../storage/StorageKeys'
import { DataMaskingManager } from './DataMaskingManager'
import { dropOldest, type LogEntry, report, waiting } from './sink'

/** What is stored about the current log file. */
interface LogNote {
  /** Number of the file, which is a part of its name. */
  logFileNo: number
  /** Entries since the size of the file was last looked at. */
  logNumber: number
}

/** The current log file. Undefined until `openLog` has found it. */
let note: LogNote | undefined
const saveNote = () => DataStorageUtils.save(StorageKeys.LOG_SYSTEM_NOTE, note)

export const getLogFolder = (): string => `${files.documentPath}/log`
const getPath = ({ logFileNo }: LogNote) => `${getLogFolder()}/${config.logFilePrefix}${logFileNo}.log`

const queue = new Queues()
/** Runs work on the log files one after the other, so that two pieces of it can't disturb each other. */
const inTurn = <T>(work: () => Promise<T>): Promise<T> => queue.run('log', work)

async function removeOldestFile(): Promise<void> {
  const entries = await files.list(getLogFolder())
  await files.remove(entries.reduce((oldest, entry) => (entry.modifiedAt < oldest.modifiedAt ? entry : oldest)).path)
}

/** Starts a new file if the current one is full, and deletes the oldest. True if it did. */
async function startNextFile(): Promise<boolean> {
  if (!note || !(await files.exists(getPath(note)))) return false
  if ((await files.stat(getPath(note))).size <= config.maxFileSize) return false
  note = { logFileNo: note.logFileNo + 1, logNumber: 0 }
  await saveNote()
  if (note.logFileNo > config.keptFiles) await removeOldestFile()
  return true
}

/** Counts written entries, and checks the size of the file now and then. */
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

const logFailure = (what: string) => (error: unknown) => report('error', 'LogUtil ', what, ' ', (error as Error)?.name)

/** Whether the last write failed. Then only the timer tries again, not each new entry. */
let isBroken = false

/** Writes the waiting entries to the file. After a failure they wait on. */
async function write(): Promise<void> {
  if (!note || !DataMaskingManager.setuped || !waiting.length) return
  const batch = waiting.splice(0)
  for (const entry of batch) entry.source = DataMaskingManager.maskingString(entry.source)
  try {
    await files.makeFolder(getLogFolder())
    await files.appendText(getPath(note), batch.map(toLine).join(''))
    isBroken = false
  } catch (error) {
    isBroken = true
    waiting.unshift(...batch)
    dropOldest()
    return logFailure('cannot write')(error)
  }
  await count(note, batch.length).catch(logFailure('cannot count'))
}

/** The next write, if it hasn't begun yet. */
let planned: Promise<void> | undefined

/** Writes the waiting entries to the file; resolves also when that has failed. */
export function flush(): Promise<void> {
  return (planned ??= inTurn(() => {
    planned = undefined
    return write()
  }))
}

/** Writes the waiting entries if there are many. */
export function flushWhenFull(): void {
  if (waiting.length >= config.batchSize && !isBroken) void flush()
}

/** Starts a new file when the current one is full; true when it did. */
export const checkSize = (): Promise<boolean> => inTurn(startNextFile)

/** Finds the log file of the last run. Entries that are written meanwhile wait for it. */
export const openLog = (): Promise<unknown> =>
  inTurn(async () => {
    const stored = await DataStorageUtils.get<Partial<LogNote>>(StorageKeys.LOG_SYSTEM_NOTE)
    note = { logFileNo: 1, logNumber: 0, ...stored }
    if (!stored) await saveNote()
    await startNextFile()
  }).catch(logFailure('cannot open'))
