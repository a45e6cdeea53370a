/*
 * Runs the Bluetooth steps of pairing against mocked native modules, so neither a phone nor a
 * device is needed. A typical test sets what a native call answers, runs one step of the shared
 * factory, and compares the result with the arguments or the number of native calls. There are two
 * mock modules, so a step that picks the wrong one for the platform or bleType is noticed. The
 * platform is Android unless a test changes it.
 */
import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { bluetoothSettings } from '../../core/config/bluetooth'
import { phone } from '../../native/phone'
import { BlueToothPairStepFactory, getAdvertisedId, judgeJoin } from './BlueToothPairStepFactory'
import { PairErrorCode } from './PairErrorCode'
import { PairHttpUtil } from './PairHttpUtil'
import { PairUtils } from './PairUtils'

const { BLUE_TOOTH_PAIR } = PairErrorCode.getErrorCode()
const { os } = phone
const secretKey = '0f'.repeat(16)
const iv = bluetoothSettings.payloadVector
/**
 * Uses the same cipher functions as the factory, so the tests compare plain text after a round
 * trip and don't depend on how the cipher text looks.
 */
const encipher = (data: string) => PairUtils.encryptionData({ iv, key: secretKey, data })
const decipher = (data: string) => PairUtils.decryptionData({ iv, key: secretKey, data })

const createModule = () => {
  const names = ['connectBLE', 'connectBLEDevice', 'connectWifi', 'connectWifiBySsid', 'getDeviceInfo', 'postNetInfo']
  const more = ['disconnect', 'stopAllCommand', 'stopAllCommod', 'blueToothAuth', 'getConnectionState', 'startScanBLE']
  // Calls resolve with undefined until a test sets an answer. Connecting takes that as success,
  // but reading the identity takes it as no answer. Both modules get all the names, so a call to
  // the wrong one is recorded instead of failing as a missing function.
  return Object.fromEntries(
    [...names, ...more].map((name) => [name, vi.fn(async (..._: unknown[]): Promise<unknown> => undefined)]),
  )
}
/** The native modules for the maker’s own devices, and for those of others. */
let own = createModule()
let general = createModule()
/**
 * Shared by all tests: one that left its end set would keep later ones from connecting.
 */
const factory = new BlueToothPairStepFactory()
const info = { bleType: 'qx', iv, secretKey, pairMode: 3, bleDeviceItem: { name: 'qx_1', mac: 'AC' } }

beforeEach(() => {
  // New mocks drop the call counts and queued answers of the test before.
  own = createModule()
  general = createModule()
  Object.assign(NativeModules, { BLEPairModule: own, BLEReactModule: general, AndroidReactModule: general })
  phone.os = 'android'
})
afterEach(() => void (phone.os = os))

// The id is what follows the first qx_, and it counts only if it consists of letters and digits.
// The dots and slashes of the fourth name rule it out.
test.each([
  ['qx_1000b1ee02', '1000b1ee02'],
  ['Lamp qx_1000b1ee02', '1000b1ee02'],
  ['Lamp', undefined],
  ['qx_../../user?a=', undefined],
  [undefined, undefined],
])('%s names the device %s', (name, id) => expect(getAdvertisedId(name)).toBe(id))

test('only a valid device id is sent to the cloud', async () => {
  const ask = vi.spyOn(PairHttpUtil, 'getDeviceFBInfo').mockResolvedValue({ error: 0 })
  expect(await factory.getDeviceMetaFromServer({ deviceid: '../user' })).toBe(false)
  expect(await factory.getDeviceMetaFromServer({ deviceid: '1000b1ee02' })).toEqual({ error: 0 })
  // The single call shows that the bad id was turned down before a request was made.
  expect(ask.mock.calls).toEqual([['1000b1ee02']])
})

test('connecting is tried five times; then the phone’s reason is returned', async () => {
  own['connectBLEDevice']!.mockRejectedValue(new Error('busy'))
  own['getConnectionState']!.mockResolvedValue('STATE_133')
  expect(await factory.connectBlueToothDevice(info)).toEqual({ errorMessage: 'STATE_133' })
  // Failed tries don't disconnect by themselves; that happens once, after the fifth.
  expect([own['connectBLEDevice']!.mock.calls.length, own['disconnect']!.mock.calls.length]).toEqual([5, 1])

  // Four queued failures come before the lasting answer, so the last permitted try succeeds. The
  // count of disconnections stays at the one from above.
  for (let count = 0; count < 4; count++) own['connectBLEDevice']!.mockRejectedValueOnce(new Error('busy'))
  own['connectBLEDevice']!.mockResolvedValue('linked')
  expect(await factory.connectBlueToothDevice(info)).toBe('linked')
  expect(own['disconnect']).toHaveBeenCalledOnce()

  // On iOS the step returns right after the last try, without asking for the connection state.
  phone.os = 'ios'
  general['connectBLE']!.mockRejectedValue(new Error('busy'))
  expect(await factory.connectBlueToothDevice(info)).toBeUndefined()
  expect(general['disconnect']).not.toHaveBeenCalled()
})

test('a device is trusted only if it has its key', async () => {
  expect(await factory.blueToothAuthentication({ ...info, secretKey: undefined })).toEqual({})
  own['blueToothAuth']!.mockResolvedValue(encipher(''))
  // The app's code is random, so only the device's code is compared.
  expect(await factory.blueToothAuthentication(info)).toMatchObject({ device_uuid: '' })
  own['blueToothAuth']!.mockResolvedValue('of another device')
  expect(await factory.blueToothAuthentication(info)).toEqual({ app_uuid: '', device_uuid: '' })
  // One disconnection for each case: no key, a blank code from the device, and a reply that can't
  // be deciphered.
  expect(own['disconnect']).toHaveBeenCalledTimes(3)
})

test.each([
  [{ ssid: 'Home', bssid: '02', password: 'sunflower', connected: 1 }, 'connectWifi', '02', 'sunflower', 1],
  [{ ssid: 'Home', bssid: '', password: 'sunflower' }, 'connectWifiBySsid', 'Home', 'sunflower', 0],
  [{ ssid: 'Open', bssid: '03', password: '' }, 'connectWifi', '03', '', 0],
])('%o is joined by %s', async (wifi, operation, place, password, connected) => {
  own[operation]!.mockResolvedValue({ connect_ap_status: 0 })
  await factory.deviceConnectWifi({ ...info, ...wifi })
  const [network, secret, flag] = own[operation]!.mock.lastCall as [string, string, number]
  expect([network, secret && decipher(secret), flag]).toEqual([place, password, connected])
  // Without bleType the device counts as another maker's, so the call moves to the general module
  // and loses the connected flag.
  await factory.deviceConnectWifi({ ...wifi })
  expect(general[operation]!.mock.lastCall).toEqual([place, password]) // other makers' devices know no key
})

test('every field of a device’s identity is deciphered, if it is there', async () => {
  own['getDeviceInfo']!.mockResolvedValue({ deviceid: '1', apikey: encipher('key') })
  expect(await factory.getDeviceMetaFromDevice(info)).toEqual({ deviceid: '1', apikey: 'key' })
  own['getDeviceInfo']!.mockResolvedValue({ deviceid: '1', apikey: encipher('key'), chipid: encipher('chip') })
  expect(await factory.getDeviceMetaFromDevice(info)).toEqual({ deviceid: '1', apikey: 'key', chipid: 'chip' })
})

test.each([
  [2, /device\/update$/, false],
  [3, /^https:/, false],
  [4, /^https:/, true],
  [6, /^https:/, false],
])('a device of mode %i reports to %s', async (pairMode, place, knowsOwner) => {
  // The answer must be truthy, or the step disconnects.
  own['postNetInfo']!.mockResolvedValue(true)
  expect(await factory.sendInfoToDevice({ ...info, pairMode, userApiKey: 'owner' })).toBe(true)
  const [address, key] = own['postNetInfo']!.mock.lastCall as [string, string | null]
  expect(address).toMatch(place)
  expect(key && decipher(key)).toBe(knowsOwner ? 'owner' : null)
})

// A missing status counts as joined, but a status of 0 also needs an acquire_ip_status of 0.
// Status 7 has no entry of its own, so only its code is passed on.
test.each([
  [undefined, -1, undefined],
  [{}, 0, undefined],
  [{ connect_ap_status: 0, acquire_ip_status: 0 }, 0, undefined],
  [{ connect_ap_status: 0 }, -1, BLUE_TOOTH_PAIR.DeviceConnectWifiGetIpFail],
  [{ connect_ap_status: 0, acquire_ip_status: 1 }, -1, BLUE_TOOTH_PAIR.DeviceConnectWifiGetIpFail],
  [{ connect_ap_status: 2 }, 2, BLUE_TOOTH_PAIR.DeviceConnectWifiPwdWrong],
  [{ connect_ap_status: 7 }, 7, undefined],
])('a device that answers %o', (answer, code, entry) => {
  expect(judgeJoin(answer)).toEqual({ code, ...(entry && { entry }) })
})

test('the search fails with its own error if Bluetooth is off', async () => {
  const off = new Error('NOT_OPEN_BLUETOOTH')
  general['startScanBLE']!.mockRejectedValueOnce(off)
  // The search resolves with the error instead of rejecting, so the caller must check the result.
  expect(await factory.startScanBlueToothDevice()).toBe(off)
  general['startScanBLE']!.mockRejectedValueOnce(new Error('other'))
  expect(await factory.startScanBlueToothDevice()).toBeUndefined()
})
