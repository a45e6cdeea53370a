/*
 * Checks that `advertisingTransport.send` measures a press's age after the permission is answered,
 * by faking the native modules and the clock.
 */
import { NativeModules } from 'react-native'
import { expect, onTestFinished, test, vi } from 'vitest'
import type { Device } from '../device'
import type { Press } from '../operator/presses'
import { advertisingTransport } from './advertisingTransport'

test.each([
  ['opens if the user allows Bluetooth at once', 0, 1],
  ['stays shut if the user allows Bluetooth an hour after the press', 3_600_000, 0],
])('a gate %s', async (_, wait, expected) => {
  const { BLEReactModule, AndroidReactModule } = NativeModules
  // Registered before anything is replaced, so the shared `NativeModules` is restored even when an
  // assertion fails.
  onTestFinished(() => {
    vi.restoreAllMocks()
    Object.assign(NativeModules, { BLEReactModule, AndroidReactModule })
  })
  const advertising = vi.fn(async () => undefined)
  const pressedAt = Date.now()
  // The clock jumps only as the answer arrives, so a check made before the question would miss the
  // delay.
  const getBlePermission = (answer: (isAllowed: boolean) => void) => {
    vi.spyOn(Date, 'now').mockReturnValue(pressedAt + wait)
    answer(true)
  }
  Object.assign(NativeModules, {
    BLEReactModule: { ...BLEReactModule, checkBlePermission: async () => true, advertising },
    AndroidReactModule: { ...AndroidReactModule, getBlePermission },
  })
  const thing = { protocol: {} } as unknown as Device
  // With `advertiseData` present the params go out unconverted, so the empty `protocol` is enough.
  const params = { advertiseData: [1], cmd: 1, address: '5a3c1e07' }
  const press = { since: pressedAt } as Press
  const { error } = await advertisingTransport.send({ thing, params, press, update: vi.fn() })
  expect([advertising.mock.calls.length, error === 0]).toEqual([expected, expected === 1])
})
