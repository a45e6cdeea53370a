import type { ComponentType } from 'react'
import { type Load, page } from '../../core/module'
import type { DetailParams } from '../../things/detail/detailScreen'
import type { Family } from '../../things/templates/template'

import { consumptionPages } from './consumption/pages'
import { protectionPages } from './protection/pages'
import { radarPages } from './radar/routes'
import { receiverPages } from './receivers/routes'
import { relayPages } from './relay/pages'
import { wallPages } from './wallSwitch/pages'

const common = () => import('./common/pages')
const advertising = () => import('./advertising/pages')
const receivers = () => import('./receivers/pages')
const metering = () => import('./metering/pages')
const radar = () => import('./radar/pages')
const relay = () => import('./relay/page')

/** Pages of devices, by route. Some routes share a page. */
const pages = {
  SingleChannel_DetailScreen: page(common, 'SingleChannelScreen'),
  SingleChannelAlias_DetailScreen: page(common, 'SingleChannelScreen'),
  Uiid24_SingleChannel_DetailScreen: page(common, 'SingleChannelScreen'),
  Uiid187_SmartThingsSingleChannel_DetailScreen: page(common, 'SmartThingsScreen'),
  MultipleChannel_DetailScreen: page(common, 'MultipleChannelScreen'),
  MultipleChannelAlias_DetailScreen: page(common, 'MultipleChannelScreen'),
  Zigbee_MultipleChannel_DetailScreen: page(common, 'MultipleChannelScreen'),
  AmmeterMultipleChannel_DetailScreen: page(metering, 'AmmeterScreen'),
  MeteringSwitch_DetailScreen: page(metering, 'MeteringSwitchScreen'),
  Uiid7020_Switch_DetailScreen: page(metering, 'HubMeteringSwitchScreen'),
  Uiid112_SingleChannel_DetailScreen: page(radar, 'RadarSwitchScreen'),
  Uiid113_MultipleChannel_DetailScreen: page(radar, 'RadarChannelsScreen'),
  Uiid114_MultipleChannel_DetailScreen: page(radar, 'RadarChannelsScreen'),
  Uiid118_BleSwitch_DetailScreen: page(advertising, 'ReceiveOnlySwitchScreen'),
  Uiid191_SingleChannel_DetailScreen: page(advertising, 'SwitchAndHubScreen'),
  MultipleChannelCapability_DetailScreen: page(common, 'MultipleChannelScreen'),
  AdvertisingSingleChannel_DetailScreen: page(advertising, 'AdvertisingSwitchScreen'),
  AdvertisingMultipleChannel_DetailScreen: page(advertising, 'AdvertisingChannelsScreen'),
  AutoUpdateSingleChannel_DetailScreen: page(advertising, 'AutoUpdatingSwitchScreen'),
  Uiid6666_SingleChannel_2_4G_DetailScreen: page(receivers, 'OneChannelReceiverScreen'),
  Uiid6667_SingleChannel_2_4G_DetailScreen: page(receivers, 'ReceiverChannelsScreen'),
  Uiid6668_SingleChannel_2_4G_DetailScreen: page(receivers, 'ReceiverChannelsScreen'),
  W6MultipleChannel_DetailScreen: () => import('./wallSwitch/page'),
  Uiid126_M8_DetailScreen: relay,
  Uiid165_M8_Nypq_DetailScreen: relay,
  Uiid128_Ammeter_DetailScreen: () => import('./ammeter/page'),
  Uiid30000_Plugin_DetailScreen: () => import('./matterPlug/page'),
} satisfies Record<string, Load<ComponentType<any>>>

type Pages = { [Page in keyof typeof pages]: DetailParams }
declare module '../../core/module' {
  interface Routes extends Pages {}
}

/** Switches, sockets and meters: their types, pages and settings. */
const switches: Family = {
  name: 'switches',
  templates: () => import('./templates'),
  screens: {
    ...pages,
    ...consumptionPages,
    ...protectionPages,
    ...radarPages,
    ...receiverPages,
    ...relayPages,
    ...wallPages,
    ThermostatPickerSwitchScreen: () => import('./wallSwitch/ThermostatPickerSwitchScreen'),
  },
  adds: { settingRows: [() => import('./settings')] },
}

export default switches
