import type { ComponentType } from 'react'
import type { Module, ScreenNavigation } from '../../core/module'
import type { Thing } from '../../things/model/Thing'
import type { Notice } from '../../things/notices/notice'
import { closeSearchWithHome, forgetHomes } from './forgetHomes'

/** Params of a page for one home. Without an id it is the current home. */
interface OfHome {
  homeId?: string
}

declare module '../../core/module' {
  interface Slots {
    /** Shown above the devices of the whole home; renders null while it has nothing to show. */
    homeRows: ComponentType<{ navigation: ScreenNavigation }>
    /** Shown below the devices of the whole home, as it comes late; renders null while it has nothing to show. */
    homeOffers: ComponentType<{ navigation: ScreenNavigation }>
    /** Returns a notice of one line, if there is one. Warnings are shown above the devices, others below them. */
    homeNotices: (navigation: ScreenNavigation) => Notice | undefined
  }
  interface Routes {
    HomePageScreen: undefined
    /** A campaign of the service. */
    ActivityPage: { id: string }
    HomeManageScreen: undefined
    HomeCreateScreen: undefined
    HomeEditScreen: OfHome
    /** Asks which home takes the devices of this one, which is to be deleted. */
    HomeChooseScreen: OfHome
    HomeChooseRoleScreen: OfHome
    /** `date`: when a guest's stay ends. */
    ShareHomeScreen: OfHome & { date?: number }
    HomeShareManagerScreen: OfHome & { apikey: string }
    RoomManageScreen: OfHome
    RoomEditScreen: OfHome & { roomId: string }
    RoomDeviceManageScreen: OfHome & { roomId: string }
    /** For a device whose channels are shown by themselves. */
    MutileChannelRoomDevicePositionScreen: { thing: Thing }
    RoomDevicePositionScreen: { thing: Thing }
    /** `thing`: a device with which a group is made, or a group that is changed. */
    GroupDeviceManageScreen: { thing: Thing }
  }
}

/** The home tab, and the pages that manage homes, rooms and groups of devices. */
const homes: Module = {
  name: 'homes',
  adds: { signOut: [{ name: 'homes', logout: forgetHomes, clear: forgetHomes }] },
  start: closeSearchWithHome,
  screens: {
    HomePageScreen: () => import('./HomePageScreen'),
    ActivityPage: () => import('./campaign/ActivityPage'),
    HomeManageScreen: () => import('./management/HomeManageScreen'),
    HomeCreateScreen: () => import('./management/HomeCreateScreen'),
    HomeEditScreen: () => import('./management/HomeEditScreen'),
    HomeChooseScreen: () => import('./management/HomeChooseScreen'),
    HomeChooseRoleScreen: () => import('./management/HomeChooseRoleScreen'),
    ShareHomeScreen: () => import('./management/ShareHomeScreen'),
    HomeShareManagerScreen: () => import('./management/HomeShareManagerScreen'),
    RoomManageScreen: () => import('./rooms/RoomManageScreen'),
    RoomEditScreen: () => import('./rooms/RoomEditScreen'),
    RoomDeviceManageScreen: () => import('./rooms/RoomDeviceManageScreen'),
    MutileChannelRoomDevicePositionScreen: () => import('./rooms/MutileChannelRoomDevicePositionScreen'),
    RoomDevicePositionScreen: () => import('./position/RoomDevicePositionScreen'),
    GroupDeviceManageScreen: () => import('./position/GroupDeviceManageScreen'),
  },
}

export default homes
