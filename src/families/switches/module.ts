import type { ComponentType } from 'react'
import type { Family, Load } from '../../core/module'
import type { DetailParams } from '../../things/detail/detailScreen'

/** Pages of devices by route; where types differ in name alone, one page serves several. */
const single = () => import('./screens/SingleChannel_DetailScreen')
const several = () => import('./screens/MultipleChannel_DetailScreen')
const relay = () => import('./screens/Uiid126_M8_DetailScreen')
const receiver = () => import('./screens/Receiver_DetailScreen')

const pages = {
  SingleChannel_DetailScreen: single,
  SingleChannelAlias_DetailScreen: single,
  Uiid24_SingleChannel_DetailScreen: single,
  AdvertisingSingleChannel_DetailScreen: () => import('./screens/AdvertisingSingleChannel_DetailScreen'),
  AutoUpdateSingleChannel_DetailScreen: () => import('./screens/AutoUpdateSingleChannel_DetailScreen'),
  MultipleChannel_DetailScreen: several,
  MultipleChannelAlias_DetailScreen: several,
  Zigbee_MultipleChannel_DetailScreen: several,
  AmmeterMultipleChannel_DetailScreen: several,
  MultipleChannelCapability_DetailScreen: () => import('./screens/MultipleChannelCapability_DetailScreen'),
  AdvertisingMultipleChannel_DetailScreen: () => import('./screens/AdvertisingMultipleChannel_DetailScreen'),
  W6MultipleChannel_DetailScreen: () => import('./screens/W6MultipleChannel_DetailScreen'),
  Uiid126_M8_DetailScreen: relay,
  Uiid165_M8_Nypq_DetailScreen: relay,
  Uiid128_Ammeter_DetailScreen: () => import('./screens/Uiid128_Ammeter_DetailScreen'),
  Uiid30000_Plugin_DetailScreen: () => import('./screens/Uiid30000_Plugin_DetailScreen'),
  Uiid6666_SingleChannel_2_4G_DetailScreen: () => import('./screens/SingleReceiver_DetailScreen'),
  Uiid6667_SingleChannel_2_4G_DetailScreen: receiver,
  Uiid6668_SingleChannel_2_4G_DetailScreen: receiver,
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
    ThermostatPickerSwitchScreen: () => import('./screens/ThermostatPickerSwitchScreen'),
  },
  start() {
    const stop = import('./start').then(({ start }) => start())
    return () => void stop.then((end) => end())
  },
}

export default switches
