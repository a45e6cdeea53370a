/*
 * Tests leaving the account: signing out, withdrawing consent, and deleting the account with its
 * cameras. The cloud's calls, the toasts, the stored data and the native camera kit are replaced
 * by spies, while the code between them runs as it is. `beforeEach` signs a user in and serves
 * three homes from `homes`; `afterEach` undoes this, as the stores and native modules are shared
 * objects. Tests then vary single replies and check what was deleted, wiped and told to the user.
 */
import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { HomeHttp } from '../../../../connectivity/homes/HomeHttp'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { DataStore } from '../../../../core/session/DataStore'
import { netWorkStore } from '../../../../core/session/NetWorkStore'
import { I18n } from '../../../../core/texts/I18n'
import { deviceType } from '../../../../things/kits/deviceType'
import { oneChannelItems } from '../../../../things/kits/lists'
import { PROTOCOL } from '../../../../things/protocol/PROTOCOL'
import { DeviceTemplateRegistry } from '../../../../things/templates/DeviceTemplateRegistry'
import { UnknownPicture } from '../../../../things/templates/pictures'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../../ui/toasts/ToastUtil'
import { createOnce } from '../../shared/createOnce'
import { deleteAccount } from './deleteAccount'
import { cancelAuthorisation, signOut } from './leave'
import { LogoutAccountUtils } from './LogoutAccountUtils'

const { PhoneModule, RNMeariKit } = NativeModules
const ok = { error: 0 }
/**
 * Kept for `afterEach`: these two methods are replaced by plain assignment, which
 * `restoreAllMocks` doesn't undo.
 */
const { clear, logoutClear } = DataStore
/**
 * Stands in for both `clear` and `logoutClear`, so its calls count every wipe, whichever way the
 * user leaves.
 */
const wipe = vi.fn()
const cameras = { deleteMeariDevice: vi.fn() }
const toast = vi.fn()

class Camera extends PROTOCOL {
  get sn(): string {
    return this.params['sn']
  }
}
const type = {
  uiid: 91_062,
  name: 'Camera',
  page: 'Uiid_Unsupport_DetailScreen',
  protocol: Camera,
  icon: UnknownPicture,
  list: oneChannelItems,
  more: { cameraType: 'meari_device' },
} as const
// `makeCamera` gives its items the same `uiid`, which ties them to this type.
DeviceTemplateRegistry.add('test', [deviceType(type)])
const makeCamera = (sn: string, apikey = 'me') => ({
  itemType: 1,
  itemData: { deviceid: sn, apikey, extra: { uiid: type.uiid }, params: { sn } },
})
/** The open home belongs to another user. */
const homes = {
  own: [makeCamera('one'), makeCamera('lent', 'Leo')],
  second: [makeCamera('two')],
  hosts: [makeCamera('hosts', 'Ann')],
}
/**
 * Only "hosts" gets type 2. Of the four cameras, "one" and "two" are left for deletion: "lent" is
 * in an own home but has another user's `apikey`.
 */
const familyList = Object.keys(homes).map((id) => ({ id, name: id, familyType: id === 'hosts' ? 2 : 1 }))

beforeEach(() => {
  // A reset also removes a rejection set by a test, which would otherwise reach the next one.
  for (const spy of [wipe, toast, cameras.deleteMeariDevice]) spy.mockReset()
  NativeModules['RNMeariKit'] = cameras
  Object.assign(DataStore, { clear: wipe, logoutClear: wipe })
  Object.assign(currentUserStore, { at: 'at', apikey: 'me', email: 'me@a.b', countryCode: '+49' })
  vi.spyOn(ToastUtil, 'showToast').mockImplementation(toast)
  vi.spyOn(UserHttp, 'deleteUser').mockResolvedValue(ok)
  vi.spyOn(HomeHttp, 'httpReadHomeList').mockResolvedValue({ error: 0, data: { familyList, currentFamilyId: 'hosts' } })
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockImplementation(
    async ({ familyid }) => homes[familyid as keyof typeof homes],
  )
})
afterEach(async () => {
  vi.restoreAllMocks()
  vi.useRealTimers()
  NativeModules['RNMeariKit'] = RNMeariKit
  Object.assign(DataStore, { clear, logoutClear })
  await currentUserStore.clear()
})

test('signing out finishes even if stored data can’t be deleted', async () => {
  // The app closes 500 ms after the wipe, so the timers are faked and run to their end instead of
  // waited for.
  vi.useFakeTimers()
  const exit = vi.spyOn(PhoneModule, 'exitApp')
  wipe.mockRejectedValue(new Error('one store failed'))
  void cancelAuthorisation()
  await vi.runAllTimersAsync()
  expect([wipe.mock.calls.length, exit.mock.calls.length]).toEqual([1, 1])
  void signOut()
  await vi.runAllTimersAsync()
  // The second wipe is that of `signOut`, which leaves the app open, so the number of exits stays
  // 1.
  expect([wipe.mock.calls.length, exit.mock.calls.length]).toEqual([2, 1])
})

test.each([
  ['me@a.b', true],
  ['you@a.b', false],
  ['1511234567', true],
])('to delete the account, its address or number has to be typed: %s is accepted: %s', (account, isOwn) => {
  // The stored address is compared in small letters. The number loses as many characters as the
  // dialling code has: `+491511234567` without its first 3 is `1511234567`.
  Object.assign(currentUserStore, { email: 'Me@A.b', phoneNumber: '+491511234567', countryCode: '+49' })
  expect(LogoutAccountUtils.checkLogoutInfoValidity(true, account, '1')).toBe(isOwn)
})

test('with a wrong code nothing is deleted; with the right one the user’s cameras are removed from the partner, then the account', async () => {
  const remove = vi.spyOn(UserHttp, 'logout').mockResolvedValue(ok)
  // The refusal comes from the check of the code, before the homes are read, so neither cameras
  // nor account are touched.
  const verify = vi.spyOn(UserHttp, 'userVerifyAccount').mockResolvedValue({ error: 498 })
  await deleteAccount('me@a.b', '1')
  expect(toast.mock.calls).toEqual([[I18n.t('error_sms_code')]])
  expect([cameras.deleteMeariDevice.mock.calls, remove.mock.calls]).toEqual([[], []])

  verify.mockResolvedValue(ok)
  // The first camera fails once. That ends the loop before "two" and before `logout`, so the
  // account still exists and the user can try again.
  cameras.deleteMeariDevice.mockRejectedValueOnce(new Error('refused'))
  await deleteAccount('me@a.b', '1')
  expect(toast.mock.lastCall).toEqual([I18n.t('LOGOUT_ACCOUNT_FAILED')])
  expect([cameras.deleteMeariDevice.mock.calls, remove.mock.calls]).toEqual([[['one']], []])

  // The dialog is replaced, so its button is never pressed and the app isn't closed.
  const dialog = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  await deleteAccount('me@a.b', '1')
  expect(remove.mock.calls).toEqual([[{ verificationCode: '1' }, 'at']])
  expect([dialog.mock.lastCall![0].title, wipe.mock.calls.length]).toEqual([I18n.t('LOG_OUT_ACCOUNT_SUCCESS'), 1])
  // Leaves out the failed attempt from before. The new run starts again with "one", then goes on
  // to "two".
  expect(cameras.deleteMeariDevice.mock.calls.slice(1)).toEqual([['one'], ['two']])
})

test('if the answer to a deletion was lost, the account counts as deleted once the cloud refuses its tokens', async () => {
  const dialog = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  const verify = vi.spyOn(UserHttp, 'userVerifyAccount').mockResolvedValue(ok)
  vi.spyOn(UserHttp, 'logout').mockRejectedValue({ error: 4000 })
  const profile = vi.spyOn(UserHttp, 'getUserProfile').mockRejectedValue({ error: 4000 })
  // Shared by all three attempts, so that the later ones can build on the lost answer of the
  // first. Without it, `deleteAccount` would create a new one for each call.
  const once = createOnce()
  await deleteAccount('me@a.b', '1', once)
  expect([toast.mock.lastCall, wipe.mock.calls.length]).toEqual([[I18n.t('LOGOUT_ACCOUNT_FAILED')], 0])

  // From here the old token is refused everywhere. This alone isn't enough, as a token may just
  // have expired; the renewal has to be refused too.
  verify.mockResolvedValue({ error: 401 })
  profile.mockResolvedValue({ error: 401 })
  const refresh = vi.fn(async (): Promise<any> => undefined) // silence proves nothing
  currentUserStore.ports.refreshAt = refresh
  await deleteAccount('me@a.b', '1', once)
  expect(wipe).not.toHaveBeenCalled()
  // Now both tokens are refused, so `findDeletion` reports success and the data is wiped, although
  // `logout` itself never succeeded.
  refresh.mockResolvedValue({ error: 401 })
  await deleteAccount('me@a.b', '1', once)
  expect([dialog.mock.lastCall![0].title, wipe.mock.calls.length]).toEqual([I18n.t('LOG_OUT_ACCOUNT_SUCCESS'), 1])
})

// Each row fails at a later check than the one before, except the two for a foreign account. The
// first row lacks everything, yet only the terms are mentioned, as one message is shown at a time.
test.each([
  [false, '', '', 'SURE_TOP_TO_LOG_OUT'],
  [true, '', '', 'INPUT_CURRENT_ACCOUNT'],
  [true, 'me @a.b', '1', 'HAS_SPACE_ON_TEXT'],
  [true, 'Me@a.b', '1', 'ONLY_CAN_LOGOUT_CURRENT_ACCOUNT'],
  [true, '+49555', '1', 'ONLY_CAN_LOGOUT_CURRENT_ACCOUNT'],
  [true, '555', '', 'PLEASE_INPUT_VERIFICATION_CODE'],
  [true, 'me@a.b', '1', undefined],
] as const)('deletion with terms %s, account "%s", code "%s" shows %s', (checked, account, code, key) => {
  // With the dialling code `+49` from `beforeEach`, the user has to type `555`; the full `+49555`
  // is refused.
  currentUserStore.phoneNumber = '+49555'
  expect(LogoutAccountUtils.checkLogoutInfoValidity(checked, account, code)).toBe(!key)
  expect(toast.mock.calls).toEqual(key ? [[I18n.t(key)]] : [])
  // The connection is checked first, so its message wins over each row's own, even in the row that
  // is valid.
  netWorkStore.network.isNetConnected = false
  LogoutAccountUtils.checkLogoutInfoValidity(checked, account, code)
  // Set back before the expectation, so that a failure there doesn't leave the following rows
  // offline.
  netWorkStore.network.isNetConnected = true
  expect(toast.mock.lastCall).toEqual([I18n.t('NETWORK_DISABLE')])
})
