import type { Module } from '../../../core/module'

declare module '../../../core/module' {
  interface Routes {
    DeviceInnerLockScreen: { deviceid: string }
    DeviceInnerLockListScreen: { deviceid: string }
    /** Without `outlets`: a new group. */
    LockSelectOutletScreen: { deviceid: string; outlets?: number[] }
  }
}

export const lockPages: Module['screens'] = {
  DeviceInnerLockScreen: () => import('./DeviceInnerLockScreen'),
  DeviceInnerLockListScreen: () => import('./DeviceInnerLockListScreen'),
  LockSelectOutletScreen: () => import('./LockSelectOutletScreen'),
}
