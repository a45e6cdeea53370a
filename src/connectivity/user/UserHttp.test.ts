/*
 * Calls the account requests of `UserHttp` with a mocked `fetch` and compares what they send:
 * path, method, query and authorization. `beforeEach` gives each test a fresh mock and an http
 * context for the region eu, and a test replaces the answer or the context where its case needs
 * another one. The last test sends nothing and checks which kinds of account `AuthRegionUtils`
 * allows per region.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getHostConfig } from '../../core/config/connectivity'
import { AuthRegionUtils } from '../../core/session/AuthRegionUtils'
import { setHttpContext } from '../http/context'
import { V2ApiPaths } from '../http/paths'
import { UserHttp } from './UserHttp'

const server = vi.fn<typeof fetch>()
const getCall = () => {
  const [url, options] = server.mock.lastCall as [string, { method: string; headers: Record<string, string> }]
  const { pathname, search } = new URL(url)
  // The local hosts put `/region/eu` before the path; without it the rest can be compared with
  // `V2ApiPaths`.
  return { path: pathname.replace('/region/eu', ''), search, ...options, auth: options.headers['Authorization'] }
}

beforeEach(() => {
  // The body of a `Response` can be read only once, so each call has to create a new one.
  vi.stubGlobal(
    'fetch',
    server.mockReset().mockImplementation(async () => new Response('{"error":0}')),
  )
  // This token differs from the `at` that the tests pass, so `Bearer at` proves that the passed
  // token is the one sent.
  setHttpContext({ isNetConnected: true, at: 'current', uniqueId: '', config: getHostConfig('eu') })
})
afterEach(() => {
  vi.unstubAllGlobals()
})

const account = { email: 'a@b.c', countryCode: '+49', lang: 'en' } as const
const reset = { email: 'a@b.c', password: 'p', verificationCode: '1' }
const code = (type: number) => ({ type, countryCode: '+49', email: 'a@b.c' })

// `deleteUser` only signs out, while `logout` deletes the account. An empty `countryCode` still
// registers, as the presence of the key decides. Codes of type 1 and 6 are signed even with a
// token; type 5 uses the token if there is one.
test.each<[string, () => Promise<unknown>, keyof typeof V2ApiPaths, RegExp]>([
  ['a password sign-in', () => UserHttp.login(account, 'default'), 'LOGIN', /^Sign ./],
  ['a sign-in by code', () => UserHttp.login(account, 'phoneLogin'), 'SMS_LOGIN', /^Sign ./],
  ['a registration', () => UserHttp.registerAndReset({ ...reset, countryCode: '' }), 'REGISTER', /^Sign ./],
  ['a reset', () => UserHttp.registerAndReset(reset), 'RESET_PASSWORD', /^Sign ./],
  ['a reset code', () => UserHttp.sms(code(1), 'at'), 'GET_SMS', /^Sign ./],
  ['a trial code', () => UserHttp.sms(code(6), 'at'), 'GET_SMS', /^Sign ./],
  ['a binding code', () => UserHttp.sms(code(5), 'at'), 'GET_SMS', /^Bearer at$/],
  ['a binding code without a token', () => UserHttp.sms(code(5)), 'GET_SMS', /^Sign ./],
  ['a sign-out', () => UserHttp.deleteUser('at'), 'LOGOUT', /^Bearer at$/],
  ['a deletion', () => UserHttp.logout({ verificationCode: '1' }, 'at'), 'DELETE_ACCOUNT', /^Bearer at$/],
  ['refused domains', () => UserHttp.getWrongEmailSuffixRequest(), 'PUBLIC_INVALID_EMAIL_DOMAIN', /^Sign ./],
])('%s goes to its path with its authorization', async (_, act, path, authorization) => {
  await act()
  expect(getCall()).toMatchObject({ path: V2ApiPaths[path], auth: expect.stringMatching(authorization) })
})

test.each([
  ['a registration', () => UserHttp.registerAndReset({ ...reset, countryCode: '' }), 'rejected'],
  ['a new name', () => UserHttp.updateUserAccount(reset, 'at'), 'rejected'],
  ['another password', () => UserHttp.modifyPassword({ oldPassword: 'a', newPassword: 'b' }, 'at'), 'rejected'],
  ['a guest’s sign-in', () => UserHttp.anonymousLogin(), 'fulfilled'],
  ['the check of a code', () => UserHttp.userVerifyAccount({}, 'at'), 'fulfilled'],
])('%s that gets lost doesn’t keep the user waiting for half a minute', async (_, ask, status) => {
  vi.useFakeTimers()
  // Only the first call hangs. Reading requests are sent again after 4 seconds and get the default
  // answer; writing ones give up after 5, so 6 seconds cover both.
  server.mockReturnValueOnce(new Promise(() => {}))
  // `allSettled` attaches its handler before the clock moves, or a rejection would count as
  // unhandled.
  const outcome = Promise.allSettled([ask()])
  await vi.advanceTimersByTimeAsync(6000)
  vi.useRealTimers()
  expect((await outcome)[0].status).toBe(status)
})

test('tokens are requested also while the phone is offline, and a failure resolves with undefined', async () => {
  setHttpContext({ isNetConnected: false, at: '', uniqueId: '', config: getHostConfig('eu') })
  await UserHttp.refreshOtherClientAt('at', 'rt', 'watch')
  expect(getCall().headers).toMatchObject({ 'X-QX-Appid': 'watch', Authorization: 'Bearer at' })
  await UserHttp.getClientAt({ appid: 'watch' }, 'at')
  expect(getCall()).toMatchObject({ method: 'GET', search: '?appid=watch' })
  // This answers all further calls, so a repeated request would fail too.
  server.mockResolvedValue(new Response('', { status: 500 }))
  expect(await UserHttp.refreshAt('at', 'rt')).toBeUndefined()
})

test('accounts are phone numbers or e-mail addresses, depending on the region', () => {
  const { getLoginWay, getRegistWay } = AuthRegionUtils
  expect(['cn', 'as', 'ir', 'us'].map(getLoginWay)).toEqual(['PHONE_NUMBER', 'BOTH', 'EMAIL', 'EMAIL'])
  // Signing in and registering differ: `as` takes both at the sign-in but only e-mail with +86
  // here, and `ir` the reverse with +98.
  const ways = [getRegistWay('as', '+86'), getRegistWay('ir', '+98'), getRegistWay('us', '+63'), getRegistWay('cn', '')]
  expect(ways).toEqual(['EMAIL', 'BOTH', 'EMAIL', 'PHONE_NUMBER'])
})
