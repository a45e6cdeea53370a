/*
 * Tests what a touched, kept or arriving notice leads to, and how a user's push registration
 * follows sign-in, sign-out, permission and connection. Navigation, toasts and statistics are
 * replaced by spies that write to one shared `log`, so a test compares the order of effects as
 * well. Native modules are swapped for small fakes where a test needs their answers. The stores
 * are the real, shared ones: a test that changes the homes puts them back itself, and one that
 * calls `follow` also calls the function it returns.
 */
import { observable, runInAction } from 'mobx'
import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { EventTrackUtil } from '../../../connectivity/statistics/EventTrackUtil'
import { ZenDesk } from '../../../connectivity/user/ZenDesk'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import * as navigation from '../../../core/navigation/navigation'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { md5Hex } from '../../../core/util/crypto'
import type { PushPayload } from '../../../native/push'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { appLock } from '../../../core/session/appLock'
import { layers } from '../../../ui/overlays/layers'
import * as leavePages from '../../../ui/page/leaving'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { MessageDetailUtil } from '../centre/MessageDetailUtil'
import { follow } from '../follow'
import { noteArrivedOffer, openNotice, type PushService } from './openNotice'
import { openKeptNotices } from './notices'
import { pushRegistration } from './registration'

/**
 * An empty key makes `at` empty too, and the code under test takes that as signed out.
 */
const signIn = (apikey: string) => runInAction(() => Object.assign(currentUserStore, { apikey, at: apikey && 'token' }))
/** The pages opened, toasts shown and events counted, in this order. */
let log: unknown[] = []
/**
 * The original modules, kept because some tests put a fake in place of a whole module.
 */
const { PermissionsModule, PushModule, PushServiceModule } = NativeModules

beforeEach(() => {
  log = []
  vi.spyOn(navigation, 'dispatchNotifyNavigate').mockImplementation((...to) => void log.push(to))
  vi.spyOn(navigation, 'globalNavigate').mockImplementation((...to) => void log.push(to))
  vi.spyOn(navigation, 'globalPush').mockImplementation((...to) => void log.push(to))
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void log.push(text))
  // This port holds a reference of its own, so it is set after the spy is in place. Toasts about
  // failed requests then reach `log` too.
  HttpErrorCodes.ports.showToast = ToastUtil.showToast
  vi.spyOn(EventTrackUtil, 'submitNormalEventTracking').mockImplementation(async (name) => {
    log.push(name)
    // A reply with an error makes `trackOffer` send the event once more, so each counted offer
    // appears twice in `log`.
    return { error: 1 }
  })
  signIn('me')
})
afterEach(async () => {
  signIn('')
  // `restoreAllMocks` undoes spies, but not modules that a test has replaced by assignment.
  Object.assign(NativeModules, { PushModule, PushServiceModule })
  vi.restoreAllMocks()
  await DataStorageUtils.clear()
})

/** The log’s entry for the opened list of notices. */
const notices = ['MessageHomeScreen', { initialPage: 2 }]
/** The payload of a marketing notice; `clickAction` says what a touch opens. */
const offer = (clickAction?: object) => ({
  msg_type: 'marketingNotify_v2',
  ...(clickAction && { clickAction: JSON.stringify(clickAction) }),
})
// Each row has a name, a payload, the expected log and perhaps a push service, else `fcm`. The
// support desk's row relies on that default, as `openAnswer` then goes to the list without looking
// for the request. The home is called `Lake $& cabin` because a plain replacement string would
// turn `$&` into the matched `%string`.
test.each<[string, PushPayload | undefined, unknown[], PushService?]>([
  ['of an unknown kind', { msg_type: 'birthday' }, [notices]],
  ['without a payload', undefined, [notices]],
  ['for another user', { msg_type: 'birthday', apikey: 'other' }, []],
  ['in an envelope', { pushNotify: '{"msg_type":"birthday","apikey":"me"}' }, [notices]],
  ['that can’t be read', { pushNotify: '{' }, []],
  ['about a device without its home', { msg_type: 'smartLife', deviceid: 'd' }, [notices]],
  [
    'about a device in another home',
    { msg_type: 'smartLife', deviceid: 'd', deviceFamilyName: 'Lake $& cabin' },
    ['This device is in “Lake $& cabin”. Switch to that home first.'],
  ],
  ['from the support desk', { msg_type: 'zendeskReplyNotify_v2', ticketID: '1' }, [notices]],
  ['about a home that isn’t the user’s', { msg_type: 'shareNotify_v2', familyid: 'x' }, []],
  [
    'with a page',
    offer({ type: 'appWebView', url: 'https://a.test' }),
    ['pushClicked', ['SystemBrowserScreen', { webUrl: { uri: 'https://a.test' } }], 'pushClicked'],
  ],
  ['with an empty page', offer({ type: 'appWebView', url: '' }), ['pushClicked', 'pushClicked']],
  ['with an offer alone', offer(), ['pushClicked', notices, 'pushClicked']],
])('what opens when the user touches a notification %s', async (_, payload, expected, service = 'fcm') => {
  await openNotice(payload, service)
  // `openNotice` doesn't wait for the statistics. For an offer with a page the log gets
  // `pushClicked`, then the page, and the repeated `pushClicked` only after the first reply, so
  // the test lets pending promises finish.
  await new Promise((done) => setTimeout(done))
  expect(log).toEqual(expected)
})

test('if a notification’s device isn’t in the list of its home, the app says why: no answer, a late list, or a deleted device', async () => {
  const notice = { msg_type: 'smartLife', deviceid: 'd', deviceFamilyName: 'Maple Street' }
  // The name equals the notice's `deviceFamilyName`, so `openDevice` goes on to look for the
  // device instead of asking the user to switch homes.
  runInAction(() => Object.assign(homeStore, { currentHome: { id: 'm', name: 'Maple Street', familyType: 1 } }))
  runInAction(() => (ThingsStore.isKnownWhole = true))
  // The cloud answers differently each time: first a failure, then the device in home `m` although
  // the app's list lacks it, then no device at all. Each answer must give its own toast.
  const read = vi.spyOn(ThingHttp, 'getSingleThing').mockRejectedValueOnce({ error: 4000 })
  await openNotice(notice, 'fcm')
  read.mockResolvedValueOnce({ thingList: [{ itemType: 1, itemData: { family: { familyid: 'm' } } }] } as never)
  await openNotice(notice, 'fcm')
  read.mockResolvedValueOnce({ thingList: [] })
  await openNotice(notice, 'fcm')
  expect(log).toEqual([
    expect.stringContaining('Check your connection'),
    'Some devices haven’t loaded yet',
    'This device no longer exists',
  ])
  // The stores outlive the test and `afterEach` doesn't reset these values.
  runInAction(() => (ThingsStore.isKnownWhole = false))
  runInAction(() => Object.assign(homeStore, { currentHome: {} }))
})

test('a notification about a device that isn’t in this home leaves a half-filled form open', async () => {
  runInAction(() => Object.assign(homeStore, { currentHome: { id: 'm', name: 'My home', familyType: 1 } }))
  // The device isn't in the store but the home's name matches, so only the unsaved form keeps
  // `openDevice` from searching. The count of 0 shows that it stops before the search.
  const find = vi.spyOn(MessageDetailUtil, 'findMessageDevice')
  vi.spyOn(leavePages, 'hasUnsaved').mockReturnValue(true)
  await openNotice({ msg_type: 'smartLife', deviceid: 'd', deviceFamilyName: 'My home' }, 'fcm') // a friend's home, too
  expect([log, find.mock.calls.length]).toEqual([[notices], 0])
  runInAction(() => Object.assign(homeStore, { currentHome: {} }))
})

test('a touched notification opens only after the pattern lock is opened', async () => {
  const isLocked = observable.box(true)
  // The lock's state is an observable box, so that MobX reactions reading `isClosed` run again
  // when it opens.
  vi.spyOn(appLock, 'isClosed').mockImplementation(() => isLocked.get())
  const opening = openNotice({ msg_type: 'smartLife', deviceid: 'd', deviceFamilyName: 'Lake cabin' }, 'fcm')
  // Gives `openNotice` time to go too far. The log must still be empty, as it waits for the lock
  // before it reads the notice.
  await new Promise((done) => setTimeout(done))
  expect(log).toEqual([])
  isLocked.set(false)
  await opening
  // No current home has this name, so the toast about switching homes proves that the notice was
  // handled after unlocking.
  expect(log).toEqual([expect.stringContaining('Lake cabin')])
})

test('a touched alarm opens its device even while the home is still loading', async () => {
  const thing = { deviceid: 'd' } as Thing
  runInAction(() => Object.assign(homeStore, { currentHome: { id: 'm', name: 'Maple Street', familyType: 1 } }))
  // A placeholder for the type checker. The promise below runs its executor at once, so `answer`
  // is the real resolver before the notice is opened.
  let answer = (_thing: Thing) => {}
  vi.spyOn(MessageDetailUtil, 'findMessageDevice').mockReturnValue(new Promise((done) => (answer = done)))
  const open = vi.spyOn(MessageDetailUtil, 'openMessageDeviceDetail').mockReturnValue(undefined)
  const opening = openNotice({ msg_type: 'smartLife', deviceid: 'd', deviceFamilyName: 'Maple Street' }, 'fcm')
  await vi.waitFor(() => expect(layers.map(({ options }) => options.isBusy)).toEqual([true])) // the user sees the wait
  answer(thing)
  await opening
  // The device is the second argument, after the card made by `fromOutside`. The empty log shows
  // that neither a toast nor the list came up instead.
  expect([open.mock.lastCall?.[1], log]).toEqual([thing, []])
  runInAction(() => Object.assign(homeStore, { currentHome: {} }))
})

test('a notification about a share opens the user’s own home, or the list of notifications if that is already open', async () => {
  const [own, other] = [
    { id: 'own', name: 'Own', familyType: 1 },
    { id: 'guest', name: 'Guest', familyType: 2 },
  ]
  // The refused switch ends the test at a toast, without a home having to load.
  const asked = vi.spyOn(HomeHttp, 'httpSwitchHome').mockResolvedValue({ error: 500 })
  runInAction(() => Object.assign(homeStore, { homeList: [own, other], currentHome: own }))
  await openNotice({ msg_type: 'shareNotify_v2', familyid: 'own' }, 'apple')
  // `splice(0)` returns the entries and empties the log, so the second half starts afresh.
  expect(log.splice(0)).toEqual([notices])
  // Now the user is a guest in the current home, so the notice leads to the home page and asks for
  // a switch to `own`.
  runInAction(() => Object.assign(homeStore, { currentHome: other }))
  await openNotice({ msg_type: 'shareNotify_v2', familyid: 'own' }, 'apple')
  expect(asked).toHaveBeenCalledWith({ id: 'own' })
  expect(log).toEqual([['HomePageScreen'], 'Something went wrong on our side. Please try again later.'])
  runInAction(() => Object.assign(homeStore, { homeList: [], currentHome: {} }))
})

test('only offers are counted when they arrive', async () => {
  await noteArrivedOffer(offer())
  await noteArrivedOffer({ msg_type: 'birthday' })
  // Both entries come from the one offer, whose failed request is sent again. The birthday notice
  // adds none.
  expect(log).toEqual(['pushArrived', 'pushArrived'])
})

test('a notification that was touched while nobody was signed in opens after the sign-in, once', async () => {
  // Plays the part of the notice that Android keeps until it is cleared.
  let kept = '{"msg_type":"birthday"}'
  NativeModules['PushModule'] = {
    getPushCacheData: async () => kept,
    clearPushCacheData: () => void (kept = ''),
    getFcmPending: async () => false,
  }
  const settle = () => new Promise((done) => setTimeout(done, 10))
  signIn('')
  openKeptNotices()
  await settle()
  // Without a user the notice is read but not cleared, so it is still there for the sign-in.
  expect([kept, log]).toEqual(['{"msg_type":"birthday"}', []])
  signIn('me')
  openKeptNotices()
  // This call comes while the first is still running, so `opening ??=` starts nothing new. Without
  // that, both could read the text before it is cleared and open it twice.
  openKeptNotices()
  await vi.waitFor(() => expect(log).toEqual([notices]))
  openKeptNotices()
  await settle()
  expect([kept, log]).toEqual(['', [notices]])
})

test('the previous user’s push alias is removed before the next one is added', async () => {
  const aliases = new Set<string>()
  let isSilent = false
  NativeModules['PushModule'] = {
    addUserAlias: (alias: string) => void aliases.add(alias),
    clearAlias(alias: string) {
      // While silent, the fake keeps the alias and never answers.
      if (!isSilent) aliases.delete(alias)
      return isSilent ? new Promise(() => {}) : Promise.resolve(true)
    },
    getFcmToken: async () => undefined,
  }
  await pushRegistration.register()
  expect([...aliases]).toEqual([md5Hex('me')])

  // With fake timers the wait of 4000 ms passes at once. By then the removal must have given up
  // and returned false, though the service never answered.
  vi.useFakeTimers()
  isSilent = true
  const leaving = pushRegistration.clearPushAlias()
  await vi.advanceTimersByTimeAsync(4000)
  expect(await leaving).toBe(false)
  vi.useRealTimers()

  // The alias of `me` is still in the set after the failed removal, so registering `next` has to
  // remove it first.
  signIn('next')
  isSilent = false
  await pushRegistration.register()
  expect([...aliases]).toEqual([md5Hex('next')])
  await pushRegistration.clearPushAlias()
  expect(aliases.size).toBe(0)
})

test('a user who signs out and in again while being registered for notifications is registered again', async () => {
  let answer = (_isDone: boolean) => {}
  const register = vi.spyOn(pushRegistration, 'register').mockResolvedValue(true)
  // Only the first registration hangs until `answer` is called; later ones succeed at once.
  register.mockReturnValueOnce(new Promise((done) => (answer = done)))
  const stop = follow()
  // The sign-out falls into the pending registration, whose success must not count for the sign-in
  // that comes after it.
  signIn('')
  answer(true)
  await new Promise((done) => setTimeout(done))
  signIn('me')
  // Nothing is awaited after the sign-in, so the second registration has to begin within `signIn`
  // itself.
  stop()
  expect(register).toHaveBeenCalledTimes(2)
})

test('a user who allows notifications later in the phone’s settings gets them without a restart', async () => {
  const start = vi.fn()
  NativeModules['PushServiceModule'] = { initUMengSDK: start }
  const check = vi.spyOn(PermissionsModule, 'check').mockResolvedValue('denied')
  vi.spyOn(pushRegistration, 'register').mockResolvedValue(true)
  const stop = follow()
  const comeBack = async () => {
    // Going to the background first makes the second state a real return to the app.
    for (const state of ['background', 'active'] as const) AppStateStore._appStateChange(state)
    await new Promise((done) => setTimeout(done, 20))
  }
  await comeBack()
  expect(start).not.toHaveBeenCalled()
  check.mockResolvedValue('granted') // in the phone's own settings
  await comeBack()
  // A second return with the permission granted must not start the service again: exactly one call
  // is expected, with the hash of the user's key.
  await comeBack()
  await vi.waitFor(() => expect(start.mock.calls).toEqual([[md5Hex('me')]]))
  stop()
})

test('a user who has signed out offline gets no more notifications once the phone is online', async () => {
  const clearAlias = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(true)
  NativeModules['PushModule'] = { addUserAlias: () => undefined, clearAlias, getFcmToken: async () => undefined }
  const { ZenDeskModel } = NativeModules
  // Only the first call is replaced by a failure; later ones reach the module's own function.
  const leaving = vi.spyOn(ZenDeskModel, 'unRegistNotification').mockRejectedValueOnce(new Error('offline'))
  const connect = (isNetConnected: boolean) =>
    runInAction(() => Object.assign(netWorkStore.network, { isNetConnected }))
  await pushRegistration.register()
  connect(false)
  const stop = follow()
  signIn('')
  // `allSettled` lets the test go on even if these removals reject.
  await Promise.allSettled([pushRegistration.clearPushAlias(), ZenDesk.stopNotices()])
  const asked = () => [clearAlias.mock.calls.length, leaving.mock.calls.length]
  expect(asked()).toEqual([1, 1])
  connect(true)
  // Coming online must make `follow` repeat both removals, which takes the counts from 1 and 1 to
  // 2 and 2.
  await vi.waitFor(() => expect(asked()).toEqual([2, 2]))
  stop()
})
