/*
 * Makes the two Zigbee pages known by name: their parameters as types, and loaders that import a
 * page's code when they are called.
 */
import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    /** Lists rarely needed settings of a hub. */
    ChannelMoreSettingScreen: { thing: Thing; did?: string; model?: string }
    ZigbeeChannelScreen: { thing: Thing }
  }
}

export const zigbeePages: Module['screens'] = {
  ChannelMoreSettingScreen: () => import('./ChannelMoreSettingScreen'),
  ZigbeeChannelScreen: () => import('./ZigbeeChannelScreen'),
}
