import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    PushNotificationScreen: { thing: Thing }
  }
}

/** The page on which the user chooses which notices a device sends. */
export const noticePages: Module['screens'] = { PushNotificationScreen: () => import('./PushNotificationScreen') }
