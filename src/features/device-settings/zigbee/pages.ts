import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    ChannelMoreSettingScreen: { thing: Thing; did?: string; model?: string }
    ZigbeeChannelScreen: { thing: Thing }
  }
}

/** The settings of a hub's Zigbee radio, and the page that leads to them. */
export const zigbeePages: Module['screens'] = {
  ChannelMoreSettingScreen: () => import('./ChannelMoreSettingScreen'),
  ZigbeeChannelScreen: () => import('./ZigbeeChannelScreen'),
}
