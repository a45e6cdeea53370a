/*
 * Runs the logger and checks what ends up in the log folder: line format, time of writing,
 * masking, retries, change of files and the archive. Entries go from the shared waiting array
 * through a queue to the current file, so tests await getLogFile, which flushes first, or poll the
 * file. Logger, masking manager and waiting are shared by all tests, so the hooks stop the log and
 * empty the lists.
 */
import { unzipSync } from 'fflate'
import { DeviceEventEmitter } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type FileInfo, files } from '../../native/files'
import { maxFileSize } from '../config/logging'
import { DataStorageUtils } from '../storage/DataStorageUtils'
import { DataMaskingManager } from './DataMaskingManager'
import { LogUtil } from './LogUtil'
import { waiting } from './sink'

const folder = `${files.documentPath}/log`
const getPath = (number: number) => `${folder}/tessaly_log_${number}.log`
const getNames = async () => (await files.list(folder)).map(({ name }) => name).sort()
const getText = async (number = 1) => ((await files.exists(getPath(number))) ? files.readText(getPath(number)) : '')

let stop: () => void
/** Starts the log; `note` is the stored state of the last run. */
async function start(note?: object): Promise<void> {
  if (note) await DataStorageUtils.save('LOG_SYSTEM_NOTE', note)
  stop = LogUtil.start()
  await DataMaskingManager.init()
}
const logEntries = (count: number) => Array.from({ length: count }, (_, n) => LogUtil.info(`entry ${n}`))

beforeEach(async () => {
  // Only the interval and the clock are faked; setTimeout stays real for code that waits on it.
  // Month 2 is March, hence 2024-03-05 in the expected lines.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'], now: new Date(2024, 2, 5, 14, 7, 9) })
  vi.spyOn(console, 'error').mockReturnValue()
  waiting.length = 0
  await files.remove(folder)
  await DataStorageUtils.delete('LOG_SYSTEM_NOTE')
})
afterEach(async () => {
  stop?.()
  vi.restoreAllMocks()
  vi.useRealTimers()
  await DataMaskingManager.removeSensitiveData(DataMaskingManager.maskingList)
  waiting.length = 0
})

test('an entry is one line, its values side by side', async () => {
  await start()
  const circle: unknown[] = []
  circle.push(circle)
  LogUtil.log('LogUtil', 'size', 12)
  // Objects, null and booleans get a blank after them, strings and undefined don't. The circular
  // array makes JSON.stringify throw.
  LogUtil.error('a ', { b: 1 }, [true], null, false, undefined, 'c', circle)
  await LogUtil.getLogFile()
  expect(await getText()).toBe(
    '$$info$$2024-03-05 14:07:09--$LogUtilsize12$\n' +
      '$$error$$2024-03-05 14:07:09--$a {"b":1} [true] null false undefinedc[no JSON]$\n',
  )
})

test('entries are written when there are a hundred, or by the timer', async () => {
  await start()
  logEntries(99)
  // This takes its turn in the same queue as the writes, so a write begun too early would be
  // finished before the file is read.
  await LogUtil.checkLogFuc()
  expect(await getText()).toBe('')
  LogUtil.info('last')
  await vi.waitFor(async () => expect((await getText()).split('\n')).toHaveLength(101))
  LogUtil.info('later')
  vi.advanceTimersByTime(30_000)
  await vi.waitFor(async () => expect(await getText()).toContain('later'))
})

test('nothing is written before the list of secrets is loaded, and then secrets are hidden', async () => {
  LogUtil.info('early')
  // init loads only once, so after an earlier test setuped is already true; the getter brings back
  // the state before loading.
  const load = vi.spyOn(DataMaskingManager, 'setuped', 'get').mockReturnValue(false)
  await start()
  await DataMaskingManager.addSensitiveData(['to+ken.(1)', 'pass"word'])
  // Read as a regular expression, the token would also match tooken.1, which must stay. In the
  // JSON the password has a backslash before its quote, the escaped form that getForms adds.
  LogUtil.info('x', { at: 'to+ken.(1)' }, 'tooken.1', { password: 'pass"word' })
  await LogUtil.getLogFile()
  expect(await getText()).toBe('')
  load.mockRestore()
  await LogUtil.getLogFile()
  const [token, password] = ['to+ken.(1)', 'pass"word'].map((secret) => DataMaskingManager.getMD5String(secret))
  expect(await getText()).toContain(`$early$\n`)
  expect(await getText()).toContain(`$x{"at":"${token}"} tooken.1{"password":"${password}"} $\n`)
})

test('waiting lines hide a secret that is removed from the list before they are written', async () => {
  await start()
  await DataMaskingManager.addSensitiveData(['secret-token'])
  LogUtil.info('secret-token')
  await DataMaskingManager.removeSensitiveData(['secret-token'])
  await LogUtil.getLogFile()
  expect(await getText()).toMatch(/--\$[\da-f]{32}\$\n$/)
})

test('entries that couldn’t be written are written with the next ones', async () => {
  await start()
  const append = vi.spyOn(files, 'appendText').mockRejectedValueOnce(new Error('disk full'))
  logEntries(100)
  await vi.waitFor(() => expect(append).toHaveBeenCalledOnce())
  logEntries(1)
  await LogUtil.getLogFile()
  // The failed batch went back to the front of waiting, so entry 0 is still first; the failure
  // itself was logged as one more entry.
  const lines = (await getText()).split('\n')
  expect(lines).toHaveLength(103) // 100, the failure, 1 and the end
  expect(lines[0]).toContain('entry 0')
})

// A file is full only above maxFileSize, and its size is looked at only when the count exceeds
// 2000: 1999 + 1 doesn't, 2000 + 1 does. Going from file 2 to 3 also deletes the oldest.
test.each([
  [1, maxFileSize, 2000, ['tessaly_log_1.log']],
  [1, maxFileSize + 1, 1999, ['tessaly_log_1.log']],
  [1, maxFileSize + 1, 2000, ['tessaly_log_1.log', 'tessaly_log_2.log']],
  [2, maxFileSize + 1, 2000, ['tessaly_log_2.log', 'tessaly_log_3.log']],
])('file %i with %i bytes, %i entries after the last look', async (logFileNo, size, logNumber, names) => {
  await files.makeFolder(folder)
  await files.writeText(getPath(1), 'oldest')
  vi.setSystemTime(Date.now() + 1000)
  await files.writeText(getPath(logFileNo), 'newest')
  await start({ logFileNo, logNumber })
  // Waits in the queue until openLog is done. openLog looks at the size too, so with the mocked
  // size already in place it could start the next file itself.
  expect(await LogUtil.checkLogFuc()).toBe(false)
  vi.spyOn(files, 'stat').mockResolvedValue({ size } as FileInfo)
  LogUtil.info('x')
  await LogUtil.getLogFile()
  // In the second row x brings the count to 2000 and y to 2001, which triggers a look at the size;
  // the mocked one would then start a second file.
  vi.mocked(files.stat).mockRestore()
  LogUtil.info('y')
  await LogUtil.getLogFile()
  expect((await getNames()).filter((name) => name !== 'sendLog.zip')).toEqual(names)
})

test('all log files travel in one archive', async () => {
  await start()
  expect(await LogUtil.getLogFile()).toBeUndefined()
  DeviceEventEmitter.emit('sendLog', 'from the phone')
  await LogUtil.getLogFile()
  // The archive of the call before now lies in the same folder, and must not be packed into the
  // new one.
  const path = await LogUtil.getLogFile()
  const bytes = await files.readBytes(path!)
  expect(await LogUtil.getFileSize(path!)).toBe(bytes.length)
  expect(Object.keys(unzipSync(bytes))).toEqual(['tessaly_log_1.log'])
  expect(await getText()).toContain('$$info$$2024-03-05 14:07:09--$from the phone$')
})

test('the browser’s console gets only warnings and errors, in development, without secrets', async () => {
  await start()
  await DataMaskingManager.addSensitiveData(['secret-token'])
  const [info, warn] = [vi.spyOn(console, 'info'), vi.spyOn(console, 'warn').mockReturnValue()]
  LogUtil.info('fine')
  LogUtil.warn('trouble with ', 'secret-token')
  expect(info).not.toHaveBeenCalled()
  expect(warn.mock.calls).toEqual([[expect.stringMatching(/^trouble with [\da-f]{32}$/)]])
})
