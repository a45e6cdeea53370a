import { Platform } from 'react-native'
import type { PhoneInfo } from './phone'
import { hasNativeModule, nativeModule } from './registry'

const isAndroid = Platform.OS === 'android'

/** What only a native module can tell. */
type Known = Omit<PhoneInfo, 'os' | 'apiLevel' | 'systemVersion'>
const unknown: Known = {
  appVersion: '1.0.0',
  model: '',
  hardwareId: '',
  brand: '',
  uniqueId: '',
  channel: '',
  language: 'en',
}
const known = hasNativeModule('PhoneInfoModule')
  ? nativeModule<{ getPhoneInfo(): Known }>('PhoneInfoModule').getPhoneInfo()
  : unknown

export const phoneInfo: PhoneInfo = {
  ...known,
  os: isAndroid ? 'android' : 'ios',
  apiLevel: isAndroid ? Number(Platform.Version) : 0,
  systemVersion: String(Platform.OS === 'android' ? Platform.constants.Release : Platform.Version),
}
