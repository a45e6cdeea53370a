/*
 * Plays the phone's Bluetooth system for the one shared `BLEManager`: the native module is
 * replaced by mocks, and the permission checks say yes. Each test starts `connect`, emits the
 * native events of discovery, connection or loss, and moves fake time on in between so that the
 * manager can react. Because the tests share one manager, each has to end it before the next
 * begins.
 */
import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { emitNative } from '../../native/standIns/emit'
import { BLEManager } from './BLEManager'
import { bluetoothWorld } from './bluetoothWorld'
import * as permissions from './permissions'

const standIn = NativeModules['BleManager']
const central = {
  start: vi.fn(),
  scan: vi.fn(),
  stopScan: vi.fn(),
  connect: vi.fn(),
  disconnect: vi.fn(),
  requestMTU: vi.fn(),
  retrieveServices: vi.fn(),
  startNotification: vi.fn(),
  write: vi.fn(),
}
const manager = BLEManager.getInstance()

beforeEach(() => {
  vi.useFakeTimers()
  NativeModules['BleManager'] = central
  // The reset also drops answers that a test has set, such as a `start` that stays pending. After
  // it, each operation succeeds again.
  for (const operation of Object.values(central)) operation.mockReset().mockResolvedValue('done')
  for (const name of ['checkScanPermission', 'grantBlePermission', 'checkHasOpenBlueTooth'] as const)
    vi.spyOn(permissions, name).mockResolvedValue(true)
})
afterEach(async () => {
  // Comes before the restoring below, so that the manager still meets the mocks and fake time
  // while it ends.
  await manager.end()
  NativeModules['BleManager'] = standIn
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('leaving a page while Bluetooth starts doesn’t stop the next page’s search', async () => {
  let begin!: () => void
  central.start.mockReturnValue(new Promise<void>((done) => (begin = done)))
  void manager.connect('left')
  // Advancing by 0 ms lets waiting promise callbacks run.
  await vi.advanceTimersByTimeAsync(0)
  void manager.disConnect('left')
  void manager.connect('next')
  await vi.advanceTimersByTimeAsync(500)
  expect(central.scan).not.toHaveBeenCalled() // it would fail
  begin()
  await vi.advanceTimersByTimeAsync(300)
  emitNative('BleManagerDiscoverPeripheral', { id: 'p', name: 'qx_next', advertising: { localName: 'qx_next' } })
  await vi.advanceTimersByTimeAsync(0)
  expect(central.connect).toHaveBeenCalledExactlyOnceWith('p')
})

test('if Bluetooth fails to start, the next page starts it again', async () => {
  central.start.mockRejectedValueOnce(new Error('busy'))
  expect((await manager.connect('d'))?.error).not.toBe(0)
  void manager.connect('d')
  await vi.advanceTimersByTimeAsync(300)
  // The failed start leads to no scan, so two starts go with a single scan.
  expect([central.start.mock.calls.length, central.scan.mock.calls.length]).toEqual([2, 1])
})

test('a device that disconnects while it is being set up can be connected again', async () => {
  central.retrieveServices.mockReturnValue(new Promise(() => undefined)) // some phones never answer then
  const ending = manager.connect('d')
  await vi.advanceTimersByTimeAsync(300)
  emitNative('BleManagerDiscoverPeripheral', { id: 'p', name: 'qx_d', advertising: { localName: 'qx_d' } })
  await vi.advanceTimersByTimeAsync(0)
  emitNative('BleManagerConnectPeripheral', { peripheral: 'p' })
  await vi.advanceTimersByTimeAsync(0)
  expect(central.retrieveServices).toHaveBeenCalledOnce()
  emitNative('BleManagerDisconnectPeripheral', { peripheral: 'p', status: 8 })
  await vi.advanceTimersByTimeAsync(0)
  // If `ending` is still pending, the string wins the race and the test fails at once instead of
  // hanging.
  expect(await Promise.race([ending, 'still linking'])).toMatchObject({ error: expect.any(Number) })
  void manager.connect('d')
  await vi.advanceTimersByTimeAsync(300)
  expect(central.scan).toHaveBeenCalledTimes(2)
})

test('a device that was lost is searched for, as it may return a few seconds later', async () => {
  const protocol = { useMyStatePool() {}, stopUse() {}, defaultLatestState: {} }
  vi.spyOn(bluetoothWorld, 'findThing').mockReturnValue({ deviceid: 'd', protocol } as never)
  // No device answers here, so authorisation is skipped to let `first` complete.
  vi.spyOn(manager as any, 'authorise').mockResolvedValue(true)
  const appear = async () => {
    emitNative('BleManagerDiscoverPeripheral', { id: 'p', name: 'qx_d', advertising: { localName: 'qx_d' } })
    await vi.advanceTimersByTimeAsync(0)
    emitNative('BleManagerConnectPeripheral', { peripheral: 'p' })
    await vi.advanceTimersByTimeAsync(0)
  }
  const first = manager.connect('d')
  await vi.advanceTimersByTimeAsync(300)
  await appear()
  await first
  emitNative('BleManagerDisconnectPeripheral', { peripheral: 'p', status: 8 })
  const again = manager.connect('d')
  await vi.advanceTimersByTimeAsync(5000)
  // Five seconds without an advertisement: the count is still the one from `first`, so the manager
  // hasn't tried the known id `p` blindly. Only `appear` brings the second call.
  expect(central.connect).toHaveBeenCalledOnce()
  await appear()
  await again
  expect(central.connect).toHaveBeenCalledTimes(2)
})
