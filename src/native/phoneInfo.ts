import { Platform } from 'react-native'
import type { PhoneInfo } from './phone'
import { hasNativeModule, nativeModule } from './registry'

const isAndroid = Platform.OS === 'android'

/** The part of the phone's data that only a native module has. */
type NativeInfo = Omit<PhoneInfo, 'os' | 'apiLevel' | 'systemVersion'>
/** Used where the native module is missing. */
const defaults: NativeInfo = {
  appVersion: '1.0.0',
  model: '',
  hardwareId: '',
  brand: '',
  uniqueId: '',
  channel: '',
  language: 'en',
}
const nativeInfo = hasNativeModule('PhoneInfoModule')
  ? nativeModule<{ getPhoneInfo(): NativeInfo }>('PhoneInfoModule').getPhoneInfo()
  : defaults

export const phoneInfo: PhoneInfo = {
  ...nativeInfo,
  os: isAndroid ? 'android' : 'ios',
  apiLevel: isAndroid ? Number(Platform.Version) : 0,
  systemVersion: String(Platform.OS === 'android' ? Platform.constants.Release : Platform.Version),
}
