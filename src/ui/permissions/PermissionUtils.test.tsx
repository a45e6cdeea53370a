/*
 * Checks how answers from the system become a yes or no, and when the explanation is announced.
 * The native permission module is replaced by three fakes, and `phone.os` is switched to reach the
 * branches of each system. Both are shared state, so the hooks put them back after each test.
 */
import { DeviceEventEmitter, NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Permission } from '../../native/permissions'
import { phone } from '../../native/phone'
import { PermissionManager } from './PermissionManager'
import { permissionDialogEvent, PermissionUtils } from './PermissionUtils'

const service = { check: vi.fn(), request: vi.fn(), requestMultiple: vi.fn() }
const real = NativeModules['PermissionsModule']
/**
 * Copied before a test overwrites `phone.os`, so that `afterEach` can restore it.
 */
const { os } = phone
beforeEach(() => void (NativeModules['PermissionsModule'] = service))
afterEach(() => {
  NativeModules['PermissionsModule'] = real
  phone.os = os
  vi.useRealTimers()
  // The fakes are shared by the tests; without a reset, the answers and recorded calls of one
  // would leak into the next.
  vi.resetAllMocks()
})

// On Android, “blocked” refuses only if the caller wants that; on iOS it refuses even with
// `false`.
test.each([
  ['android', false, true],
  ['android', true, false],
  ['ios', false, false],
] as const)('whether a blocked permission counts as refused (%s, wanted: %s)', async (system, refuses, expected) => {
  phone.os = system
  service.check.mockResolvedValue('blocked')
  expect(await PermissionUtils.checkPermissions(['camera'], refuses)).toBe(expected)
  expect(service.request).not.toHaveBeenCalled()
})

test('the explanation for a permission is shown while the system’s question is open, and not if it answers at once', async () => {
  phone.os = 'android'
  // With a fake clock, the delay before the explanation and the slow answer below pass only when
  // the test moves time on.
  vi.useFakeTimers()
  const shown = vi.fn()
  const listening = DeviceEventEmitter.addListener(permissionDialogEvent, shown)
  service.check.mockResolvedValue('denied')
  // Answers without any time passing, so the timer is cleared before it can announce anything.
  service.requestMultiple.mockResolvedValueOnce({ a: 'granted' })
  expect(await PermissionUtils.checkPermissionsWithDialog(['a'])).toEqual({
    hasAllPermissions: true,
    isSysRequest: false,
  })
  expect(shown).not.toHaveBeenCalled()

  // The 400 ms must stay longer than `explainPermissionAfter`, or the question would count as
  // answered at once.
  service.requestMultiple.mockImplementation(() => new Promise((done) => setTimeout(() => done({ a: 'denied' }), 400)))
  const asking = PermissionUtils.checkPermissionsWithDialog(['a', 'b'], false, true)
  await vi.advanceTimersByTimeAsync(400)
  expect(await asking).toEqual({ hasAllPermissions: false, isSysRequest: true })
  // The key names both permissions although `onlyFirst` asks for “a” alone. The empty second call
  // is the event that hides the card.
  expect(shown.mock.calls).toEqual([['a-b'], []]) // and goes with the question
  expect(service.requestMultiple).toHaveBeenLastCalledWith(['a'])
  listening.remove()
})

test('a user who allows some pictures only can pick these', async () => {
  phone.os = 'android'
  service.check.mockResolvedValue('denied')
  service.request.mockResolvedValue('limited')
  expect(await PermissionUtils.checkPermissions([Permission.android.READ_MEDIA_IMAGES])).toBe(true)
})

test('pictures need no permission on iOS', async () => {
  phone.os = 'ios'
  expect(await PermissionManager.getReadStoragePermission()).toEqual([])
})
