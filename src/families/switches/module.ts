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

/** Pages of devices, by route. "Uiid" stands before the number of a device type. */
const pages = {
  /** Switches and sockets with one channel. One page under three names. */
  SingleChannel_DetailScreen: page(common, 'SingleChannelScreen'),
  SingleChannelAlias_DetailScreen: page(common, 'SingleChannelScreen'),
  Uiid24_SingleChannel_DetailScreen: page(common, 'SingleChannelScreen'),
  Uiid187_SmartThingsSingleChannel_DetailScreen: page(common, 'SmartThingsScreen'),
  /** Switches and sockets with several channels. One page under several names. */
  MultipleChannel_DetailScreen: page(common, 'MultipleChannelScreen'),
  MultipleChannelAlias_DetailScreen: page(common, 'MultipleChannelScreen'),
  Zigbee_MultipleChannel_DetailScreen: page(common, 'MultipleChannelScreen'),
  AmmeterMultipleChannel_DetailScreen: page(metering, 'AmmeterScreen'),
  /** Switches that measure the power; the second is behind a hub. */
  MeteringSwitch_DetailScreen: page(metering, 'MeteringSwitchScreen'),
  Uiid7020_Switch_DetailScreen: page(metering, 'HubMeteringSwitchScreen'),
  /** Switches with a radar, which notices people. */
  Uiid112_SingleChannel_DetailScreen: page(radar, 'RadarSwitchScreen'),
  Uiid113_MultipleChannel_DetailScreen: page(radar, 'RadarChannelsScreen'),
  Uiid114_MultipleChannel_DetailScreen: page(radar, 'RadarChannelsScreen'),
  /** A switch that never reports its state. */
  Uiid118_BleSwitch_DetailScreen: page(advertising, 'ReceiveOnlySwitchScreen'),
  /** A hub with a switch of its own. */
  Uiid191_SingleChannel_DetailScreen: page(advertising, 'SwitchAndHubScreen'),
  MultipleChannelCapability_DetailScreen: page(common, 'MultipleChannelScreen'),
  /** Switches that also receive commands as Bluetooth advertisements. */
  AdvertisingSingleChannel_DetailScreen: page(advertising, 'AdvertisingSwitchScreen'),
  AdvertisingMultipleChannel_DetailScreen: page(advertising, 'AdvertisingChannelsScreen'),
  AutoUpdateSingleChannel_DetailScreen: page(advertising, 'AutoUpdatingSwitchScreen'),
  /** Receivers: switches that only this phone has, as they merely receive its Bluetooth signals. */
  Uiid6666_SingleChannel_2_4G_DetailScreen: page(receivers, 'OneChannelReceiverScreen'),
  Uiid6667_SingleChannel_2_4G_DetailScreen: page(receivers, 'ReceiverChannelsScreen'),
  Uiid6668_SingleChannel_2_4G_DetailScreen: page(receivers, 'ReceiverChannelsScreen'),
  /** A touch wall switch. */
  W6MultipleChannel_DetailScreen: () => import('./wallSwitch/page'),
  /** Relays, which work as two switches, a motor's control or a meter. */
  Uiid126_M8_DetailScreen: relay,
  Uiid165_M8_Nypq_DetailScreen: relay,
  /** A meter to which others can be connected. */
  Uiid128_Ammeter_DetailScreen: () => import('./ammeter/page'),
  Uiid30000_Plugin_DetailScreen: () => import('./matterPlug/page'),
} satisfies Record<string, Load<ComponentType<any>>>

type Pages = { [Page in keyof typeof pages]: DetailParams }
declare module '../../core/module' {
  interface Routes extends Pages {}
}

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
    /** Chooses what an action does with one channel of a wall switch. */
    ThermostatPickerSwitchScreen: () => import('./wallSwitch/ThermostatPickerSwitchScreen'),
  },
  adds: { settingRows: [() => import('./settings')] },
}

export default switches
