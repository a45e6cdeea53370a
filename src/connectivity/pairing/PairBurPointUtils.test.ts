import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { md5Hex } from '../../core/util/crypto'
import { files } from '../../native/files'
import * as uploads from '../uploads/uploads'
import { PAIR_TYPE } from './PAIR_TYPE'
import { PairBurPointUtils as log } from './PairBurPointUtils'

const { FAST_MODE, IOT_PAIR } = PAIR_TYPE
const getRecord = async () => (await DataStorageUtils.get(StorageKeys.PAIR_BURYING_POINT)) as any
const getRuns = async () => (await getRecord()).pairInfoDetail
const requestAddress = vi.spyOn(uploads, 'uploadS3')
const sendLog = vi.spyOn(uploads, 'uploadS3PairInfo')

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'setInterval', 'clearInterval'] }))
afterEach(async () => {
  await log._resetPairInfo()
  await vi.advanceTimersByTimeAsync(2000) // the last upload's pause
  vi.useRealTimers()
  vi.clearAllMocks()
})

test('each run has its own file, without readable keys or passwords', async () => {
  await log.initPairBurPointUitls()
  await log.startPair(IOT_PAIR.VOICE)
  expect(await getRecord()).toMatchObject({ totalPairFileNo: 0 })
  await log.startPair(FAST_MODE)
  log._getFunctionByPairType('Page ', FAST_MODE, {
    response: [{ apikey: 'key-1', data: { itemData: { devicekey: 'key-2' } } }],
    pairInfo: { ssid: 'Home', password: 'sunflower', secretKey: 'key-3', newPwd: 'secret-1' },
    deviceInfo: { '1000be0a01': { secretKey: 'key-4', iv: 'secret-2', deviceSsidPwd: 'secret-3' } },
  })
  await log._savePairCache()
  const [{ filePath }] = await getRuns()
  const text = await files.readText(filePath)
  expect(text).toContain('start pair')
  expect(text).toContain('"ssid":"Home"')
  expect(text).not.toMatch(/key-\d|sunflower|secret-\d/)
  expect(text).not.toContain(md5Hex('key-2')) // commands in the home network are enciphered with it
})

test('the first reason for the end of a run is kept, but one set before the end wins', async () => {
  requestAddress.mockResolvedValue({ error: 500 } as never)
  await log.startPair(FAST_MODE)
  await log.endPair(7)
  expect([await log.isOpen(FAST_MODE), await log.isOpen(PAIR_TYPE.AP)]).toEqual([true, false])
  await log.endPair(4)
  await log.endPair(1)
  await log.startPair(FAST_MODE)
  log.changeStopType(6)
  await log.endPair(4)
  expect((await getRuns()).map(({ stopType }: { stopType: number }) => stopType)).toEqual([4, 6])
})

test('the log doesn’t reveal its user, and the next user gets another id', async () => {
  requestAddress.mockResolvedValue({ error: 0, data: { url: 'u', fields: {} } } as never)
  sendLog.mockResolvedValue(false)
  currentUserStore.apikey = 'user-key'
  const run = { pairFileNo: 1, pairType: FAST_MODE, fileHandleStatus: 1, startTime: 0, filePath: 'f' } as const
  const readAuthor = async () => {
    await log._uploadPairBurInfo(run)
    return requestAddress.mock.lastCall![1].split('_').find((part) => /^[\da-f]{32}$/.test(part))
  }
  await log.startPair(FAST_MODE)
  const author = await readAuthor()
  expect([author, await readAuthor()]).toEqual([expect.any(String), author])
  await log._savePairCache()
  const text = await files.readText((await getRuns())[0].filePath)
  expect(text).toContain(author)
  expect(text + author).not.toContain(md5Hex('user-key'))
  await log._resetPairInfo()
  expect(await readAuthor()).not.toBe(author)
})

test('a run that was open when the app ended is uploaded once', async () => {
  requestAddress.mockResolvedValue({ error: 0, data: { url: 'u', fields: {} } } as never)
  sendLog.mockResolvedValue(true)
  await log.startPair(FAST_MODE)
  vi.setSystemTime(Date.now() + 42_300)
  await log.initPairBurPointUitls()
  await vi.advanceTimersByTimeAsync(3000)
  await vi.waitFor(async () => expect((await getRuns())[0]).toMatchObject({ stopType: 3, isUploaded: true }))
  expect(requestAddress.mock.calls[0]![1]).toMatch(/_pairFaild_FAST-MODE_Android_.*_43seconds$/)
  await log.initPairBurPointUitls()
  await vi.advanceTimersByTimeAsync(3000)
  expect(sendLog).toHaveBeenCalledOnce()
  await log.startPair(FAST_MODE)
  expect(await getRecord()).toMatchObject({ totalPairFileNo: 2, pairInfoDetail: [{ pairFileNo: 2 }] })
})
