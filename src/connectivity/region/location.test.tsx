/*
 * Finds the phone's position through fake native modules that grant only approximate access.
 */
import { NativeModules } from 'react-native'
import { expect, test, vi } from 'vitest'
import { phone } from '../../native/phone'
import { getCurrentLocationWithSelfDialog } from './location'

test('an Android phone whose user allows only the approximate position is found', async () => {
  vi.spyOn(phone, 'isAndroid', 'get').mockReturnValue(true)
  // Any permission but the coarse one is blocked, so this fails if the lookup starts to demand the
  // precise one.
  const check = async (permission: string) => (permission.includes('COARSE') ? 'granted' : 'blocked')
  NativeModules['PermissionsModule'] = { check, requestMultiple: async () => ({}) }
  NativeModules['PhoneModule'] = { getPosition: async () => ({ latitude: 50.7, longitude: 7.1 }) }
  expect(await getCurrentLocationWithSelfDialog()).toEqual({ latitude: 50.7, longitude: 7.1 })
})
