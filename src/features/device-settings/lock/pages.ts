import type { Module } from '../../../core/module'

declare module '../../../core/module' {
  interface Routes {
    DeviceInnerLockScreen: { deviceid: string }
    DeviceInnerLockListScreen: { deviceid: string }
    /** Without `outlets`: a new group. */
    LockSelectOutletScreen: { deviceid: string; outlets?: number[] }
  }
}

/** The pages of the lock by which only one of several channels can be on. */
export const lockPages: Module['screens'] = {
  DeviceInnerLockScreen: () => import('./DeviceInnerLockScreen'),
  DeviceInnerLockListScreen: () => import('./DeviceInnerLockListScreen'),
  LockSelectOutletScreen: () => import('./LockSelectOutletScreen'),
}
