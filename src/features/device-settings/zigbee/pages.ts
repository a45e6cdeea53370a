import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    /** Lists rarely needed settings of a hub. */
    ChannelMoreSettingScreen: { thing: Thing; did?: string; model?: string }
    /** Chooses the radio channel of a hub and its devices. */
    ZigbeeChannelScreen: { thing: Thing }
  }
}

/** The settings of a hub's Zigbee radio, and the page that leads to them. */
export const zigbeePages: Module['screens'] = {
  ChannelMoreSettingScreen: () => import('./ChannelMoreSettingScreen'),
  ZigbeeChannelScreen: () => import('./ZigbeeChannelScreen'),
}
