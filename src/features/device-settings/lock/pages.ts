import type { Module } from '../../../core/module'

declare module '../../../core/module' {
  interface Routes {
    /** Turns on or off the lock that lets only one of several channels be on. */
    DeviceInnerLockScreen: { deviceid: string }
    /** Lists the groups of channels of which only one may be on. */
    DeviceInnerLockListScreen: { deviceid: string }
    /** Chooses the channels of such a group. Without `outlets` the group is new. */
    LockSelectOutletScreen: { deviceid: string; outlets?: number[] }
  }
}

export const lockPages: Module['screens'] = {
  DeviceInnerLockScreen: () => import('./DeviceInnerLockScreen'),
  DeviceInnerLockListScreen: () => import('./DeviceInnerLockListScreen'),
  LockSelectOutletScreen: () => import('./LockSelectOutletScreen'),
}
