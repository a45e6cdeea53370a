/*
 * Runs the real stores, requests and storage together, joined by `connectSession`, with only
 * `fetch` mocked. The first test follows an account from the sign-in through failing and offline
 * requests, then searches everything that was logged, called or stored for secrets. The second
 * checks that an empty profile leaves the account as it was. The stores are shared by the tests,
 * so `afterEach` has to bring them back to their initial state.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getHostConfig } from '../../core/config/connectivity'
import { waiting } from '../../core/log/sink'
import { currentUserStore, type SignInReply } from '../../core/session/CurrentUserStore'
import { localeStore } from '../../core/session/LocaleStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { settingStore } from '../../core/session/SettingStore'
import { keyValue } from '../../core/storage/keyValue'
import { HostConfigStore } from '../region/HostConfigStore'
import { connectSession } from './connectSession'
import { readProfile } from './readProfile'
import { UserHttp } from './UserHttp'

/**
 * Each secret in this file begins with `secret-`, so that one search finds them all. A new secret
 * needs the same prefix to be covered.
 */
const account: SignInReply = {
  at: 'secret-at',
  rt: 'secret-rt',
  region: 'us',
  user: { apikey: 'me', countryCode: '+1', email: 'me@a.b' },
}
const server = vi.fn<typeof fetch>()

beforeEach(() => {
  // Empties the shared array in place, as an import can't be assigned a new one.
  waiting.splice(0)
  vi.stubGlobal('fetch', server.mockReset())
  server.mockImplementation(async () => new Response(JSON.stringify({ error: 0, data: account })))
  connectSession()
})
afterEach(async () => {
  vi.unstubAllGlobals()
  netWorkStore.network.isNetConnected = true
  await currentUserStore.clear()
  await HostConfigStore.updateHost('')
  await localeStore.clear()
  // Comes last, so that it also removes what the stores may write while they are cleared.
  await keyValue.removeMany(await keyValue.getAllKeys())
})

test('a whole sign-in leaves no secret in logs, addresses or plain storage', async () => {
  const typed = { lang: 'en', countryCode: '+1', email: 'me@a.b', password: 'secret-password' } as const
  const { data } = await UserHttp.login(typed, 'default')
  await currentUserStore.saveUser(data!, typed)
  await HostConfigStore.updateHost(data!.region)
  await settingStore.updateSetting()
  const [url, options] = server.mock.lastCall!
  expect(url).toContain(getHostConfig('us').v2)
  expect(options?.headers).toHaveProperty('Authorization', 'Bearer secret-at')

  await currentUserStore.setGestureParams('secret-pattern', 'password')
  await netWorkStore.saveStorageWifiInfo({ ssid: 'home', bssid: '', password: 'secret-wifi', isRemember: true })
  // This answer isn't JSON and contains a secret itself, so a failure that logs the body would be
  // noticed.
  server.mockImplementation(async () => new Response('secret-reply'))
  await UserHttp.refreshAt('secret-at', 'secret-rt')
  await expect(UserHttp.logout({ verificationCode: 'secret-code' }, 'secret-at')).rejects.toThrow()
  netWorkStore.network.isNetConnected = false
  await expect(UserHttp.getUserProfile('secret-at')).rejects.toHaveProperty('error', 4001)

  const stored = await Promise.all((await keyValue.getAllKeys()).map((key) => keyValue.getItem(key)))
  const seen = [...waiting.map(({ source }) => source), ...server.mock.calls.map(([address]) => address), ...stored]
  // Proves that something was collected: the next check would also pass with an empty list.
  expect(seen.join('\n')).toContain('/v2/refresh-user-token')
  expect(seen.join('\n')).not.toContain('secret-')
})

test('an answer without a profile changes nothing', async () => {
  await currentUserStore.saveUser(account)
  await currentUserStore.changeUserCountry('US')
  server.mockImplementation(async () => new Response('{"error":0,"data":{}}'))
  // The reply has `error` 0 but no `user`, so `readProfile` skips `takeProfile` and returns the
  // reply.
  await readProfile()
  expect(currentUserStore).toMatchObject({ at: 'secret-at', email: 'me@a.b', country: 'US' })
})
