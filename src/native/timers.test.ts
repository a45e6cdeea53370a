/*
 * Runs the same three timers twice, on the ordinary timers and on a service faked with them, and
 * expects one, three and no calls.
 */
import { DeviceEventEmitter, NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { phone } from './phone'
import { backgroundTimer } from './timers'

const { os } = phone
beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  delete NativeModules.BackgroundTimerModule
  phone.os = os
})

test.each(['ordinary timers', "Android's service"])('%s fire once, again and again, or not at all', (kind) => {
  phone.os = 'android'
  if (kind !== 'ordinary timers')
    NativeModules.BackgroundTimerModule = {
      start: (id: number, ms: number) => setTimeout(() => DeviceEventEmitter.emit('onBackgroundTimer', id), ms),
      // Stopping does nothing here, so the cleared timer's event still arrives; it stays without
      // effect because its listener is gone.
      stop: () => undefined,
    }
  const [once, again, never] = [vi.fn(), vi.fn(), vi.fn()]
  backgroundTimer.setTimeout(once, 10)
  const interval = backgroundTimer.setInterval(again, 10)
  backgroundTimer.clearTimeout(backgroundTimer.setTimeout(never, 10))
  // The interval is due at 10, 20 and 30 ms, hence three calls.
  vi.advanceTimersByTime(35)
  backgroundTimer.clearInterval(interval)
  vi.advanceTimersByTime(35)
  expect([once, again, never].map((callback) => callback.mock.calls.length)).toEqual([1, 3, 0])
})
