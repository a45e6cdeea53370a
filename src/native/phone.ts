import { Platform } from 'react-native'

export type PhoneSystem = 'android' | 'ios'

/**
 * What kind of phone this is. The browser plays either system, so code asks `phone.os` and never the toolkit.
 * On a phone the native part fills the rest while the app starts.
 */
export const phone = {
  os: (Platform.OS === 'web' ? 'android' : Platform.OS) as PhoneSystem,
  /** Android's API level; 0 on other systems. */
  apiLevel: Platform.OS === 'android' ? Number(Platform.Version) : 34,
  systemVersion: Platform.OS === 'web' ? '14' : String(Platform.Version),
  appVersion: '1.0.0',
  model: 'Browser',
  uniqueId: '',
  /** "google" or "china": where the app was installed from. */
  channel: 'google',
  get isAndroid(): boolean {
    return this.os === 'android'
  },
  get isIOS(): boolean {
    return this.os === 'ios'
  },
}
