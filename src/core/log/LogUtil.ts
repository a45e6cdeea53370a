import { onNativeEvent } from '../../native/events'
import { files } from '../../native/files'
import { AndroidReactModule } from '../../native/general'
import { CompressModule } from '../../native/logging'
import { phone } from '../../native/phone'
import { archiveName, flushInterval } from '../config/logging'
import { openConsole } from './console'
import { DataMaskingManager } from './DataMaskingManager'
import { checkSize, flush, flushWhenFull, getLogFolder, openLog } from './logFiles'
import { jsonResetStr, type LogEntry, report, onNewEntry, waiting } from './sink'

/** Makes the function that logs entries of one type. */
const write =
  (type: LogEntry['type']) =>
  (first: unknown, ...values: unknown[]): void =>
    report(type, first, ...values)

/** The app's one logger. It writes to files that a user can send with a report. */
export const LogUtil = {
  log: write('info'),
  info: write('info'),
  warn: write('warn'),
  error: write('error'),
  /** Joins the values of a log entry into one text. */
  jsonResetStr,

  /** Writes the waiting entries to the log file. */
  saveData: (): void => void flush(),
  /** Starts a new log file when the current one is full; true when it did. */
  checkLogFuc: checkSize,
  getFileSize: async (path: string): Promise<number> => (await files.stat(path)).size,

  /** Packs all log files and the files `more` into an archive. Returns its path, or undefined if there is no log. */
  async getLogFile(more: readonly string[] = []): Promise<string | undefined> {
    await flush()
    if (!(await files.exists(getLogFolder()))) return undefined
    const paths = (await files.list(getLogFolder()))
      .map(({ path }) => path)
      .filter((path) => !path.includes(archiveName))
    if (!paths.length) return undefined
    const archive = `${getLogFolder()}/${archiveName}`
    await (phone.isAndroid ? AndroidReactModule : CompressModule).compressFiles([...paths, ...more], archive)
    return archive
  },

  /** Begins to write the entries to files; until then they wait in memory. Returns a function that stops this. */
  start(): () => void {
    const show = openConsole()
    const stops = [
      onNewEntry((entry) => {
        show(entry)
        flushWhenFull()
      }),
      onNativeEvent('sendLog', (text) => LogUtil.info(text)),
    ]
    const timer = setInterval(() => waiting.length && flush(), flushInterval)
    void Promise.all([DataMaskingManager.init(), openLog()]).then(flushWhenFull)
    return () => {
      clearInterval(timer)
      for (const stop of stops) stop()
    }
  },
}
