/*
 * Checks that a blocked microphone stops only the use that can't do without it. The native
 * permissions module and the phone's system are replaced, and restored after the test.
 */
import { NativeModules } from 'react-native'
import { afterEach, expect, test } from 'vitest'
import { Permission } from '../../../native/permissions'
import { phone } from '../../../native/phone'
import { CameraPermissionUtil } from './CameraPermissionUtil'

const real = NativeModules['PermissionsModule']
const { os } = phone
afterEach(() => {
  NativeModules['PermissionsModule'] = real
  phone.os = os
})

test('on an Android phone that blocks the microphone the user can take photos, but not talk', async () => {
  phone.os = 'android'
  NativeModules['PermissionsModule'] = {
    check: async (permission: string) => (permission === Permission.android.RECORD_AUDIO ? 'blocked' : 'granted'),
    request: async () => 'granted',
  }
  expect(await CameraPermissionUtil.requestPermission('talk')).toBe(false)
  // The Android list for photos contains `RECORD_AUDIO` too, but only `mayTalk` passes `true` to
  // `checkPermissions`.
  expect(await CameraPermissionUtil.requestPermission('snapshot')).toBe(true)
})
