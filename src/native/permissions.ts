import { phone } from './phone'
import { nativeModule } from './registry'

/** "blocked": the system won't ask the user again. "limited": some photos alone. */
export type PermissionAnswer = 'unavailable' | 'denied' | 'granted' | 'blocked' | 'limited'

/** The platforms' own names. */
export const Permission = {
  android: {
    CAMERA: 'android.permission.CAMERA',
    RECORD_AUDIO: 'android.permission.RECORD_AUDIO',
    ACCESS_FINE_LOCATION: 'android.permission.ACCESS_FINE_LOCATION',
    ACCESS_COARSE_LOCATION: 'android.permission.ACCESS_COARSE_LOCATION',
    READ_EXTERNAL_STORAGE: 'android.permission.READ_EXTERNAL_STORAGE',
    WRITE_EXTERNAL_STORAGE: 'android.permission.WRITE_EXTERNAL_STORAGE',
    READ_MEDIA_IMAGES: 'android.permission.READ_MEDIA_IMAGES',
    READ_MEDIA_AUDIO: 'android.permission.READ_MEDIA_AUDIO',
    READ_MEDIA_VIDEO: 'android.permission.READ_MEDIA_VIDEO',
    POST_NOTIFICATIONS: 'android.permission.POST_NOTIFICATIONS',
    BLUETOOTH_SCAN: 'android.permission.BLUETOOTH_SCAN',
    BLUETOOTH_CONNECT: 'android.permission.BLUETOOTH_CONNECT',
    BLUETOOTH_ADVERTISE: 'android.permission.BLUETOOTH_ADVERTISE',
  },
  ios: {
    CAMERA: 'ios.permission.CAMERA',
    MICROPHONE: 'ios.permission.MICROPHONE',
    PHOTO_LIBRARY: 'ios.permission.PHOTO_LIBRARY',
    PHOTO_LIBRARY_ADD_ONLY: 'ios.permission.PHOTO_LIBRARY_ADD_ONLY',
    LOCATION_WHEN_IN_USE: 'ios.permission.LOCATION_WHEN_IN_USE',
    BLUETOOTH_PERIPHERAL: 'ios.permission.BLUETOOTH_PERIPHERAL',
  },
} as const

/** The location permissions. Request them together with `requestMultiple`: Android 12 ignores the fine one alone. */
export const getLocationPermissions = (): string[] =>
  phone.isAndroid
    ? [Permission.android.ACCESS_FINE_LOCATION, Permission.android.ACCESS_COARSE_LOCATION]
    : [Permission.ios.LOCATION_WHEN_IN_USE]

/** The microphone permission. */
export const getMicrophone = (): string =>
  phone.isAndroid ? Permission.android.RECORD_AUDIO : Permission.ios.MICROPHONE

/** Checks and requests permissions: those in `Permission`, and all others that the system has. */
export interface PermissionsModule {
  check(permission: string): Promise<PermissionAnswer>
  /** Asks the user if need be. */
  request(permission: string): Promise<PermissionAnswer>
  checkMultiple<P extends string>(permissions: P[]): Promise<Record<P, PermissionAnswer>>
  /** Requests several permissions, in one prompt if the system can. */
  requestMultiple<P extends string>(permissions: P[]): Promise<Record<P, PermissionAnswer>>
  checkNotifications(): Promise<PermissionAnswer>
  requestNotifications(): Promise<PermissionAnswer>
}
export const PermissionsModule = nativeModule<PermissionsModule>('PermissionsModule')
