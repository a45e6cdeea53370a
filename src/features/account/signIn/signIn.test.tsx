/*
 * Tests `signIn` and `signInAsGuest` with mocked cloud answers but the real stores for user,
 * locale and hosts. A test sets the answer, signs in, and checks who was let in, with which hosts,
 * and what was shown. The setup replaces `finishSignIn` by a function that reports to `enter`, and
 * puts the country back to the US.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { HostConfigStore } from '../../../connectivity/region/HostConfigStore'
import { LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import { getHostConfig } from '../../../core/config/connectivity'
import { NavigationStore } from '../../../core/navigation/navigation'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { localeStore } from '../../../core/session/LocaleStore'
import { settingStore } from '../../../core/session/SettingStore'
import { keyValue } from '../../../core/storage/keyValue'
import { I18n } from '../../../core/texts/I18n'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { accountPorts } from '../shared/ports'
import { maxRetries, signIn, signInAsGuest } from './signIn'

const user = { apikey: 'key', countryCode: '+49', email: 'a@b.c' }
/** The cloud's answer to a sign-in that succeeds. */
const welcome = { error: 0, data: { at: 'at', rt: 'rt', region: 'eu', user } }
/** The cloud's answer when the account belongs to another region. */
const belongsToRegion = (region: string) => ({ error: 10004, data: { region } }) as never
const credentials = { account: ' A@b.c ', secret: 'moon', loginType: 'default' } as const
/**
 * Kept for the cleanup, since the tests replace this port by plain assignment, which restoring
 * spies wouldn't undo.
 */
const { finishSignIn } = accountPorts

const login = vi.spyOn(UserHttp, 'login')
const toast = vi.spyOn(ToastUtil, 'showToast')
const refuse = vi.spyOn(LoginRegisterResetUtils, 'handleLoginRegisterResetErrorCode')
/** Called when a sign-in has let the user into the app, with the token and the hosts of that moment. */
const enter = vi.fn()

beforeEach(async () => {
  // The spies live as long as the file, so answers set by one test would otherwise reach the next.
  for (const spy of [login, toast, refuse, enter]) spy.mockReset()
  vi.spyOn(settingStore, 'initUMengSDKAfterLogin').mockResolvedValue(undefined)
  // Reads the token and hosts at the moment of entry, so a host that is switched too late makes a
  // test fail.
  accountPorts.finishSignIn = async () => enter(currentUserStore.at, HostConfigStore.config)
  // The country comes before the hosts, which are set up from the locale.
  await localeStore.changeCountry('US', '+1')
  await HostConfigStore.init(localeStore.locale)
})
afterEach(async () => {
  accountPorts.finishSignIn = finishSignIn
  NavigationStore.setAfterAuthRoute()
  await currentUserStore.logoutUser()
  await localeStore.clear()
  await keyValue.removeMany(await keyValue.getAllKeys())
  vi.mocked(settingStore.initUMengSDKAfterLogin).mockRestore()
})

test('a sign-in is repeated in the region that the account belongs to', async () => {
  login.mockResolvedValueOnce(belongsToRegion('eu')).mockResolvedValueOnce(welcome)
  // The 0 doesn't prevent the repeat, because `signIn` sets the count to `maxRetries` itself.
  await signIn({ retryCount: 0 }, credentials, {})
  expect(login.mock.calls[0]).toEqual([{ lang: 'en', countryCode: '+1', email: 'a@b.c', password: 'moon' }, 'default'])
  expect(enter.mock.calls).toEqual([['at', getHostConfig('eu')]])
  expect(localeStore.locale.region).toBe('eu')
  expect(toast).not.toHaveBeenCalled()
})

test('a sign-in fails after three regions; signing in as a guest afterwards has only one try', async () => {
  const visit = { retryCount: maxRetries }
  login.mockResolvedValue(belongsToRegion('as'))
  await signIn(visit, credentials, {})
  // The first refusal takes the count from 2 to 1, the second from 1 to 0, and the third finds 0
  // and is handed on.
  expect(login).toHaveBeenCalledTimes(3)
  expect(refuse.mock.calls).toEqual([[10004, { errorMsg: undefined, loginType: 'default' }]])

  const guest = vi.spyOn(UserHttp, 'anonymousLogin').mockResolvedValue(belongsToRegion('as'))
  // The same `visit` arrives with 0 left, and a guest's sign-in doesn't reset it, so the first
  // refusal is final.
  await signInAsGuest(visit, '', {})
  expect(guest).toHaveBeenCalledTimes(1)
  guest.mockRestore()
})

test('signing in succeeds even if other requests don’t answer or the storage is full', async () => {
  login.mockResolvedValue(welcome)
  // Stays pending for good: if `signIn` waited for it, the test would time out.
  const never = new Promise<never>(() => {})
  accountPorts.finishSignIn = () => never
  const settings = vi.spyOn(settingStore, 'updateSetting').mockReturnValue(never)
  // Makes each write fail, so the token expected below can come only from memory.
  const write = vi.spyOn(keyValue, 'setItem').mockRejectedValue(new Error('full'))
  await signIn({ retryCount: 0 }, credentials, {})
  for (const spy of [settings, write]) spy.mockRestore()
  expect([currentUserStore.at, HostConfigStore.config]).toEqual(['at', getHostConfig('eu')])
  expect(toast).not.toHaveBeenCalled()
})

test.each([
  ['fails', () => Promise.reject({ error: 4000 })],
  ['answers without a user', async () => ({ error: 0, data: {} as never })],
])('a sign-in request that %s shows a message, and nobody is signed in', async (_, answer) => {
  login.mockImplementation(answer)
  await signIn({ retryCount: 0 }, credentials, {})
  expect(toast.mock.calls).toEqual([[I18n.t('operat_fail_retry')]])
  expect([currentUserStore.at, enter.mock.calls.length]).toEqual(['', 0])
})

test('a guest is signed in in the region of the chosen country, even after a try in another region', async () => {
  const guest = vi.spyOn(UserHttp, 'anonymousLogin').mockResolvedValue(welcome)
  // Leaves the hosts where a try in another region would. `signInAsGuest` has to set them back
  // before it sends.
  await HostConfigStore.updateHost('as')
  await signInAsGuest({ retryCount: 0 }, '', {})
  guest.mockRestore()
  // The mocked answer names 'eu', yet the guest belongs in 'us': the chosen country's region
  // replaces the one in the reply.
  expect(enter.mock.calls).toEqual([['at', getHostConfig('us')]])
  const { userRegion, countryCode, email, isAnonyMousLogin } = currentUserStore
  expect({ userRegion, countryCode, email, isAnonyMousLogin }).toEqual({
    userRegion: 'us',
    countryCode: '+1',
    email: '',
    isAnonyMousLogin: true,
  })
})
