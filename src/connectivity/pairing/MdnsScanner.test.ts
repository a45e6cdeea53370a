import { DeviceEventEmitter, NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { MdnsScanner } from './MdnsScanner'

const scan = vi.fn()
const stop = vi.fn()
const real = NativeModules['MdnsModule']
beforeEach(() => {
  vi.useFakeTimers()
  NativeModules['MdnsModule'] = { scan, stop }
})
afterEach(() => {
  vi.useRealTimers()
  vi.clearAllMocks()
  NativeModules['MdnsModule'] = real
})
const record = (name: string, port = 80) => ({ name, addresses: ['192.168.1.5'], port })

test('found services are added, updated and removed by name; stopping the search clears them', () => {
  const types = ['_hub._tcp.local.']
  MdnsScanner.startScan(types)
  MdnsScanner.beginInterval(types, 10_000)
  MdnsScanner.beginInterval(['_other._tcp.local.'], 1000)
  expect(scan.mock.calls).toEqual([[types]])
  vi.advanceTimersByTime(10_000)
  expect(scan.mock.calls).toEqual([[types], [types]])

  DeviceEventEmitter.emit('MdnsResolved', record('a'))
  DeviceEventEmitter.emit('MdnsResolved', record('b'))
  DeviceEventEmitter.emit('MdnsResolved', record('a', 81))
  DeviceEventEmitter.emit('MdnsRemove', record('b'))
  DeviceEventEmitter.emit('MdnsRemove', record('unknown'))
  expect(MdnsScanner.getServices()).toEqual({ a: record('a', 81) })

  MdnsScanner.stopInterval(types)
  MdnsScanner.clearEmitterListener()
  DeviceEventEmitter.emit('MdnsResolved', record('late'))
  expect([MdnsScanner.getServices(), vi.getTimerCount()]).toEqual([{}, 0])
  expect(stop).toHaveBeenCalledExactlyOnceWith(types)
})
