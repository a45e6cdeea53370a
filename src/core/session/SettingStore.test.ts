/*
 * Runs the settings store against the app's storage helpers, with spies on the phone's modules and
 * small functions for its ports. A test usually starts a store, changes something and starts a
 * second one: that stands for a restart of the app, because the new object knows only what the
 * first has stored. The signed-in user and the storage are shared by all stores, so the cleanup
 * after each test has to reset both. Much of the store's work goes on after `init` has resolved,
 * hence the many waits.
 */
import { runInAction } from 'mobx'
import { Appearance, AppState, type AppStateStatus, NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { phone } from '../../native/phone'
import { emitNative } from '../../native/standIns/emit'
import { oneDay } from '../config/connectivity'
import { DataStorageUtils } from '../storage/DataStorageUtils'
import { keyValue } from '../storage/keyValue'
import { StorageKeys } from '../storage/StorageKeys'
import { currentUserStore } from './CurrentUserStore'
import { noteReturn } from './returnCount'
import { settingStore, SettingStore } from './SettingStore'

const { PermissionsModule, AndroidReactModule } = NativeModules
/**
 * Handlers that running stores have registered for changes of the app's state. A test calls them
 * itself to bring the app to the front.
 */
const activate: ((state: AppStateStatus) => void)[] = []
const stops: (() => void)[] = []

async function startStore(ports: SettingStore['ports'] = {}): Promise<SettingStore> {
  const store = new SettingStore()
  // The ports must be set before `init`, which already calls `startAfterAcceptance` if the stored
  // terms are accepted.
  Object.assign(store.ports, ports)
  stops.push(await store.init())
  return store
}

beforeEach(() => {
  vi.spyOn(AppState, 'addEventListener').mockImplementation((_, handler) => {
    activate.push(handler)
    return { remove: () => activate.splice(activate.indexOf(handler), 1) } as never
  })
})
afterEach(async () => {
  // Stores stop first; otherwise their reactions would still answer the sign-out and the reset of
  // the storage below.
  for (const stop of stops.splice(0)) stop()
  vi.restoreAllMocks()
  vi.useRealTimers()
  signIn('')
  await DataStorageUtils.clear()
  settingStore.changeColorScheme('light')
  await keyValue.removeMany(await keyValue.getAllKeys())
})

test('the phone’s id is only given out after the terms are accepted, also after a restart', async () => {
  const store = await startStore()
  expect(store.getDeviceUniqueId()).toBe('')
  await store.acceptService()
  expect(store.getDeviceUniqueId()).toBe(phone.uniqueId)
  expect((await startStore()).getDeviceUniqueId()).toBe(phone.uniqueId)
  await store.clear()
  expect((await startStore()).getDeviceUniqueId()).toBe('')
})

test('settings changed at the same time are all stored', async () => {
  const store = await startStore()
  store.setRequestWrongEmailTime(1)
  // Builds on the object that the line before has set at once in memory, so the time 1 survives
  // although its writing isn't awaited.
  store.setRequestWrongEmailArray(['gmial.com'])
  store.setShowHomeGuide5_0()
  await Promise.all([store.changeViewPageState(), store.changeNfcStatus(true)])
  expect(await startStore()).toMatchObject({
    wrongEmailObject: { requestTime: 1, suffix: ['gmial.com'] },
    showedViewPage: true,
    nfcStatus: true,
    showHomeGuide5_0: true,
    showAppGuide5_0: null,
  })
})

// Columns: stored mode, scheme after the start, scheme after the phone turns light, and the value
// passed to `Appearance`. The phone starts dark, so only mode 3 takes over its scheme; without a
// stored mode the app stays light.
test.each([
  [null, 'light', 'light', 'light'],
  [1, 'light', 'light', 'light'],
  [2, 'dark', 'dark', 'dark'],
  [3, 'dark', 'light', 'unspecified'],
])('the colour mode %s starts %s and becomes %s with the phone, which is told %s', async (mode, first, then, told) => {
  const tell = vi.spyOn(Appearance, 'setColorScheme')
  vi.spyOn(AndroidReactModule, 'getCurrentSystemUIMode').mockResolvedValue('dark')
  if (mode) await DataStorageUtils.save(StorageKeys.COLOE_SCHEME_MODEL_LOCALKEY, mode)
  const store = await startStore()
  await vi.waitFor(() => expect(store.colorScheme).toBe(first))
  emitNative('ON_UI_MODE_CHANGED', 'light')
  await vi.waitFor(() => expect(store.colorScheme).toBe(then))
  // The set merges repeated calls, so this also fails if any other value was passed in between.
  await vi.waitFor(() => expect([...new Set(tell.mock.calls.flat())]).toEqual([told]))
})

test('each account has its own red dot', async () => {
  const store = await startStore()
  const isShown = (shown: boolean) => vi.waitFor(() => expect(store.showHomeMoreIconRedPoint).toBe(shown))
  currentUserStore.currentLoginAccount = 'a@b.c'
  // Nothing is stored for this account yet, which counts as a dot to be shown.
  await isShown(true)
  store.setHomeMoreIconRedPoint()
  currentUserStore.currentLoginAccount = 'next@b.c'
  await isShown(true)
  currentUserStore.currentLoginAccount = 'a@b.c'
  await isShown(false)
  currentUserStore.currentLoginAccount = ''
})

test('the device types with voice phrases are loaded once a day', async () => {
  const getAllThirdPartCorpus = vi.fn(async () => ({ fileList: ['137_en', '137_de', 'index', '5_x'] }))
  const store = await startStore({ getAllThirdPartCorpus })
  for (const handler of activate) handler('active')
  // The time is set after the list, so the list is complete once this passes.
  await vi.waitFor(() => expect(store.voiceConfigurationTime).toBeGreaterThan(0))
  // Both files of 137 merge into one entry, "index" is dropped for lack of an underscore, and
  // "5_x" gives 5.
  expect(store.supportVoiceConfigurationUiidList).toEqual([137, 5])
  await store.checkVoiceconfigurationList()
  expect(getAllThirdPartCorpus).toHaveBeenCalledTimes(1)
  // One millisecond over a day, since exactly one day doesn't count as expired.
  store.voiceConfigurationTime -= oneDay + 1
  await store.checkVoiceconfigurationList()
  expect(getAllThirdPartCorpus).toHaveBeenCalledTimes(2)
})

const on = { enabled: true }
/** Signs this user in. */
const signIn = (apikey: string) => runInAction(() => Object.assign(currentUserStore, { apikey, at: apikey && 'token' }))

test('the cloud’s answer switches features on; NFC only if the phone has it', async () => {
  // The phone's answer is empty, which counts as no NFC, so the cloud's `nfc: on` has no effect.
  vi.spyOn(AndroidReactModule, 'systemHasOpenedNFC').mockResolvedValue(undefined)
  signIn('me')
  const store = await startStore({ getClientSetting: async () => ({ error: 0, data: { nfc: on, dem: on } }) })
  await store.updateSetting()
  expect(store).toMatchObject({ nfcStatus: false, deviceConsumptionStatus: true })
})

test('an invalid answer about features changes nothing and is requested again; for the next user all features are off', async () => {
  signIn('me')
  const ask = vi.fn<NonNullable<SettingStore['ports']['getClientSetting']>>()
  // The first answer goes to the direct call, the rejection to the repeat after `noteReturn`.
  // Neither sets `featuresOf`, so the next store asks a third time.
  ask.mockResolvedValueOnce({ error: 500 }).mockRejectedValueOnce(new Error('lost'))
  ask.mockResolvedValue({ error: 0, data: { nfc: { enabled: false }, dem: on } })
  const store = await startStore({ getClientSetting: ask })
  await store.changeNfcStatus(true)
  await store.updateSetting()
  noteReturn() // the cloud can be reached again
  await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(2))
  expect(store).toMatchObject({ nfcStatus: true, deviceConsumptionStatus: false })

  const next = await startStore({ getClientSetting: ask })
  await next.updateSetting()
  // Returns before asking, because `featuresOf` is now "me"; the count stays at 3.
  await next.updateSetting()
  expect(ask).toHaveBeenCalledTimes(3)
  expect(next).toMatchObject({ nfcStatus: true, deviceConsumptionStatus: true }) // what was chosen meanwhile stays

  await next.forgetUser()
  // With the request failing, the features can be off only because `forgetUser` has reset them and
  // the choice made before.
  ask.mockRejectedValue(new Error('lost'))
  signIn('another user')
  await next.updateSetting().catch(() => undefined)
  expect(next).toMatchObject({ nfcStatus: false, deviceConsumptionStatus: false })
})

test('an open permission prompt for notices is explained, and push starts only if allowed', async () => {
  vi.useFakeTimers()
  signIn('me')
  vi.spyOn(PermissionsModule, 'check').mockResolvedValue('denied')
  const push = vi.fn()
  // `init` isn't called, so no reactions or listeners run beside the fake timers.
  const store = new SettingStore()
  store.ports.startPush = push
  store.ports.explained = async (_permission, ask, onExplain) => {
    // Explains only a prompt that is still open after 300 ms: an answer at 299 cancels the timer,
    // one at 301 comes too late.
    const timer = setTimeout(onExplain, 300)
    return ask().finally(() => clearTimeout(timer))
  }
  for (const [answer, after, explained] of [
    ['granted', 299, false],
    ['blocked', 301, true],
  ] as const) {
    push.mockClear()
    const request = vi.spyOn(PermissionsModule, 'request').mockClear()
    request.mockImplementation(() => new Promise((done) => setTimeout(() => done(answer), after)))
    const asked = store.initUMengSDKAfterLogin(true)
    await vi.advanceTimersByTimeAsync(300)
    expect(store.permissionOfNotication).toBe(explained)
    await vi.advanceTimersByTimeAsync(1)
    await asked
    expect(store.permissionOfNotication).toBe(false)
    expect(push).toHaveBeenCalledTimes(answer === 'granted' ? 1 : 0)
    // `check` still says "denied" here, so only the remembered `askedForNotices` prevents a second
    // prompt.
    await store.initUMengSDKAfterLogin(true) // the next start asks nothing more
    expect(request).toHaveBeenCalledTimes(1)
    // Lets the next round ask the same user again; the field is reset at once, before the writing
    // ends.
    void store.forgetUser()
  }
})
