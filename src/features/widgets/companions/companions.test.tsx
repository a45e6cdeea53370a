/*
 * Exercises the iPhone's companions through their public methods: the tokens and device list of
 * the watch, the voice commands in the app group, and what is reported to the statistics. The
 * objects under test share the current user, the secrets and the key-value storage. The hooks
 * therefore sign in a user on iOS before a test and empty that state after it. Cloud answers to
 * token requests come from one spy, and the tests queue them in the order in which the requests
 * will be made.
 */
import { runInAction } from 'mobx'
import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { secrets } from '../../../core/session/secrets'
import { keyValue } from '../../../core/storage/keyValue'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { phone } from '../../../native/phone'
import { GroupStorage } from '../../../native/widgets'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { AppGroupManager } from './AppGroupManager'
import { ClientTokens } from './ClientTokens'
import { WatchSyncManager } from './WatchSyncManager'
import { watchThings } from './watchThings'

const tokenRequest = vi.spyOn(UserHttp, 'getClientAt')
/** Lets the cloud answer the next request for a companion's tokens with this one. */
const answerWithToken = (at: string) =>
  tokenRequest.mockResolvedValueOnce({ error: 0, data: { at, rt: `${at} rt` } } as never)
/**
 * An empty key makes `at` empty too, since `'' && …` is `''`, so `signIn('')` is a sign-out.
 * `signIn('ann')` sets `at` to "token of ann".
 */
const signIn = (apikey: string) => Object.assign(currentUserStore, { at: apikey && `token of ${apikey}`, apikey })

beforeEach(() => {
  phone.os = 'ios'
  signIn('alex')
})
afterEach(async () => {
  phone.os = 'android'
  signIn('')
  vi.clearAllMocks()
  // `clearAllMocks` forgets the recorded calls. The reset also drops answers that were queued but
  // not used, which would otherwise reach the next test.
  tokenRequest.mockReset()
  await secrets.clear()
  await keyValue.clear()
})

test('the watch’s tokens are stored for the user who was signed in, and not used for another', async () => {
  const create = () => new ClientTokens('tokens of the watch', 'watch')
  answerWithToken('first')
  const tokens = create()
  await tokens.provide()
  // A second object with the same storage key stands for a restart of the app. It finds the stored
  // pair, so the count of requests stays at 1.
  const restarted = create()
  await restarted.provide()
  expect([tokens.pair.at, restarted.pair.at, tokenRequest.mock.calls.length]).toEqual(['first', 'first', 1])

  // The change of user alone empties the pair: it reads as '' before `provide` is called again.
  signIn('ann')
  expect(restarted.pair.at).toBe('')
  answerWithToken('second')
  await restarted.provide()
  expect(restarted.pair).toEqual({ at: 'second', rt: 'second rt' })

  tokenRequest.mockResolvedValueOnce({ error: 500 } as never)
  await restarted.renew()
  expect(restarted.pair.at).toBe('second') // refused: the old ones may still do
  // No answer at all is treated differently from an error code: the pair goes from memory and from
  // the secrets.
  tokenRequest.mockResolvedValueOnce(undefined)
  await restarted.renew()
  expect([restarted.pair.at, await secrets.read('tokens of the watch')]).toEqual(['', null])
})

test('tokens that arrive after their user has signed out aren’t stored', async () => {
  const tokens = new ClientTokens('tokens of the watch', 'watch')
  let reply = (_: unknown): void => undefined
  // A promise runs its executor at once, so `reply` is already the real resolver before `provide`
  // makes its request.
  tokenRequest.mockReturnValueOnce(new Promise((done) => (reply = done)) as never)
  const providing = tokens.provide()
  // The user may change only once the request is under way. Signing in earlier would let the
  // request start for "ann", and its answer would rightly be stored.
  await vi.waitFor(() => expect(tokenRequest).toHaveBeenCalled())
  signIn('ann')
  reply({ error: 0, data: { at: 'late', rt: 'late' } })
  await providing
  expect([tokens.pair.at, await secrets.read('tokens of the watch')]).toEqual(['', null])
})

test('a scene’s voice command is stored as long as the scene exists, and follows other phones; Android has none', () => {
  const stored = vi.spyOn(NativeModules['GroupStorage'], 'setValue')
  const task = (type: string, objects: object[], device?: object) => ({
    type,
    localDeviceTask: { device, getSiriObj: () => objects },
  })
  // Only the "localDevice" task adds to the voice command: the `{}` of the "device" task is
  // missing from what is stored for "a" below.
  const scene = {
    id: 'a',
    taskList: [task('localDevice', [{ frame: 1 }]), task('device', [{}])],
  } as never as SceneEntity
  // The first argument is the whole map of scenes, so each comparison also proves that the other
  // scenes were left as they were.
  const last = () => stored.mock.calls.at(-1)?.[0]
  AppGroupManager.setSceneSiriList(scene)
  AppGroupManager.setSceneSiriList({ id: 'b', taskList: [] })
  expect(last()).toEqual({ a: [{ frame: 1 }], b: [] })
  // Scene "c" has no entry, so nothing is written and the count stays at 2.
  AppGroupManager.removeSceneSiri({ id: 'c' })
  expect(stored).toHaveBeenCalledTimes(2)
  AppGroupManager.removeSceneSiri(scene)
  expect(last()).toEqual({ b: [] })
  AppGroupManager.setSceneSiriList(scene)
  // "b" has its device and gets the new frame 2. "a" comes without a device and without commands,
  // and keeps its stored frame 1. "new" was never stored here, so the renewal doesn't add it.
  const changed = { id: 'b', taskList: [task('localDevice', [{ frame: 2 }], {})] }
  const elsewhere = { id: 'a', taskList: [task('localDevice', [])] }
  AppGroupManager.renewSceneSiri([changed, elsewhere, { id: 'new', taskList: [] }] as never[])
  expect(last()).toEqual({ a: [{ frame: 1 }], b: [{ frame: 2 }] })
  // A stored scene that is missing from the list no longer exists: "a" goes, "b" stays.
  AppGroupManager.renewSceneSiri([changed] as never[])
  expect(last()).toEqual({ b: [{ frame: 2 }] })
  phone.os = 'android'
  // Forgets the earlier writes, so that the check below counts only the call made on Android.
  stored.mockClear()
  AppGroupManager.setSceneSiriList(scene)
  expect(stored).not.toHaveBeenCalled()
})

test('a user’s voice commands are put away at the sign-out, and restored only for the same user', async () => {
  const read = () =>
    GroupStorage.getItemByKey(StorageKeys.APP_GROUP_SCENE_SIRI_LIST, StorageKeys.IOS_APP_GROUP_BUNDLE_ID)
  await AppGroupManager.bringBackVoice('me')
  const localDeviceTask = { getSiriObj: () => [{ frame: 1 }] }
  AppGroupManager.setSceneSiriList({ id: 'a', taskList: [{ type: 'localDevice', localDeviceTask }] } as never)
  await AppGroupManager.putVoiceAside()
  // An absent entry may read as undefined or null; `?? null` accepts both.
  expect(read() ?? null).toBeNull()
  // Another user comes and goes in between, with no commands. This must neither show those of "me"
  // nor overwrite what was put aside for them.
  await AppGroupManager.bringBackVoice('other')
  await AppGroupManager.putVoiceAside()
  expect(read() ?? null).toBeNull()
  await AppGroupManager.bringBackVoice('me')
  expect(read()).toMatchObject({ a: [{ frame: 1 }] })
  // The hook after each test doesn't empty the app group, so the restored commands are removed
  // here.
  AppGroupManager.removeAllData()
})

test('removing one device from the watch keeps the others, even if the home has only partly loaded', async () => {
  const setKnownWhole = (next: boolean) => runInAction(() => (ThingsStore.isKnownWhole = next))
  setKnownWhole(false)
  const offered = vi.spyOn(watchThings, 'offered', 'get')
  const offerThings = (...ids: string[]) => offered.mockReturnValue(ids.map((deviceid) => ({ deviceid }) as Thing))
  offerThings('lamp', 'kettle')
  const isDone = watchThings.open().change((all) => all.filter(({ id }) => id !== 'lamp'))
  // The rest of the home arrives while the change is still pending. The removal has to be applied
  // to the four devices then known; storing the list as it was at the time, `['kettle']`, would
  // lose the heater and the fan.
  offerThings('lamp', 'kettle', 'heater', 'fan')
  setKnownWhole(true)
  expect([await isDone, watchThings.shown.map(({ deviceid }) => deviceid)]).toEqual([true, ['kettle', 'heater', 'fan']])
  watchThings.clear()
  setKnownWhole(false)
})

test('whether a watch is paired and has the companion app is reported to the statistics once', async () => {
  const reported = vi.spyOn(StatisticsUtil, 'onSubmitStatisticsEvent').mockReturnValue(undefined as never)
  const watch = NativeModules['WatchModule']
  Object.assign(watch, {
    getIsPaired: async () => true,
    getIsWatchAppInstalled: async () => false,
    getReachability: async () => true,
  })
  // Only the first question fails. After that the spy falls back to the function assigned above,
  // which says that a watch is paired.
  vi.spyOn(watch, 'getIsPaired').mockRejectedValueOnce(new Error('no answer'))
  await expect(WatchSyncManager.init()).rejects.toThrow()
  await WatchSyncManager.init() // asks again
  // The reports may still be on their way when `init` resolves, hence the wait. Two are expected,
  // one for the pairing and one for the app, although `init` ran twice.
  await vi.waitFor(() => expect(reported).toHaveBeenCalledTimes(2))
  expect(reported.mock.calls.map(([, , value]) => value)).toEqual(['WATCH_USER_ISPAIRED', 'WATCH_USER_isREMOVED'])
})
