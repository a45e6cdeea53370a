import { pairLog, uploadPause } from '../../core/config/pairing'
import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { localeStore } from '../../core/session/LocaleStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { LanguageManager } from '../../core/texts/LanguageManager'
import { md5Hex, sha256Hex } from '../../core/util/crypto'
import { createUUID } from '../../core/util/identifiers'
import { files } from '../../native/files'
import { phone } from '../../native/phone'
import { getHttpContext } from '../http/context'
import { dropUploads, updateUploadTask, uploadS3, uploadS3PairInfo } from '../uploads/uploads'
import { getPairTypeName, PAIR_TYPE } from './PAIR_TYPE'

const tag = 'PairBurPointUtils '

/** Reasons why a pairing has ended and, as texts, the marks of the kinds of pairing on log lines. */
export const STOP_PAIR_TYPE = {
  USER_EXIT: 1,
  NET_ERR: 2,
  KILL_APP: 3,
  RETRY_MAX_TIMES_OR_FAILD: 4,
  PAIR_SUCCESS: 5,
  NO_PERMISSION: 6,
  // The marks
  FAST_PAIR: 'FAST_PAIR',
  QR_SOFT_AP_PAIR: 'QR_SOFT_AP_PAIR',
  AP_PAIR: 'AP_PAIR',
  BLT_PAIR: 'BLT_PAIR',
  FUSE_PAIR: 'FUSE_PAIR',
} as const

const { FAST_MODE, MUL_ESP, FUSE_PAIR, SOFT_AP, BLUE_TOOTH, AP, FAST_TO_COMPATIBLE } = PAIR_TYPE
/** The kinds of pairing that keep a log, with the mark on their lines. */
const marks: Record<number, string> = {
  [PAIR_TYPE.ALL_DEVICE]: 'NORMAL',
  [PAIR_TYPE.YKINFRARED_PAIR]: 'NORMAL',
  [FAST_MODE]: STOP_PAIR_TYPE.FAST_PAIR,
  [MUL_ESP]: STOP_PAIR_TYPE.FAST_PAIR,
  [FUSE_PAIR]: STOP_PAIR_TYPE.FUSE_PAIR,
  [SOFT_AP]: STOP_PAIR_TYPE.QR_SOFT_AP_PAIR,
  [BLUE_TOOTH]: STOP_PAIR_TYPE.BLT_PAIR,
  [AP]: STOP_PAIR_TYPE.AP_PAIR,
  [FAST_TO_COMPATIBLE]: STOP_PAIR_TYPE.AP_PAIR,
}

/** What is stored about the log of one pairing. */
export interface PairRunRecord {
  pairFileNo: number
  pairType: number
  /** 1 when the run has ended. */
  fileHandleStatus: 0 | 1
  startTime: number
  endTime?: number
  stopType?: number
  filePath?: string
  /** Whether the log was uploaded. If not, that happens with the next run. */
  isUploaded?: boolean
}
/** The stored list of all runs whose logs may still be needed. */
interface PairRecord {
  /** The number of the newest run. */
  totalPairFileNo: number
  /** Marks the user's runs, on this phone only; a new one with each sign-in. */
  author?: string
  pairInfoDetail: PairRunRecord[]
}

// Fields in the log that are replaced by a digest, and fields that are left out
const hashedFields = /^(apikey|devicekey|secretKey|chipid)$/i
const secretFields = /passw|pwd|token|^(at|rt|iv)$/i

/** A digest by which keys in logs can be compared. Not the plain MD5, as that is the key of the device's cipher. */
const hashKey = (key: unknown): string => sha256Hex(`pairing-log:${String(key)}`)

/** Replaces keys by digests and leaves out passwords, at any depth. */
function mask(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(mask)
  if (typeof value !== 'object' || value === null) return value
  const fields = Object.entries(value).filter(([name]) => !secretFields.test(name))
  const hide = (name: string, field: unknown) => (hashedFields.test(name) && field ? hashKey(field) : mask(field))
  return Object.fromEntries(fields.map(([name, field]) => [name, hide(name, field)]))
}

const getStopName = (reason: number) => Object.entries(STOP_PAIR_TYPE).find(([, value]) => value === reason)?.[0]
const getFolder = () => `${files.documentPath}/${pairLog.folder}`
const getRegion = () => currentUserStore.userRegion || localeStore.locale.region

/** Writes a log of each pairing ("run") into a file, and uploads it when the pairing has ended. */
class PairLog {
  _pairFileName = ''
  /** Lines that aren't in the file yet. */
  _pairCacheArray: string[] = []
  /** The kind of the running pairing, and why it ends, see `STOP_PAIR_TYPE`. */
  currentPairType?: number
  stopType?: number
  private author = ''
  private timer?: ReturnType<typeof setTimeout> | undefined
  private last: Promise<unknown> = Promise.resolve()

  constructor() {
    // known by the time that a pairing writes its first line
    const take = (stored: PairRecord | null) => void (this.author ||= stored?.author ?? '')
    DataStorageUtils.get<PairRecord>(StorageKeys.PAIR_BURYING_POINT).then(take, () => undefined)
  }

  /** Runs work on the log in order. A failure is only logged, so that it doesn't disturb a pairing. */
  private inOrder(what: string, work: () => Promise<unknown>): Promise<void> {
    const next = this.last.then(work).then(
      () => undefined,
      (error: Error) => LogUtil.warn(tag, what, ' ', error?.message),
    )
    this.last = next
    return next
  }
  /** Changes the stored list of runs, and resolves with it. */
  private async changeRecord(next: (record: PairRecord) => void): Promise<PairRecord> {
    let changed: PairRecord = { totalPairFileNo: 0, pairInfoDetail: [] }
    await DataStorageUtils.change<PairRecord>(StorageKeys.PAIR_BURYING_POINT, (old) => {
      changed = old ?? changed
      this.author = changed.author ??= this.getAuthor()
      next(changed)
      return changed
    })
    return changed
  }
  /** A random id that marks the runs of one user, without revealing who it is. */
  private readonly getAuthor = (): string => (this.author ||= createUUID().replaceAll('-', ''))
  private readonly getName = (number: number) => `pair_${number}.log`

  /** Ends a run that was open when the app ended, and uploads the remaining logs. */
  async initPairBurPointUitls(): Promise<void> {
    let number = 0
    await this.inOrder('init', async () => {
      number = (await this.changeRecord(() => undefined)).totalPairFileNo
      this._pairFileName = this.getName(number)
    })
    if (number > 0) await this.endPair()
  }

  /** Begins the log of a pairing. */
  startPair(kind: number): Promise<void> {
    const name = getPairTypeName(kind)
    if (!name || !marks[kind]) {
      LogUtil.info(tag, 'no find startModeName')
      return Promise.resolve()
    }
    void this._savePairCache() // what is left of the last run belongs to it
    this.currentPairType = kind
    this.stopType = undefined
    const started = this.inOrder('start', async () => {
      const done: PairRunRecord[] = []
      const { totalPairFileNo } = await this.changeRecord((record) => {
        done.push(...record.pairInfoDetail.filter(({ isUploaded }) => isUploaded))
        record.pairInfoDetail = record.pairInfoDetail.filter(({ isUploaded }) => !isUploaded)
        record.totalPairFileNo++
        const run = { pairFileNo: record.totalPairFileNo, pairType: kind, startTime: Date.now() }
        record.pairInfoDetail.push({ ...run, fileHandleStatus: 0 })
      })
      this._pairFileName = this.getName(totalPairFileNo)
      for (const { filePath } of done) if (filePath) await files.remove(filePath)
    })
    this._getFunctionByPairType('start pair', kind, {
      [name]: kind,
      apiKeyEncode: this.getAuthor(),
      imei: md5Hex(getHttpContext().uniqueId),
      os: phone.os,
      model: `${phone.model}_${phone.hardwareId}`,
      romVersion: phone.systemVersion,
      appVersion: phone.appVersion,
    })
    return started
  }

  /** Writes a line into the log, without keys and passwords. */
  _getFunctionByPairType(page: string, kind: number, record: object): void {
    const text = LogUtil.jsonResetStr([page, ' ', mask(record)])
    this.saveCache(`${new Date().toISOString()} [${marks[kind] ?? 'NORMAL'}] ${text}`)
  }
  /** Keeps a line, and soon writes all kept lines into the log file. */
  private saveCache(line: string): void {
    this._pairCacheArray.push(line)
    if (this._pairCacheArray.length >= pairLog.entriesAtOnce) void this._savePairCache()
    else this.timer ??= setTimeout(() => void this._savePairCache(), pairLog.writeInterval)
  }
  /** Writes the waiting lines into the log file. */
  _savePairCache(): Promise<void> {
    clearTimeout(this.timer)
    this.timer = undefined
    const lines = this._pairCacheArray.splice(0)
    return this.inOrder('save', () => this.write(lines))
  }
  /** Appends lines to the log file, if its run hasn't ended. */
  private async write(lines: readonly string[]): Promise<void> {
    if (!lines.length) return
    const text = `${lines.join('\n')}\n`
    if (!this._pairFileName) return LogUtil.info(tag, 'miss a FileName str')
    const path = `${getFolder()}/${this._pairFileName}`
    let isOpen = false
    await this.changeRecord(({ pairInfoDetail }) => {
      const run = pairInfoDetail.at(-1)
      isOpen = run?.fileHandleStatus === 0
      if (isOpen)
        Object.assign(run!, { endTime: Date.now(), filePath: path }, this.stopType && { stopType: this.stopType })
    })
    if (!isOpen) return
    await files.makeFolder(getFolder())
    if (await files.exists(path)) await files.appendText(path, text)
    else await files.writeText(path, text)
  }

  private async readRuns(): Promise<PairRunRecord[]> {
    const record = await DataStorageUtils.get<PairRecord>(StorageKeys.PAIR_BURYING_POINT)
    return record?.pairInfoDetail ?? []
  }
  /** Whether a run of this kind can still be written to. */
  async isOpen(kind: number): Promise<boolean> {
    await this.last
    const run = (await this.readRuns()).at(-1)
    return run?.fileHandleStatus === 0 && run.pairType === kind
  }
  changeStopType(reason: number): void {
    this.stopType = reason
  }

  /** Ends the log of a pairing, and uploads all logs that aren't uploaded yet. */
  endPair(reason: number = STOP_PAIR_TYPE.KILL_APP): Promise<void> {
    const name = getStopName(reason)
    if (!name) {
      LogUtil.info(tag, 'no find endModeName')
      return Promise.resolve()
    }
    void this._savePairCache()
    return this.inOrder('end', async () => {
      const { pairInfoDetail } = await this.changeRecord(() => undefined)
      const last = pairInfoDetail.at(-1)
      if (!last) return
      if (last.fileHandleStatus === 0) {
        this._getFunctionByPairType('end pair', this.currentPairType ?? last.pairType, { [name]: reason })
        await this.write(this._pairCacheArray.splice(0))
      }
      const { pairInfoDetail: runs } = await this.changeRecord((record) => {
        const run = record.pairInfoDetail.at(-1)
        if (run?.fileHandleStatus === 0) Object.assign(run, { fileHandleStatus: 1, stopType: run.stopType ?? reason })
      })
      const waiting = runs.filter(({ isUploaded }) => !isUploaded)
      updateUploadTask('PAIR_BUR_TASK', waiting, (run) => this._uploadPairBurInfo(run), { sleepTime: uploadPause })
    })
  }

  /** Uploads the log of one pairing. False if that fails. */
  async _uploadPairBurInfo(run: PairRunRecord): Promise<boolean> {
    const { pairFileNo, filePath, startTime, endTime, pairType, stopType } = run
    if (!filePath) return false
    const isKnown = (await this.readRuns()).some((one) => one.pairFileNo === pairFileNo && one.isUploaded)
    if (isKnown) return true // by the list before this one
    const duration = startTime && endTime ? `${Math.ceil((endTime - startTime) / 1000)}seconds` : 'getDurationTimeError'
    const name = [
      getRegion(),
      LanguageManager.getLanguageTag(),
      stopType === STOP_PAIR_TYPE.PAIR_SUCCESS ? 'pairSuccess' : 'pairFaild',
      (getPairTypeName(pairType) ?? 'unFindTypeName').replaceAll('_', '-'),
      phone.isAndroid ? 'Android' : 'IOS',
      this.getAuthor(),
      Date.now(),
      duration,
    ].join('_')
    const form = await uploadS3(pairLog.bucket, name)
    if (form?.error !== 0 || !form.data) return false
    const isTaken = await uploadS3PairInfo(form.data.url, form.data.fields, pairFileNo, filePath)
    if (isTaken)
      await this.changeRecord(({ pairInfoDetail }) => {
        const found = pairInfoDetail.find((one) => one.pairFileNo === pairFileNo)
        if (found) found.isUploaded = true
      })
    return isTaken
  }

  /** Deletes all logs at a sign-out. */
  _resetPairInfo(): Promise<void> {
    dropUploads()
    clearInterval(this.timer)
    this._pairCacheArray = []
    this.currentPairType = undefined
    this.author = ''
    return this.inOrder('reset', async () => {
      await files.remove(getFolder())
      await DataStorageUtils.save(StorageKeys.PAIR_BURYING_POINT, { totalPairFileNo: 0, pairInfoDetail: [] })
    })
  }
}

export const PairBurPointUtils = new PairLog()
