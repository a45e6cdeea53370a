/*
 * Runs the real launch against storage and network that fail in different ways, and checks that it
 * still ends in time, on the right route and in the saved language. Each test starts from a
 * stored, signed-in user whose token has been emptied in memory, so the launch has to read it
 * back.
 */
import { runInAction } from 'mobx'
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { secretNames, tokenLifetime } from '../core/config/session'
import { AppLauncher } from '../core/launch/AppLauncher'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { settingStore } from '../core/session/SettingStore'
import { DataStorageUtils } from '../core/storage/DataStorageUtils'
import { keyValue } from '../core/storage/keyValue'
import { secureStorage } from '../core/storage/secureStorage'
import { StorageKeys } from '../core/storage/StorageKeys'
import { I18n } from '../core/texts/I18n'
import { bootstrap } from './bootstrap'
import { startLaunch } from './launch'
import { getFirstRoute } from './navigation/InitRouteDaemon'

const user = { apikey: 'me', countryCode: '+49', email: 'me@a.b' }
/**
 * Async, so callers get a rejected promise and not an exception thrown at the call.
 */
const refuse = async () => {
  throw new Error('the phone is full')
}
/**
 * Neither resolves nor rejects, like a request that gets no answer.
 */
const never = () => new Promise<never>(() => {})

// `fetch` is replaced before `bootstrap` runs, and stays so for all tests here.
beforeAll(() => {
  vi.stubGlobal('fetch', never)
  bootstrap()
})
/** A phone set to Arabic, with a user who is still signed in. */
beforeEach(async () => {
  // Only these are faked, so promises go on as usual. `vi.waitFor` moves the fake clock forward at
  // each check.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  await DataStorageUtils.save(StorageKeys.SETTING_STORE, { currentLanguage: 'ar', showedViewPage: true })
  await DataStorageUtils.save(StorageKeys.APP_5_0_GUIDE, true)
  await currentUserStore.saveUser({ at: 'at', rt: 'rt', region: 'eu', user }, user)
  runInAction(() => (currentUserStore.at = ''))
  AppLauncher.luanchState = 0
})
// The mocks go first, as the clearing below needs a storage that accepts writes again.
afterEach(async () => {
  vi.restoreAllMocks()
  vi.useRealTimers()
  await currentUserStore.clear()
  await DataStorageUtils.clear()
  I18n.setLanguage('en')
})

// Each row holds a name, the expected route and the preparation. Where the user's record can't be
// read, the sign-in is expected, but the language is still Arabic.
test.each<[string, string, () => unknown]>([
  ['no request is answered', 'AppNavigator', () => undefined],
  ['no write is accepted', 'AppNavigator', () => vi.spyOn(keyValue, 'setItem').mockImplementation(refuse)],
  [
    'the tokens are due and the cloud is silent',
    'AppNavigator',
    () => vi.setSystemTime(Date.now() + 2 * tokenLifetime),
  ],
  ['the user’s record is damaged', 'AuthNavigator', () => secureStorage.setItem(secretNames.user, '{"at":')],
  ['the keychain stays locked', 'AuthNavigator', () => vi.spyOn(secureStorage, 'getItem').mockImplementation(refuse)],
])('%s: the app opens all the same', async (_what, route, prepare) => {
  await prepare()
  // Read after the preparation, because one row moves the clock by two token lifetimes, which
  // would otherwise count as launch time.
  const begin = Date.now()
  // Not awaited: the test watches `luanchState`, which must reach 2 within 3000 ms of the fake
  // clock.
  void startLaunch()
  await vi.waitFor(() => expect(AppLauncher.luanchState).toBe(2), { timeout: 5000 })
  expect(Date.now() - begin).toBeLessThan(3000)
  expect([getFirstRoute().route, I18n.getCurrentLang()]).toEqual([route, 'ar'])
})

// The second half proves that the introduction is due after the clearing, so in the first half it
// is the sign-in that keeps it away.
test('a user who has deleted an account and signed in with another one sees no introduction', async () => {
  await settingStore.clear() // as the deletion does
  runInAction(() => (currentUserStore.at = 'at'))
  expect(getFirstRoute().route).toBe('AppNavigator')
  runInAction(() => (currentUserStore.at = ''))
  expect(getFirstRoute().route).toBe('ViewPageScreen')
})
