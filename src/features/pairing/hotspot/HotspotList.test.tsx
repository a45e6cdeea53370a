/*
 * Checks how networks reported by the phone become rows, and how the cloud's answers name, refuse
 * or describe their devices. Events emitted by hand play the phone's scan, and a spy on
 * `getDeviceFBInfo` plays the cloud. All tests share `products`, which has to be cleared after
 * each one, as a remembered answer would keep the next test from asking.
 */
import { DeviceEventEmitter, NativeModules } from 'react-native'
import { afterEach, expect, test, vi } from 'vitest'
import { PairHttpUtil } from '../../../connectivity/pairing/PairHttpUtil'
import { ApPairingProgress } from '../many/ApPairingProgress'
import { products } from '../products'
import { getJoinedDevice, HotspotList } from './HotspotList'

const real = NativeModules['AndroidReactModule']
const receiver = {
  registerWifiListReceiver: vi.fn(),
  unRegisterWifiListReceiver: vi.fn(),
  reStartScanWifiList: vi.fn(),
}
const ask = vi.spyOn(PairHttpUtil, 'getDeviceFBInfo')
afterEach(() => {
  NativeModules['AndroidReactModule'] = real
  vi.useRealTimers()
  products.clear()
})

test('each hotspot is listed once, until it’s gone', async () => {
  vi.useFakeTimers()
  NativeModules['AndroidReactModule'] = receiver
  // The delay of 100 ms lets the second event arrive before the first answers. The id `unknown`
  // gets an error, which must keep its network out of the rows.
  ask.mockImplementation(async (id) => {
    await new Promise((done) => setTimeout(done, 100))
    return id === 'unknown' ? { error: 30011 } : { error: 0, data: { uiid: '7', productFullName: id, pairMode: '1' } }
  })
  const list = new HotspotList(() => undefined)
  const emitFound = (...found: [string, number][]) =>
    DeviceEventEmitter.emit(
      'EVENT_GET_VELMO_WIFI',
      found.map(([ssid, rssi]) => ({ ssid, rssi })),
    )
  list.start()
  emitFound(['VELMO-a', -60], ['VELMO-unknown', -40], ['HAP-ORNX-1', -50])
  emitFound(['VELMO-a', -30], ['VELMO-b', -70], ['HAP-ORNX-1', -50]) // while the first is still being read
  await vi.advanceTimersByTimeAsync(1000)
  // VELMO-a stays at -60 although it was reported again at -30: a row keeps its first signal, so
  // it doesn't jump about while the user aims at it.
  expect(list.rows.map(({ ssid, rssi }) => [ssid, rssi])).toEqual([
    ['HAP-ORNX-1', -50],
    ['VELMO-a', -60],
    ['VELMO-b', -70],
  ])
  emitFound(['VELMO-b', -70], ['VELMO-b', -80]) // a phone may report it twice
  await vi.advanceTimersByTimeAsync(1000)
  expect(list.rows.map(({ ssid }) => ssid)).toEqual(['VELMO-b'])
  // The network is gone from the list, but its record remains, with the cloud's pairMode '1'
  // turned into a number. VELMO-c below was never found and gets the default access.
  expect(getJoinedDevice('VELMO-a', products.getRecords())).toMatchObject({
    deviceid: 'a',
    deviceIp: '192.168.1.1',
    pairMode: 1,
  })
  expect(getJoinedDevice('VELMO-c', products.getRecords())).toMatchObject({
    deviceid: 'c',
    deviceIp: '10.10.7.1',
    pairMode: 0,
  })
  list.stop()
  // Neither the repeated scan nor the timer for the late hint may survive `stop`.
  expect(vi.getTimerCount()).toBe(0)
})

test('a network is listed by its id until the cloud names its device', async () => {
  vi.useFakeTimers()
  NativeModules['AndroidReactModule'] = receiver
  // Created after the fake timers are installed, so that advancing them by a minute releases the
  // answer for device a.
  const silence = new Promise<void>((done) => setTimeout(done, 60_000))
  ask.mockImplementation(async (id) => {
    if (id === 'a') await silence
    return { error: 0, data: { uiid: '7', productFullName: `Switch ${id}` } }
  })
  const list = new HotspotList(() => undefined)
  list.start()
  const found = [
    { ssid: 'VELMO-a', rssi: -40 },
    { ssid: 'VELMO-b', rssi: -50 },
  ]
  const read = () => list.rows.map(({ productFullName }) => productFullName)
  DeviceEventEmitter.emit('EVENT_GET_VELMO_WIFI', found)
  await vi.advanceTimersByTimeAsync(100)
  expect(read()).toEqual([undefined, 'Switch b'])
  await vi.advanceTimersByTimeAsync(60_000)
  expect(read()).toEqual(['Switch a', 'Switch b'])
  list.stop()
})

test('a newer device that is added as soon as it’s found has no password on its hotspot, as the cloud says', async () => {
  vi.useFakeTimers()
  // Never settles, so the pairing stays at the join and the test sees just that call.
  const joinWifi = vi.fn(() => new Promise(() => undefined))
  const { ApManager } = NativeModules
  NativeModules['AndroidReactModule'] = receiver
  NativeModules['ApManager'] = { connectAssignWifi: joinWifi, stopApTask: vi.fn() }
  ask.mockImplementation(async () => {
    await new Promise((done) => setTimeout(done, 100))
    return { error: 0, data: { uiid: '7', pairMode: '1' } }
  })
  const search = new ApPairingProgress({ ssid: 'Home', bssid: '', password: 'sunflower' }, new Map())
  // Pairs at the first report, when the cloud's answer is still 100 ms away. The empty password
  // expected below therefore shows that the join has waited for it.
  search.addListener((found) => found.status === 'init' && search.pair(found))
  DeviceEventEmitter.emit('EVENT_GET_VELMO_WIFI', [{ ssid: 'VELMO-a', rssi: -40 }])
  await vi.advanceTimersByTimeAsync(1000)
  expect(joinWifi.mock.calls).toEqual([['VELMO-a', '']])
  search.clearTask()
  // Put back by hand, as `afterEach` restores only the other module.
  NativeModules['ApManager'] = ApManager
})

test('a hotspot that the cloud has refused once is listed after a later answer', async () => {
  // The reset also drops the calls counted in earlier tests, which would spoil the count below.
  ask
    .mockReset()
    .mockResolvedValueOnce({ error: 500, data: null as never })
    .mockResolvedValue({ error: 0 })
  const refusals: boolean[] = []
  for (let count = 0; count < 3; count++) {
    await products.ask('a')
    refusals.push(products.isRefused('a'))
    expect(products.get('a')).toEqual({}) // an odd answer hides no other device
  }
  // The error 500 refuses the device, the second answer lifts that, and the third round is served
  // from memory, which makes two calls for three questions.
  expect([refusals, ask.mock.calls.length]).toEqual([[true, false, false], 2])
})
