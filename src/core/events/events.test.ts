/*
 * Checks app-wide events, vibration and the question whether WeChat is installed, with spies in
 * place of the native functions. The tests change shared objects such as `phone` and
 * `currentUserStore`, so the hook below puts them back.
 */
import { DeviceEventEmitter, NativeModules, Vibration } from 'react-native'
import { afterEach, expect, test, vi } from 'vitest'
import { phone } from '../../native/phone'
import { currentUserStore } from '../session/CurrentUserStore'
import { AppEventEmitter } from './AppEventEmitter'
import { EncourageUtil } from './EncourageUtil'
import { VibrateManager } from './VibrateManager'

/**
 * Kept from before any test runs, because restoring the mocks doesn't reset a plain property such
 * as `phone.os`.
 */
const { os } = phone
afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
  phone.os = os
  currentUserStore.isVibrate = true
})

test('events of the app and of native modules reach the same listeners, with all values', () => {
  const handler = vi.fn()
  const subscription = AppEventEmitter.addListener('x', handler)
  AppEventEmitter.emit('x', 1, { a: 2 }, 'three')
  DeviceEventEmitter.emit('x', 4)
  AppEventEmitter.removeEvent(subscription)
  // Without a subscription this does nothing and must not throw.
  AppEventEmitter.removeEvent(undefined)
  AppEventEmitter.emit('x', 5)
  expect(handler.mock.calls).toEqual([[1, { a: 2 }, 'three'], [4]])
})

test('the phone vibrates when a device answers, if its type and the user want that', () => {
  vi.stubGlobal('window', {}) // without one nothing vibrates
  const vibration = vi.spyOn(Vibration, 'vibrate').mockReturnValue()
  const manager = VibrateManager.getInstance()
  manager.vibrate({ template: {} })
  manager.vibrate({ template: { vibrate: true } })
  currentUserStore.isVibrate = false
  manager.vibrate({ template: { vibrate: true } })
  // Of the three calls only the second vibrates: the first lacks the type's flag, the third the
  // user's consent.
  expect(vibration.mock.calls).toEqual([[200]])
})

test('WeChat counts as missing when the phone cannot tell', async () => {
  const ask = vi.spyOn(NativeModules['WXApiModule'], 'hasInstallWXApp')
  phone.os = 'android'
  ask.mockResolvedValueOnce(true).mockRejectedValueOnce(new Error('no module'))
  expect(await EncourageUtil.hasInstallWeiXin()).toBe(true)
  expect(await EncourageUtil.hasInstallWeiXin()).toBe(false)
  phone.os = 'ios'
  expect(await EncourageUtil.hasInstallWeiXin()).toBe(false)
  // Still two calls, as on iOS the answer comes from `canOpenURL` instead.
  expect(ask).toHaveBeenCalledTimes(2)
})
