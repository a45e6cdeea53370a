/*
 * Checks which channel an event is read from and that a listener can be ended. `SchemeModule` is
 * swapped within a test, which works because the source is looked up anew at each call.
 */
import { DeviceEventEmitter, NativeModules } from 'react-native'
import { afterEach, expect, test, vi } from 'vitest'
import { getEventSource, onNativeEvent } from './events'

const standIn = NativeModules.SchemeModule
afterEach(() => void (NativeModules.SchemeModule = standIn))

test('events come from their native module if it counts listeners, else from the app-wide channel', () => {
  expect(getEventSource('ASYNC_SCHEME_DATA_URL')).toBeUndefined()
  expect(getEventSource('FCM_MANAGER_RECEIVE_MESSAGE')).toBeUndefined()
  // Both functions must exist for a module to count as a source.
  NativeModules.SchemeModule = { addListener: () => undefined, removeListeners: () => undefined }
  expect(getEventSource('ASYNC_SCHEME_DATA_URL')).toBe(NativeModules.SchemeModule)
})

test('a listener receives its event until it stops', () => {
  const heard = vi.fn()
  const stop = onNativeEvent('sendLog', heard)
  DeviceEventEmitter.emit('sendLog', 'one')
  stop()
  DeviceEventEmitter.emit('sendLog', 'two')
  expect(heard.mock.calls).toEqual([['one']])
})
