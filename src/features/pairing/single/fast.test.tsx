/*
 * Runs `FastPairingScreen` against a simulated phone, device and cloud, and checks which page
 * replaces it and with what params. Native modules and HTTP calls are mocks, and time is faked, so
 * minutes of pairing pass at once. A test first sets the replies it needs, then calls `pairFor`,
 * which renders the page, advances the clock and returns the new route. Changes to shared objects
 * such as `phone` and `homeStore` outlive a test unless they are undone, which is partly done in
 * `afterEach` and partly in the tests themselves.
 */
import { act, cleanup, render } from '@testing-library/react'
import { runInAction } from 'mobx'
import { NativeModules } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import { PairHttpUtil } from '../../../connectivity/pairing/PairHttpUtil'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import type { Routes } from '../../../core/module'
import * as pages from '../../../core/navigation/navigation'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { phone } from '../../../native/phone'
import * as homepage from '../../../things/model/homepage'
import { homeStore } from '../../../things/model/HomeStore'
import FastPairingScreen from './FastPairingScreen'

const { ESP_PAIR, AP_PAIR, IOT_AP_PAIR } = PairErrorCode.getErrorCode()
vi.spyOn(PairBurPointUtils, 'endPair').mockResolvedValue()
vi.spyOn(PairBurPointUtils, '_getFunctionByPairType').mockReturnValue()
vi.spyOn(netWorkStore, 'getCurrentWifiInfo').mockResolvedValue()
/**
 * Stands in for loading the home again, so a test can check that it was asked for.
 */
const reload = vi.spyOn(homepage, 'reloadHome').mockReturnValue()
const fromDevice = vi.spyOn(PairHttpUtil, 'doGetRequestFromDevice')
const toDevice = vi.spyOn(PairHttpUtil, 'doPostRequestToDevice')
const toCloud = vi.spyOn(PairHttpUtil, 'doPostRequestToServer')

const sendByEspTouch = vi.fn()
const stopTouch = vi.fn()
const scanForHotspots = vi.fn()
const camera = {
  startConnect: vi.fn(),
  voiceSearchStop: vi.fn(),
  removeAllDevice: vi.fn(async () => '0'),
  setWifi: vi.fn(async () => '0'),
  requestCameraInfo: vi.fn(async () => ({ chipid: 'c', model: 'm', vendor: 'v' })),
  sendCameraParams: vi.fn(async () => '0'),
  updateCameraPwd: vi.fn(async () => '0'),
}
/**
 * A promise that stays pending, for a search or a cloud that keeps silent.
 */
const neverAnswer = () => new Promise(() => undefined)
/**
 * The original values are taken before `beforeEach` changes them, and `afterEach` writes them
 * back.
 */
const { os, apiLevel } = phone
const real = { ...NativeModules }

beforeEach(() => {
  vi.useFakeTimers()
  // Android is the default here. Tests about another system or version change `phone` after this
  // has run.
  Object.assign(phone, { os: 'android', apiLevel: 28 })
  Object.assign(NativeModules, {
    WifiInfoModule: {
      startSingleEspTouch: sendByEspTouch,
      stopSingleEspTouch: stopTouch,
      getCurrentNetwork: async () => undefined,
    },
    ApManager: { scanVelmoHeaderWifi: scanForHotspots, connectAssignWifi: async () => 'connect', stopApTask: vi.fn() },
    CustomCameraModule: camera,
  })
  // Both searches are silent by default, so a test lets just the one it is about find something.
  // They are set again before each test because `clearAllMocks` forgets the calls but not
  // necessarily the implementations.
  sendByEspTouch.mockImplementation(neverAnswer)
  scanForHotspots.mockImplementation(neverAnswer)
})
afterEach(() => {
  cleanup()
  vi.useRealTimers()
  Object.assign(phone, { os, apiLevel })
  Object.assign(NativeModules, real)
  vi.clearAllMocks()
})

/** Starts pairing, lets so many seconds pass, and returns the page that has replaced this one, if any. */
async function pairFor(seconds: number) {
  const navigation = {
    setOptions: vi.fn(),
    // The page counts as focused throughout, so these tests don't cover a user who has left it.
    isFocused: () => true,
    addListener: () => () => undefined,
    dispatch: vi.fn(),
  }
  const pairInfo = { pairType: 8, ssid: 'Home', bssid: '', password: 'sunflower' }
  const route = { key: 'k', name: 'FastPairingScreen', params: { pairInfo } }
  const insets = { top: 0, bottom: 0, left: 0, right: 0 }
  render(
    <SafeAreaInsetsContext value={insets}>
      <FastPairingScreen navigation={navigation as never} route={route as never} />
    </SafeAreaInsetsContext>,
  )
  // The asynchronous variant also lets promises settle between timers, which a chain of awaited
  // steps needs. `act` makes React apply the resulting updates before the result is read.
  await act(() => vi.advanceTimersByTimeAsync(seconds * 1000))
  const state = { index: 0, routes: [{ key: 'k', name: 'FastPairingScreen' }] }
  const [first] = navigation.dispatch.mock.calls
  // The page dispatches a function of the navigation state instead of a finished action. It is
  // called here with a state of one route, and the first route of the resulting action is the new
  // page. `undefined` means that nothing was dispatched in the given time.
  return first ? first[0](state).payload.routes[0] : undefined
}
const identity = { deviceid: '1000be0a01', apikey: 'key' }

test('a device that has received the Wi-Fi is added first, then gets the cloud’s address', async () => {
  sendByEspTouch.mockResolvedValue('192.168.1.9')
  fromDevice.mockResolvedValue(identity)
  toCloud.mockResolvedValue({ error: 0, data: { itemData: { name: 'Plug' } } })
  toDevice.mockResolvedValue({ error: 0 })
  expect(await pairFor(3)).toMatchObject({
    name: 'RenameScreen',
    params: { deviceid: '1000be0a01', defaultName: 'Plug' },
  })
  // Vitest numbers calls across all mocks, so the two numbers can be compared: the cloud was asked
  // before the device got its settings.
  expect(toCloud.mock.invocationCallOrder[0]!).toBeLessThan(toDevice.mock.invocationCallOrder[0]!)
  expect(toDevice.mock.calls[0]![1]).toMatchObject({ ssid: 'Home', password: 'sunflower' })
})

test('a device that is added, but refuses its settings, makes the home load again', async () => {
  sendByEspTouch.mockResolvedValue('192.168.1.9')
  fromDevice.mockResolvedValue(identity)
  toCloud.mockResolvedValue({ error: 0, data: {} })
  // The cloud accepts the device and only then the device refuses. The error page must therefore
  // say `isRegistered`, and the home must load again to show the device.
  toDevice.mockResolvedValue({ error: 1 })
  expect((await pairFor(3)).params).toMatchObject({ entry: ESP_PAIR.SendInfoDeviceFail, isRegistered: true })
  expect(reload).toHaveBeenCalled()
})

test('a cloud that doesn’t answer is noticed before the time is over', async () => {
  sendByEspTouch.mockResolvedValue('192.168.1.9')
  fromDevice.mockResolvedValue(identity)
  // Answers `false` only when the caller's own limit is up, or after 60 seconds if it gives none.
  // With 150 seconds on the clock, the test expects the registration error rather than that of a
  // run out of time.
  toCloud.mockImplementation((_url, _body, _context, limit = 60_000) => {
    return new Promise((done) => setTimeout(() => done(false), limit))
  })
  expect((await pairFor(150)).params).toMatchObject({ entry: ESP_PAIR.RegisterDeviceToServerFail, code: 6000 })
})

test('if one of two searches fails, no error is shown while the other continues', async () => {
  sendByEspTouch.mockResolvedValue(undefined)
  scanForHotspots.mockResolvedValue('')
  // Both searches come back empty, yet after 58 seconds no page has opened. The next line takes
  // this run to 62 seconds before it is unmounted, and a new run of 62 seconds then shows the
  // error of the hotspot search.
  expect(await pairFor(58)).toBeUndefined()
  await act(() => vi.advanceTimersByTimeAsync(4000))
  cleanup()
  expect((await pairFor(62)).params.entry).toBe(AP_PAIR.ScanVelmoHeaderWifiFail)
  cleanup()
  // On iOS the same replies lead to the error of the other search within a second. `afterEach`
  // restores the system.
  phone.os = 'ios'
  expect((await pairFor(1)).params.entry).toBe(ESP_PAIR.SearchDeviceFail)
})

/** Reports how the connection to the camera has changed: 2 is connected, 3 a wrong password. */
const emitStatus = (host_status: number) =>
  AppEventEmitter.emit('IOT_CAMERA_CONNECT_STATUS_CHANGE', { host_did: 'ORNX-1', host_status })
/**
 * What the cloud returns for the camera. `p2pPasswd` is the password that the camera is expected
 * to be given afterwards.
 */
const item = { deviceid: '20', devicekey: 'dk', name: 'Hall camera', params: { partnerDevice: { p2pPasswd: 'new' } } }

test.each([
  ['whose name is refused', { error: 0, data: { thingList: [{ itemData: item }] } }, 'RenameScreen'],
  [
    'that comes without its new password',
    { error: 0, data: { thingList: [{ itemData: { ...item, params: {} } }] } },
    'PairErrorScreen',
  ],
  ['that the cloud sends nothing of', { error: 0, data: { thingList: [] } }, 'PairErrorScreen'],
])('the page that opens after adding a camera %s', async (_, registration, page) => {
  scanForHotspots.mockResolvedValue('HAP-ORNX-1')
  camera.startConnect.mockImplementation(() => [2, 2].forEach(emitStatus)) // cameras report it twice
  // The same name as `ssid` in `pairFor`: the phone is back in the home network.
  runInAction(() => (netWorkStore.network.currentWifiSSID = 'Home'))
  // Only the registration, whose URL contains `partner`, gets the reply of the case. Any other
  // request fails with 500, which is how the name is refused in the first case, and the naming
  // page must open nevertheless.
  toCloud.mockImplementation(async (url) => (url.includes('partner') ? registration : { error: 500 }) as never)
  expect((await pairFor(8)).name).toBe(page)
  expect(stopTouch).toHaveBeenCalled()
  // The connection was reported twice, but the camera may be registered only once.
  expect(toCloud.mock.calls.filter(([url]) => url.includes('partner'))).toHaveLength(1)
  // The camera gets a new password only if the cloud has sent one. In the two error cases it must
  // be left alone, hence the empty list.
  expect(camera.updateCameraPwd.mock.calls).toEqual(
    page === 'RenameScreen' ? [['ORNX-1', expect.any(String), 'new']] : [],
  )
})

test('a reset camera from another home of the user keeps its name', async () => {
  homeStore.currentHome.id = 'Maple'
  // Its serial equals the part of the hotspot's name after `HAP-`, which marks it as the same
  // camera.
  const known = { deviceid: '20', name: 'Cabin door', params: { partnerDevice: { ezVedioSerial: 'ORNX-1' } } }
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValueOnce([{ itemType: 1, itemData: known }] as never)
  scanForHotspots.mockResolvedValue('HAP-ORNX-1')
  camera.startConnect.mockImplementation(() => emitStatus(2))
  runInAction(() => (netWorkStore.network.currentWifiSSID = 'Home'))
  toCloud.mockResolvedValue({ error: 0, data: { thingList: [{ itemData: item }] } })
  expect((await pairFor(8)).params.defaultName).toBe('Cabin door')
  // The cloud's reply calls it `Hall camera`, so the earlier name has to be sent back to the cloud
  // as well as shown on the page.
  expect(toCloud.mock.lastCall![1]).toEqual({ deviceid: '20', name: 'Cabin door' })
  // `afterEach` doesn't reset the home, so it is done here for the tests that follow.
  homeStore.currentHome.id = ''
})

test.each([
  [
    'keeps its name',
    async () => ({ thingList: [{ itemData: { ...identity, name: 'Cabin heater' } }] }),
    'Cabin heater',
  ],
  ['doesn’t wait for a silent cloud', neverAnswer, 'Plug'],
])('a reset device from another home %s', async (_, readDevice, name) => {
  // There are two homes and `Maple` is the current one, so `Cabin` is the other home the device
  // may have come from.
  runInAction(() => (homeStore.homeList = ['Maple', 'Cabin'].map((id) => ({ id, familyType: 1 }) as never)))
  homeStore.currentHome = homeStore.homeList[0]!
  vi.spyOn(HomeHttp, 'httpSwitchHome').mockResolvedValue({ error: 0 } as never)
  const read = vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(readDevice as never)
  sendByEspTouch.mockResolvedValue('192.168.1.9')
  fromDevice.mockResolvedValue(identity)
  toCloud.mockResolvedValue({ error: 0, data: { itemData: { name: 'Plug' } } })
  toDevice.mockResolvedValue({ error: 0 })
  // Within 6 seconds the page must open in both cases. If the lookup never answers, the name from
  // the registration, `Plug`, is used.
  expect((await pairFor(6)).params.defaultName).toBe(name)
  read.mockRestore()
  runInAction(() => Object.assign(homeStore, { homeList: [], currentHome: {} }))
})

test('a camera that is set up elsewhere refuses the password', async () => {
  scanForHotspots.mockResolvedValue('HAP-ORNX-1')
  // The camera reports a wrong password instead of a connection, and this must show its own error
  // rather than a general one.
  camera.startConnect.mockImplementation(() => emitStatus(3))
  expect((await pairFor(8)).params.entry).toBe(IOT_AP_PAIR.IOTCameraPasswordWrong)
})

test('a user who joins another new device’s network than the one that was found adds that device', async () => {
  // At this level the test expects the page to push a screen on which the user joins the network
  // by hand.
  phone.apiLevel = 34
  const push = vi.spyOn(pages, 'globalPush').mockReturnValue()
  const record = { error: 0, data: { pairMode: '1', secretKey: '0'.repeat(32) } }
  vi.spyOn(PairHttpUtil, 'getDeviceFBInfo').mockResolvedValueOnce(record)
  scanForHotspots.mockResolvedValue('VELMO-1000a90b02')
  await pairFor(2)
  // The search found the device ending in `02`, but the phone is now in the network of the one
  // ending in `01`.
  runInAction(() => (netWorkStore.network.currentWifiSSID = 'VELMO-1000a90b01')) // an older one
  // The params of the pushed screen hold the callback with which the page continues. The test
  // calls it in place of the user coming back from the settings.
  const [, params] = push.mock.lastCall as unknown as [string, Routes['GoOsSettingScreen']]
  await act(async () => void params.onFinishConnectDeviceWifi!(false))
  await act(() => vi.advanceTimersByTimeAsync(2000))
  // Shows that pairing went on with the joined network: the last request for an identity went to
  // the device itself.
  expect(fromDevice.mock.lastCall![0]).toBe('http://10.10.7.1/device')
  push.mockRestore()
})
