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
    /** An advertising campaign: what the user has to do, and what there is to win. */
    ActivityPage: { id: string }
    HomeManageScreen: undefined
    HomeCreateScreen: undefined
    HomeEditScreen: OfHome
    /** Asks which other home takes the devices of this home, before it is deleted. */
    HomeChooseScreen: OfHome
    /** Asks whom to invite to the home: a member, or a guest who stays for a limited time. */
    HomeChooseRoleScreen: OfHome
    /** Invites a person to the whole home. `date`: when a guest's stay ends. */
    ShareHomeScreen: OfHome & { date?: number }
    /** A member of the home, whom the owner can rename or remove. `apikey`: the member's account. */
    HomeShareManagerScreen: OfHome & { apikey: string }
    RoomManageScreen: OfHome
    RoomEditScreen: OfHome & { roomId: string }
    RoomDeviceManageScreen: OfHome & { roomId: string }
    /** Moves single channels of a device to other rooms, or the whole device to another home. */
    MutileChannelRoomDevicePositionScreen: { thing: Thing }
    /** Moves a device or a group to another room or home. */
    RoomDevicePositionScreen: { thing: Thing }
    /** Chooses the members of a group. `thing`: the group, or the device with which a new one is made. */
    GroupDeviceManageScreen: { thing: Thing }
  }
}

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
