/*
 * Follows a user's record through sign-in, restart, token renewal, sign-out and forgetting, by way
 * of real calls to secure and plain storage. A restart or a second browser tab is simply another
 * store over the same storage, so what it finds shows what was really written. The cloud is
 * replaced by fakes put into `ports`. Storage outlives a single test's stores, which is why it is
 * emptied after each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { secretNames, tokenLifetime } from '../config/session'
import { DataMaskingManager } from '../log/DataMaskingManager'
import { keyValue } from '../storage/keyValue'
import { secureStorage } from '../storage/secureStorage'
import { getEncryptedAccount, getEncryptedAccountHaveHaveCountryCode } from './accountText'
import { CurrentUserStore, type SignInReply } from './CurrentUserStore'
import { localeStore } from './LocaleStore'

/**
 * Tokens are made from the `apikey`, so that "me" gets "at-me" and "rt-me" and a test can tell
 * whose they are. `more` comes last and can override the other user fields.
 */
const reply = (apikey: string, email: string, more = {}): SignInReply => ({
  at: `at-${apikey}`,
  rt: `rt-${apikey}`,
  region: 'eu',
  user: { apikey, countryCode: '+49', email, ...more },
})
/** Creates the store as at the next start of the app. */
async function restart(ports: CurrentUserStore['ports'] = {}) {
  const store = new CurrentUserStore()
  // The ports must be in place before `init`, since loading an old record can already ask for new
  // tokens.
  Object.assign(store.ports, ports)
  const found = await store.init()
  // The renewal that a start sets off may still be running when `init` returns; tests look at its
  // outcome, so it is awaited here.
  await store.afterLoad
  return { store, found }
}
const signIn = async (...user: Parameters<typeof reply>) => {
  const store = new CurrentUserStore()
  await store.saveUser(reply(...user), { email: user[1] })
  return store
}

beforeEach(() => {
  // Only `Date` is faked. Timers stay real, so that code that waits for a timeout still goes on.
  vi.useFakeTimers({ toFake: ['Date'], now: 1_700_000_000_000 })
})
afterEach(async () => {
  vi.useRealTimers()
  await new CurrentUserStore().clear()
  await keyValue.removeMany(await keyValue.getAllKeys())
})

test('a sign-in survives a restart, and plain storage shows nothing of it', async () => {
  await signIn('me', 'me@a.b')
  const { store, found } = await restart()
  expect(found).toBe(true)
  expect(store).toMatchObject({
    at: 'at-me',
    rt: 'rt-me',
    apikey: 'me',
    userRegion: 'eu',
    currentLoginAccount: 'me@a.b',
  })
  // Reads back whatever plain storage holds, under any key. The pattern matches both "at-me" and
  // "rt-me".
  const texts = await Promise.all((await keyValue.getAllKeys()).map((key) => keyValue.getItem(key)))
  expect(texts.join()).not.toMatch(/[ar]t-me/)
  expect(await secureStorage.getItem(secretNames.users)).not.toMatch(/[ar]t-me/)
})

test('an unreadable record, or one of an earlier installation, starts signed out', async () => {
  await signIn('me', 'me@a.b')
  // Kept for the second half of the test, which needs an intact record.
  const record = (await secureStorage.getItem(secretNames.user))!
  await secureStorage.setItem(secretNames.user, '{"at":')
  expect(await restart()).toMatchObject({ found: false, store: { at: '' } })

  // Emptying plain storage alone imitates a new installation: on iOS the keychain outlives the
  // app. The good record then goes back, so its content can't be the reason for starting signed
  // out.
  await keyValue.removeMany(await keyValue.getAllKeys())
  await secureStorage.setItem(secretNames.user, record)
  expect(await restart()).toMatchObject({ found: false, store: { at: '' } })
})

test('tokens are renewed after 25 days, and only both together', async () => {
  await signIn('me', 'me@a.b')
  // An answer with an access token but an empty refresh token: using half of it would leave a pair
  // that doesn't belong together.
  const refreshAt = vi.fn(async () => ({ error: 0, data: { at: 'new', rt: '' } }))
  // One millisecond short of the lifetime nothing is due; the single millisecond added below
  // reaches the limit exactly.
  vi.setSystemTime(Date.now() + tokenLifetime - 1)
  await restart({ refreshAt })
  expect(refreshAt).not.toHaveBeenCalled()

  vi.setSystemTime(Date.now() + 1)
  expect((await restart({ refreshAt })).store.at).toBe('at-me')
  expect(refreshAt).toHaveBeenCalledWith('at-me', 'rt-me')

  refreshAt.mockResolvedValue({ error: 0, data: { at: 'new', rt: 'newer' } })
  await restart({ refreshAt })
  // Forgets the earlier calls but keeps the answer. The renewal has stored a new time, so the next
  // start must not ask again.
  refreshAt.mockClear()
  const { store } = await restart({ refreshAt })
  await store.refresUserAt(undefined, undefined) // a new password whose answer has none
  expect(store).toMatchObject({ at: 'new', rt: 'newer' })
  expect(refreshAt).not.toHaveBeenCalled()
})

test('simultaneous calls for new tokens share one request and its result', async () => {
  const store = await signIn('me', 'me@a.b')
  const refreshAt = vi.fn(async () => ({ error: 0, data: { at: 'new', rt: 'newer' } }))
  store.ports.refreshAt = refreshAt
  expect(await Promise.all([store.renewTokens(), store.renewTokens()])).toEqual([true, true])
  // "at-me" has been replaced already, so a caller that still holds it gets success without a
  // second request.
  expect([await store.renewTokens('at-me'), refreshAt.mock.calls]).toEqual([true, [['at-me', 'rt-me']]])
  refreshAt.mockRejectedValue(new Error('silent'))
  expect([await store.renewTokens(), store.at, store.isRefused]).toEqual([false, 'new', false])
  // A failed connection, above, and these codes mean "try again later": the renewal fails, but the
  // tokens don't count as refused. Of the codes tried here, only 402 does that.
  for (const error of [429, 500, 4000]) {
    refreshAt.mockResolvedValue({ error } as never)
    expect([await store.renewTokens(), store.isRefused]).toEqual([false, false])
  }
  refreshAt.mockResolvedValue({ error: 402 } as never)
  expect([await store.renewTokens(), store.isRefused]).toEqual([false, true])
})

test('a refused token is only replaced for its own user', async () => {
  const store = await signIn('me', 'me@a.b')
  store.ports.refreshAt = vi.fn(async () => ({ error: 0, data: { at: 'new', rt: 'newer' } }))
  // Three requests that were turned down, named by the token they were sent with. The first two
  // wait for the same renewal; "another" was never a token of this user and gets nothing.
  const late = ['at-me', 'at-me', 'another'].map((at) => store.replaceToken(at))
  expect(await Promise.all(late)).toEqual(['new', 'new', undefined])
  expect(await store.replaceToken('at-me')).toBe('new')
  // Once somebody else has signed in, the old token must lead nowhere, or a late request of "me"
  // would be repeated in the name of "you".
  await store.saveUser(reply('you', 'you@a.b'))
  expect(await store.replaceToken('at-me')).toBeUndefined()
  expect(store.ports.refreshAt).toHaveBeenCalledOnce()
})

test('two tabs of one user keep each other’s changes, and share new tokens', async () => {
  await signIn('me', 'me@a.b')
  const refreshAt = vi.fn(async () => ({ error: 0, data: { at: 'new', rt: 'newer' } }))
  const [{ store: one }, { store: two }] = [await restart({ refreshAt }), await restart({ refreshAt })]
  // Both stores hold "at-me" and want to replace it at the same moment, while one of them also
  // writes a country. One request must serve both, and neither write may undo the other.
  await Promise.all([one.renewTokens(), two.renewTokens(), one.changeUserCountry('DE')])
  expect(refreshAt).toHaveBeenCalledOnce()
  await two.takeStored(true) // each tab is told about the other one's writes
  await two.changedEmailAdAccept(true)
  await one.takeStored(true)
  await one.changedAppForumEnterHide(false)
  const kept = { at: 'new', rt: 'newer', country: 'DE', acceptEmailAd: true, appForumEnterHide: false }
  // Compares a store in use with a newly started one, so that memory and storage must agree on the
  // changes of both tabs.
  expect([one, (await restart()).store]).toMatchObject([kept, kept])
  expect(await two.replaceToken('at-me')).toBe('new')
})

test('new tokens that couldn’t be stored stay in use, and are stored with the next change', async () => {
  await signIn('me', 'me@a.b')
  const { store } = await restart({ refreshAt: async () => ({ error: 0, data: { at: 'new', rt: 'newer' } }) })
  // The renewal succeeds in the cloud but can't be written. It must not throw, since the new pair
  // is now the one to use.
  const setItem = vi.spyOn(secureStorage, 'setItem').mockRejectedValue(new Error('full'))
  await store.renewTokens()
  setItem.mockRestore()
  // An unrelated change has to carry the unsaved tokens along; otherwise the restart below would
  // find "at-me" again.
  await store.changeUserCountry('DE')
  expect([store, (await restart()).store]).toMatchObject([{ at: 'new' }, { at: 'new', rt: 'newer', country: 'DE' }])
})

test('a tab that finds its user signed out neither writes nor renews tokens', async () => {
  await signIn('me', 'me@a.b')
  const shareTokens = vi.fn()
  const refreshAt = async () => ({ error: 0, data: { at: 'new', rt: 'newer' } })
  const [{ store: one }, { store: two }] = [await restart(), await restart({ refreshAt, shareTokens })]
  await one.exitCurrentUser()
  await two.renewTokens()
  await two.changeUserCountry('DE')
  expect(shareTokens).not.toHaveBeenCalled()
  // The second tab keeps its token in memory and only marks itself as overruled. Had it written
  // its own record, the restart below would be signed in again.
  expect(two).toMatchObject({ at: 'at-me', isOverruled: true })
  expect((await restart()).store.at).toBe('')
})

test('a user who has signed out stays signed out, however old the record', async () => {
  const shareTokens = vi.fn()
  const store = await signIn('me', 'me@a.b')
  store.ports.shareTokens = shareTokens
  await store.exitCurrentUser()
  expect(shareTokens).toHaveBeenCalledWith({ at: '', rt: '' })
  expect(DataMaskingManager.maskingList).toEqual([]) // it is stored, and the next user of this browser could read it

  // By age alone the record is long due for renewal, so only the sign-out can keep `refreshAt`
  // from being called.
  vi.setSystemTime(Date.now() + 2 * tokenLifetime)
  const refreshAt = vi.fn()
  const next = await restart({ refreshAt })
  // `found` tells that there is a record, not that somebody is signed in: the `apikey` is still
  // there, the tokens are empty.
  expect(next).toMatchObject({ found: true, store: { at: '', rt: '', apikey: 'me' } })
  expect(refreshAt).not.toHaveBeenCalled()
})

test('an account gets back the values stored for it on this phone, a guest doesn’t get another guest’s', async () => {
  const store = await signIn('me', 'me@a.b')
  store.ezvizToken = 'camera'
  await Promise.all([store.changedEmailAdAccept(true), store.setGestureParams('123', 'password')])
  await store.exitCurrentUser()
  const again = await signIn('me', 'me@a.b')
  expect(again).toMatchObject({ ezvizToken: 'camera', acceptEmailAd: true })
  expect(await again.getGestureParams('password')).toBe('123')

  // An empty e-mail address, with no phone number, makes the user a guest. The second guest has
  // another `apikey` and must start with nothing of the first one's.
  const guest = await signIn('guest-1', '')
  expect(guest).toMatchObject({ isAnonyMousLogin: true, ezvizToken: '' })
  guest.ezvizToken = 'first'
  await Promise.all([guest.changeUserCountry('DE'), guest.setGestureParams('456', 'password')])
  const other = await signIn('guest-2', '')
  expect(other.ezvizToken).toBe('')
  expect(await other.getGestureParams('password')).toBeNull()
})

test('the cloud’s e-mail address and phone number replace the old ones, and the account keeps its stored values', async () => {
  const store = await signIn('me', 'old@a.b')
  await store.setGestureParams('123', 'password')
  await store.takeProfile({ email: 'new@a.b', phoneNumber: '+49555', nickname: 'Ann' }, 'me')
  await store.takeProfile({ email: 'late@a.b' }, 'another user')
  const names = { email: 'new@a.b', phoneNumber: '+49555', nickname: 'Ann', currentLoginAccount: 'new@a.b' }
  expect((await restart()).store).toMatchObject(names)
  // The gesture was set under the old address. It is still found because gestures are kept by
  // `apikey`, not by account name.
  expect(await store.getGestureParams('password')).toBe('123')
})

test('a guest stays one until the profile has a real name', async () => {
  // `trialNames` lists names that don't count as real. A profile with one of them leaves the
  // address empty and the user a guest.
  const guest = await signIn('guest', '', { trialNames: ['trial-7@x.y'] })
  await guest.takeProfile({ email: 'trial-7@x.y' }, 'guest')
  expect(guest).toMatchObject({ isAnonyMousLogin: true, email: '' })
  await guest.takeProfile({ email: 'me@a.b' }, 'guest')
  expect(guest).toMatchObject({ isAnonyMousLogin: false, email: 'me@a.b', currentLoginAccount: 'me@a.b' })
})

test('invalid fields of the cloud’s answer become texts', async () => {
  // A number turns into its digits, while a missing value or an object turns into an empty text.
  const odd = { nickname: 7, countryCode: undefined, phoneNumber: { a: 1 } } as never
  expect(await signIn('me', 'me@a.b', odd)).toMatchObject({ nickname: '7', countryCode: '', phoneNumber: '' })
})

test.each([8, 25])(
  'a keychain that can’t be read %i times neither signs the user out nor forgets anything',
  async (times) => {
    const before = await signIn('me', 'me@a.b')
    await before.changedEmailAdAccept(true)
    // Takes hold of the real function first; the mock would otherwise call itself without end.
    // Waits between attempts shrink to nothing, which keeps the test short.
    const { setTimeout } = globalThis
    const clock = vi.spyOn(globalThis, 'setTimeout').mockImplementation((then) => setTimeout(then, 0))
    const getItem = vi.spyOn(secureStorage, 'getItem')
    // Queues this many failures, after which reads reach the real storage again.
    const refuseReads = (count: number) => {
      for (let left = count; left > 0; left--) getItem.mockRejectedValueOnce(new Error('busy'))
    }
    refuseReads(8)
    expect(await restart()).toMatchObject({ found: true, store: { at: 'at-me' } })
    refuseReads(times)
    // With this many failures the sign-in itself may fail, which is allowed. What matters is that
    // it doesn't replace the stored values with empty ones.
    await signIn('me', 'me@a.b').catch(() => undefined)
    // Also drops failures that are still queued, so that the last restart reads undisturbed.
    getItem.mockRestore()
    clock.mockRestore()
    expect((await restart()).store.acceptEmailAd).toBe(true)
  },
)

test('changes made at the same time are all stored', async () => {
  const store = await signIn('me', 'me@a.b')
  // None of these waits for the one before. If each wrote back a copy read at the start, the last
  // to finish would wipe out the others.
  await Promise.all([
    store.setGestureParams('123', 'password'),
    store.setGestureParams(true, 'passwordSwitch'),
    store.changeUserCountry('DE'),
    store.changedAppForumEnterHide(false),
    store.changeTimeZone(undefined),
  ])
  expect(await store.getUserGestureMap()).toEqual({ me: { password: '123', passwordSwitch: true } })
  expect((await restart()).store).toMatchObject({ country: 'DE', appForumEnterHide: false })
})

test('a forgotten account leaves nothing behind', async () => {
  const store = await signIn('me', 'me@a.b')
  await store.setGestureParams('123', 'password')
  await store.clear()
  expect(store).toMatchObject({ at: '', apikey: '', appForumEnterHide: true, timezone: {} })
  // Goes through the names in `secretNames`, so a secret added there must be cleared too, and
  // makes this list longer.
  expect(await Promise.all(Object.values(secretNames).map((name) => secureStorage.getItem(name)))).toEqual([
    null,
    null,
    null,
  ])
})

test('the times of sent codes are stored, or kept in memory where accounts may be phone numbers or e-mail addresses', async () => {
  await localeStore.changeCountry('DE', '+49')
  const store = await signIn('me', 'me@a.b')
  await store.saveOperateSMSInfo({ 'me@a.blogin': 1, 'me@a.blogout': 2 })
  await store.deleteOperateSMSInfo('login', 'me@a.b')
  expect(await (await restart()).store.getOperateSMSInfo()).toEqual({ 'me@a.blogout': 2 })

  await localeStore.changeCountry('PH', '+63')
  const phoneUser = await signIn('you', '', { phoneNumber: '+63555', countryCode: '+63' })
  // Set by hand, because `reply` puts its users in "eu". Region "as" with +63 is a place where an
  // account may be either kind.
  phoneUser.userRegion = 'as'
  await phoneUser.saveOperateSMSInfo({ '555login': '1-0' })
  expect(phoneUser.smsInfo).toEqual({ '555login': '1-0' })
  // The country code is cut from "+63555", which leaves "555"; an e-mail address stays as it is.
  expect([phoneUser, store].map((user) => user.getNoCountryCodeAccount())).toEqual(['555', 'me@a.b'])
})

test.each([
  ['', undefined, undefined],
  ['abcd@x.y', 'a***@x.y', 'a***@x.y'],
  ['abcdefghi@x.y', 'abc****hi@x.y', 'abc****hi@x.y'],
  ['5551', '5 ***', '5551'],
  ['+8613800138000', '+86 ****  0138 000', '+86138 ****  8000 '],
])('%s is shown with its middle hidden', (account, hidden, withCode) => {
  // The two functions differ for phone numbers: "5551" becomes "5 ***" in the first and stays
  // whole in the second. The spaces in the expected texts count, also the one at the end.
  expect(getEncryptedAccount(account)).toBe(hidden)
  expect(getEncryptedAccountHaveHaveCountryCode(account)).toBe(withCode)
})
