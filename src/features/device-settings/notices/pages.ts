/*
 * Registers the page for a device's notices and its parameters; the page's code loads on demand.
 */
import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    PushNotificationScreen: { thing: Thing }
  }
}

export const noticePages: Module['screens'] = { PushNotificationScreen: () => import('./PushNotificationScreen') }
