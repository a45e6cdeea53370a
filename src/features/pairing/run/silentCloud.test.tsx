/*
 * Runs single steps of the real pairing flows against a fake device that cooperates and a cloud
 * that stays silent, and checks the kind of failure that the user would see. `findBlame` is the
 * common path: it builds a run from a first step, lets fake time pass and reads the last reported
 * failure. Each test changes just the answers that matter to it. Before every test the sign-in
 * succeeds again and the homes can't be read.
 */
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { YkInfraredHelper } from '../../../connectivity/infrared/YkInfraredHelper'
import { getDefaultAccess } from '../../../connectivity/pairing/accessData'
import { type FailureKind, getFailureKind } from '../../../connectivity/pairing/PairErrorCode'
import { PairHttpUtil } from '../../../connectivity/pairing/PairHttpUtil'
import { PairStepFactory } from '../../../connectivity/pairing/PairTask'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { createKeyStep } from '../cameras/QRCodePairScreen'
import { homeStore } from '../../../things/model/HomeStore'
import { createLinkSteps, readIdentity } from '../bluetooth/steps'
import { getJoinedDevice } from '../hotspot/HotspotList'
import { quietPlan } from '../many/quietPlan'
import { products } from '../products'
import { readEspDevice } from '../single/espSteps'
import { configure } from '../single/YkInfraredPairingScreen'
import { askForHubKey } from '../zigbee/ZigbeeMdnsPairScreen'
import { createCameraSteps } from './cameraSteps'
import { createHotspotSteps } from './hotspotSteps'
import { PairRun, type RunStep } from './PairRun'

const identity = { deviceid: '1000be0a01', apikey: 'key' }
const factory = { error: 0, data: { secretKey: '0123456789abcdef0123456789abcdef', pairMode: 5 } }
/** The device does all that it is asked; the cloud knows its factory record, and says nothing else. */
class Steps extends PairStepFactory {
  connectToDeviceWifi = async () => true
  getDeviceMetaFromDevice = async () => identity
  mutiGetDeviceMetaFromDevice = async () => ({ chipid: 'c', model: 'm', vendor: 'v' })
  sendInfoToDevice = async () => ({ error: 0, seq: '1', dispUrl: 'https://cloud' })
  sendWifiInfoToDevice = async () => ({ error: 0 })
  connectHomeWifi = async () => true
  connectHomeWiFi = async () => true
  /**
   * The event comes from a timer, so it fires only after this function has returned and
   * `findBlame` advances the clock. Its `host_did` matches the end of the default `deviceSSID`,
   * 'HAP-ORNX-1'.
   */
  connectToDevice = async () => {
    setTimeout(() => AppEventEmitter.emit('IOT_CAMERA_CONNECT_STATUS_CHANGE', { host_did: 'ORNX-1', host_status: 2 }))
    return true
  }
  startEspTouchTask = async () => ({ macAddress: 'm', productName: 'Blaster' })
  activateDevice = async () => true
  getKey = async () => undefined
  /**
   * The cast widens the type, so that a test can override the method with one that returns false.
   */
  getDeviceMetaFromServe = async () => factory as object | false
  getDeviceMetaFromServer = async () => factory as object | false
  /**
   * False stands for no answer at all: `getError` finds no code in it, and `judgeRegistration`
   * goes on with `HTTP_FAIL_CODE`.
   */
  registerDeviceToServer = async () => false as object | false
}
const hotspot = createHotspotSteps({ rows: { identity: 0, settings: 0, register: 0 }, home: 'join' })
const camera = createCameraSteps({
  rows: { link: 0, identity: 0, home: 0, register: 0, finish: 0 },
  waitsForHome: () => false,
  deviceType: 'IOT_DEVICE',
})

/**
 * Kept in a variable because one test makes the sign-in fail; `beforeEach` sets it back to true.
 */
const signIn = vi.spyOn(YkInfraredHelper, 'ensureHasLoginYkAccount')
beforeEach(() => {
  vi.useFakeTimers()
  signIn.mockResolvedValue(true)
  homeStore.currentHome.id = 'home'
  // An unreadable home makes `findInHomes` return false, which is different from not finding the
  // device: `findAfterFailure` then replaces the code by `HTTP_FAIL_CODE`. The id set above
  // ensures that there is a home to ask.
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue(false)
})
afterEach(() => void vi.useRealTimers())

/** Runs the steps, and returns what the page about the failure says. */
async function findBlame(first: RunStep, answers: Partial<Steps> = {}, joined: object = {}): Promise<FailureKind> {
  const failed = vi.fn()
  // `answers` is assigned over a new `Steps` for each run, so an override never leaks into the
  // next one.
  const begin = (run: PairRun) => run.go(run.createTask(99, Object.assign(new Steps(), answers)), first)
  const home = { ssid: 'Home', password: 'sunflower', deviceSSID: 'HAP-ORNX-1' }
  // `joined` comes last, so that it can replace the defaults, such as `deviceSSID`.
  const info = { ...home, bleDeviceItem: { name: 'qx_10' }, ...joined }
  const run = new PairRun(quietPlan('Test ', begin), info, { succeeded: vi.fn(), failed, left: vi.fn() })
  run.start()
  // A minute of fake time is enough for waits like the 10 seconds for reading the homes. The async
  // variant also lets promises settle between the timers.
  await vi.advanceTimersByTimeAsync(60_000)
  // A run that hasn't failed by now has no last call, so this line throws and the test fails. A
  // `kind` that the failure carries itself wins over the one derived from its code.
  const [{ entry, code, kind = getFailureKind(entry, code) }] = failed.mock.lastCall!
  return kind
}
const bluetooth = createLinkSteps(() => readIdentity())

// The factory record is read through two methods with almost the same name,
// `getDeviceMetaFromServe` over a hotspot and `getDeviceMetaFromServer` elsewhere. A row has to
// override the one that its step calls, or the default record is found.
test.each<[string, RunStep, Partial<Steps>]>([
  ['over a hotspot', hotspot.askHowToAdd(() => undefined), { getDeviceMetaFromServe: async () => false }],
  ['over Bluetooth', bluetooth.readFactory, { getDeviceMetaFromServer: async () => false }],
  ['a hub', askForHubKey, { getDeviceMetaFromServer: async () => false }],
  ['a camera that reads a code', createKeyStep(() => undefined), {}],
])('if the cloud doesn’t say which device it is, the error blames the cloud: %s', async (_, first, answers) => {
  expect(await findBlame(first, answers)).toBe('noCloud')
})

test('if a device can’t be reached because the cloud hasn’t said how, the error names the cloud as the cause', async () => {
  vi.spyOn(PairHttpUtil, 'getDeviceFBInfo').mockResolvedValue(false)
  // Has to follow the mock above: product 10 has now been asked for in vain, whereas 11 has never
  // been asked for. That is why the same silence of the device gives 'noCloud' for 'VELMO-10' and
  // 'silent' for 'VELMO-11'.
  await products.ask('10')
  const unreached = { connectToDeviceWifi: async () => false, getDeviceMetaFromDevice: async () => false as never }
  for (const [ssid, records, kind] of [
    ['VELMO-10', {}, 'noCloud'],
    ['VELMO-10', { 10: getDefaultAccess() }, 'silent'], // its scanned code has said how
    ['VELMO-11', {}, 'silent'],
  ] as const)
    for (const step of [hotspot.join, hotspot.readIdentity])
      expect(await findBlame(step, unreached, getJoinedDevice(ssid, records))).toBe(kind)
})

// Each way runs twice, first without any answer to the registration, then with error 409. A taken
// device alone would point to another owner, but as the homes can't be read, the cloud is named
// instead.
test.each<[string, RunStep]>([
  ['over the home Wi-Fi', readEspDevice],
  ['over a hotspot', hotspot.join],
  ['over Bluetooth', readIdentity()],
  ['a hub', askForHubKey],
  ['a camera', camera.join],
  ['an infrared blaster', configure],
])('without an answer from the cloud, no other user is named as the device’s owner: %s', async (_, first) => {
  expect(await findBlame(first)).toBe('noCloud')
  // an earlier request may have added it, and the user's own homes can't be read
  expect(await findBlame(first, { registerDeviceToServer: async () => ({ error: 409 }) })).toBe('noCloud')
})

test('if the infrared blaster’s own cloud doesn’t answer, the error names the cloud as the cause', async () => {
  // One answer is withheld at a time: here the activation, while the sign-in still succeeds, and
  // below the sign-in, with the activation back at its default.
  expect(await findBlame(configure, { activateDevice: async () => undefined as never })).toBe('noCloud')
  signIn.mockResolvedValue(false)
  expect(await findBlame(configure)).toBe('noCloud')
})

test.each(['cellular', 'none'] as const)(
  'if the phone has left the Wi-Fi (%s), the error leads there, and the device isn’t blamed',
  async (type) => {
    const { network } = netWorkStore
    runInAction(() => (network.type = type))
    expect(await findBlame(readEspDevice, { getDeviceMetaFromDevice: async () => false as never })).toBe('away')
    // The phone is still off the Wi-Fi here, but the cloud has given a definite answer, and its
    // code decides rather than the network.
    expect(await findBlame(readEspDevice, { registerDeviceToServer: async () => ({ error: 30012 }) })).toBe('refused')
    // The store is shared with the tests that follow, and `beforeEach` doesn't reset it.
    runInAction(() => (network.type = 'wifi'))
  },
)

test('a camera of an unknown kind can’t be added; the error doesn’t say that it has stopped responding', async () => {
  // Only the hotspot name differs from the defaults, so it alone leads to 'refused'; the fake
  // camera answers as usual.
  expect(await findBlame(camera.connect, {}, { deviceSSID: 'HAP-XMAS-1' })).toBe('refused')
})

test('if a camera is silent after it has got the home Wi-Fi, the error leads to the password', async () => {
  // Connecting still succeeds here, and only the later question for the camera's data gets
  // nothing, which sets 'unheard' apart from a device that was silent from the start.
  expect(await findBlame(camera.connect, { mutiGetDeviceMetaFromDevice: async () => undefined as never })).toBe(
    'unheard',
  )
})
