import type { ComponentType } from 'react'
import type { Load } from '../../core/module'
import type { DetailParams } from '../../things/detail/detailScreen'
import type { Family } from '../../things/templates/template'

import { consumptionPages } from './consumption/pages'
import { radarPages } from './radar/routes'

const common = () => import('./common/pages')
const advertising = () => import('./advertising/pages')
const receivers = () => import('./receivers/pages')
const metering = () => import('./metering/pages')
const radar = () => import('./radar/pages')
const relay = () => import('./relay/page')

/** One of the pages that share a file. */
const pick =
  <P extends string>(load: () => Promise<Record<P, ComponentType<any>>>, page: P): Load<ComponentType<any>> =>
  async () => ({ default: (await load())[page] })

/** Pages of devices by route; where types differ in name alone, one page serves several. */
const pages = {
  SingleChannel_DetailScreen: pick(common, 'single'),
  SingleChannelAlias_DetailScreen: pick(common, 'single'),
  Uiid24_SingleChannel_DetailScreen: pick(common, 'single'),
  MultipleChannel_DetailScreen: pick(common, 'several'),
  MultipleChannelAlias_DetailScreen: pick(common, 'several'),
  Zigbee_MultipleChannel_DetailScreen: pick(common, 'several'),
  AmmeterMultipleChannel_DetailScreen: pick(metering, 'ammeter'),
  MeteringSwitch_DetailScreen: pick(metering, 'meteringSwitch'),
  Uiid7020_Switch_DetailScreen: pick(metering, 'BehindHub'),
  Uiid112_SingleChannel_DetailScreen: pick(radar, 'single'),
  Uiid113_MultipleChannel_DetailScreen: pick(radar, 'several'),
  Uiid114_MultipleChannel_DetailScreen: pick(radar, 'several'),
  Uiid118_BleSwitch_DetailScreen: pick(advertising, 'listening'),
  Uiid191_SingleChannel_DetailScreen: pick(advertising, 'gateway'),
  MultipleChannelCapability_DetailScreen: pick(common, 'severalByType'),
  AdvertisingSingleChannel_DetailScreen: pick(advertising, 'single'),
  AdvertisingMultipleChannel_DetailScreen: pick(advertising, 'several'),
  AutoUpdateSingleChannel_DetailScreen: pick(advertising, 'autoUpdating'),
  Uiid6666_SingleChannel_2_4G_DetailScreen: pick(receivers, 'single'),
  Uiid6667_SingleChannel_2_4G_DetailScreen: pick(receivers, 'several'),
  Uiid6668_SingleChannel_2_4G_DetailScreen: pick(receivers, 'several'),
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

const switches: Family = {
  name: 'switches',
  templates: () => import('./templates'),
  screens: {
    ...pages,
    ...consumptionPages,
    ...radarPages,
    ThermostatPickerSwitchScreen: () => import('./wallSwitch/ThermostatPickerSwitchScreen'),
  },
}

export default switches
