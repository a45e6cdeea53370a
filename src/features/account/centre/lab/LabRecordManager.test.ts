/*
 * Checks how lab choices are stored, sent and sent again, with a spy in place of the cloud request
 * and the storage used through its own functions. Each test starts signed in with a fresh `init`
 * and ends with the stored record cleared, as pending choices would otherwise leak into the next
 * one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../../core/storage/DataStorageUtils'
import { LAB_RECORD_DATA, LabRecordManager } from './LabRecordManager'

const send = vi.spyOn(UserHttp, 'setClientSetting')
/**
 * The record also holds `apikey`, which is no choice. A string has no `needRefresh` and undefined
 * is caught by `?.`, so the filter drops it.
 */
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

test('a lab setting that couldn’t be sent to the cloud is sent again at the next start', async () => {
  expect(send).not.toHaveBeenCalled()
  // One refusal, one rejected request, then success: the two calls below use up the first two, and
  // `init` gets the third.
  send.mockResolvedValueOnce({ error: 500 }).mockRejectedValueOnce({ error: 4001 }).mockResolvedValue({ error: 0 })
  await LabRecordManager.updateLabRecordData('nfc', true, true)
  // Stored with `needRefresh` false, so 'dem' must not turn up in any request.
  await LabRecordManager.updateLabRecordData('dem', true, false)
  await LabRecordManager.checkAndSendRecordData()
  await LabRecordManager.checkAndSendRecordData()
  expect(await getPending()).toEqual(['nfc'])

  await LabRecordManager.init()
  // `init` doesn't wait for the sending that it starts, so the result has to be polled.
  await vi.waitFor(async () => expect(await getPending()).toEqual([]))
  expect(send.mock.calls).toEqual(Array(3).fill([{ nfc: { enabled: true } }, 'at']))
})

test('a lab setting that is changed while it’s being sent is sent again', async () => {
  // The choice flips from true to false during the request. The reply settles only 'dem', whose
  // value is still the one sent.
  send.mockImplementation(async () => {
    await LabRecordManager.updateLabRecordData('nfc', false, true)
    return { error: 0 }
  })
  await LabRecordManager.updateLabRecordData('nfc', true, true)
  await LabRecordManager.updateLabRecordData('dem', true, true)
  await LabRecordManager.checkAndSendRecordData()
  expect(await getPending()).toEqual(['nfc'])
})

test('a user’s lab settings are never sent for another user', async () => {
  currentUserStore.apikey = 'me'
  await LabRecordManager.updateLabRecordData('nfc', true, true)
  currentUserStore.apikey = 'next'
  await LabRecordManager.init()
  await LabRecordManager.checkAndSendRecordData()
  // Reset before the expectation, so that a failure doesn't leave this user to later tests.
  currentUserStore.apikey = ''
  expect(send).not.toHaveBeenCalled()
})

test('lab settings stored by an older version are completed with the newer features', async () => {
  // Without an `apikey` the record counts as the user's own.
  await DataStorageUtils.save(LAB_RECORD_DATA, { nfc: { needRefresh: false, finalEnabled: true } })
  await LabRecordManager.init()
  await LabRecordManager.updateLabRecordData('dem', true, false)
  expect(await DataStorageUtils.get(LAB_RECORD_DATA)).toMatchObject({
    nfc: { finalEnabled: true },
    dem: { finalEnabled: true },
    darkMode: { finalEnabled: false },
  })
})
