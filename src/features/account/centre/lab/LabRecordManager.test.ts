import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../../core/storage/DataStorageUtils'
import { LAB_RECORD_DATA, LabRecordManager } from './LabRecordManager'

const send = vi.spyOn(UserHttp, 'setClientSetting')
const getPending = async () =>
  Object.entries((await DataStorageUtils.get<object>(LAB_RECORD_DATA)) ?? {})
    .filter(([, choice]) => choice?.needRefresh)
    .map(([type]) => type)

beforeEach(async () => {
  send.mockReset()
  currentUserStore.at = 'at'
  await LabRecordManager.init()
})
afterEach(async () => {
  currentUserStore.at = ''
  await LabRecordManager.clear()
})

test('a choice that the cloud refuses is sent at the next start, alone', async () => {
  expect(send).not.toHaveBeenCalled()
  send.mockResolvedValueOnce({ error: 500 }).mockRejectedValueOnce({ error: 4001 }).mockResolvedValue({ error: 0 })
  await LabRecordManager.updateLabRecordData('nfc', true, true)
  await LabRecordManager.updateLabRecordData('dem', true, false)
  await LabRecordManager.checkAndSendRecordData()
  await LabRecordManager.checkAndSendRecordData()
  expect(await getPending()).toEqual(['nfc'])

  await LabRecordManager.init()
  await vi.waitFor(async () => expect(await getPending()).toEqual([]))
  expect(send.mock.calls).toEqual(Array(3).fill([{ nfc: { enabled: true } }, 'at']))
})

test('a choice made again while the old one is on its way stays pending', async () => {
  send.mockImplementation(async () => {
    await LabRecordManager.updateLabRecordData('nfc', false, true)
    return { error: 0 }
  })
  await LabRecordManager.updateLabRecordData('nfc', true, true)
  await LabRecordManager.updateLabRecordData('dem', true, true)
  await LabRecordManager.checkAndSendRecordData()
  expect(await getPending()).toEqual(['nfc'])
})

test('what one user has chosen is never sent for another', async () => {
  currentUserStore.apikey = 'me'
  await LabRecordManager.updateLabRecordData('nfc', true, true)
  currentUserStore.apikey = 'next'
  await LabRecordManager.init()
  await LabRecordManager.checkAndSendRecordData()
  currentUserStore.apikey = ''
  expect(send).not.toHaveBeenCalled()
})

test('a record of an older version knows the newer features, too', async () => {
  await DataStorageUtils.save(LAB_RECORD_DATA, { nfc: { needRefresh: false, finalEnabled: true } })
  await LabRecordManager.init()
  await LabRecordManager.updateLabRecordData('dem', true, false)
  expect(await DataStorageUtils.get(LAB_RECORD_DATA)).toMatchObject({
    nfc: { finalEnabled: true },
    dem: { finalEnabled: true },
    darkMode: { finalEnabled: false },
  })
})
