import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { getFailureKind } from '../../../connectivity/pairing/PairErrorCode'
import { PairStepFactory } from '../../../connectivity/pairing/PairTask'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { createLinkSteps, readIdentity } from '../bluetooth/steps'
import { quietPlan } from '../many/quietPlan'
import { readEspDevice } from '../single/espSteps'
import { createCameraSteps } from './cameraSteps'
import { createHotspotSteps } from './hotspotSteps'
import { PairRun, type RunStep } from './PairRun'

const identity = { deviceid: '1000be0a01', apikey: 'key' }
/** The device does all that it is asked; the cloud says nothing. */
class Steps extends PairStepFactory {
  connectToDeviceWifi = async () => true
  getDeviceMetaFromDevice = async () => identity
  mutiGetDeviceMetaFromDevice = async () => ({ chipid: 'c', model: 'm', vendor: 'v' })
  sendInfoToDevice = async () => ({ error: 0 })
  sendWifiInfoToDevice = async () => ({ error: 0 })
  connectHomeWifi = async () => true
  connectHomeWiFi = async () => true
  connectToDevice = async () => {
    setTimeout(() => AppEventEmitter.emit('IOT_CAMERA_CONNECT_STATUS_CHANGE', { host_did: 'ORNX-1', host_status: 2 }))
    return true
  }
  getDeviceMetaFromServe = async () => false
  getDeviceMetaFromServer = async () => false
  registerDeviceToServer = async () => false
}
const hotspot = createHotspotSteps({ rows: { identity: 0, settings: 0, register: 0 }, home: 'join' })
const camera = createCameraSteps({
  rows: { link: 0, identity: 0, home: 0, register: 0, finish: 0 },
  waitsForHome: () => false,
  deviceType: 'IOT_DEVICE',
})

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test.each<[string, RunStep]>([
  ['over the home Wi-Fi: the registration', readEspDevice],
  ['over a hotspot: the factory record', hotspot.askCloud(() => undefined)],
  ['over a hotspot: the registration', hotspot.join],
  ['over Bluetooth: the factory record', createLinkSteps(() => undefined).readFactory],
  ['over Bluetooth: the registration', readIdentity()],
  ['a camera: the registration', camera.join],
])('a silent cloud isn’t blamed on the device, the password or another account, %s', async (_, first) => {
  vi.spyOn(HomeHttp, 'httpReadTheHomeThingList').mockResolvedValue(false)
  const failed = vi.fn()
  const begin = (run: PairRun) => run.go(run.createTask(99, new Steps()), first)
  const info = { ssid: 'Home', password: 'sunflower', deviceSSID: 'HAP-ORNX-1', bleDeviceItem: { name: 'qx_10' } }
  const run = new PairRun(quietPlan('Test ', begin), info, { succeeded: vi.fn(), failed, left: vi.fn() })
  run.start()
  await vi.advanceTimersByTimeAsync(60_000)
  const [{ entry, code, kind = getFailureKind(entry, code) }] = failed.mock.lastCall!
  expect(kind).toBe('noCloud')
})
