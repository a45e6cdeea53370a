import type { Module } from '../../core/module'
import type { Home } from '../../things/model/HomeStore'
import type { Thing } from '../../things/model/Thing'

declare module '../../core/module' {
  interface Routes {
    HomePageScreen: undefined
    /** A campaign of the service. */
    ActivityPage: { id: string }
    HomeManageScreen: undefined
    HomeCreateScreen: undefined
    HomeEditScreen: undefined
    HomeChooseScreen: { home: Home }
    HomeChooseRoleScreen: undefined
    /** `date`: when a guest's stay ends. */
    ShareHomeScreen: { date?: number } | undefined
    HomeShareManagerScreen: { apikey: string }
    /** The home being edited, or the current one. */
    RoomManageScreen: { current?: boolean } | undefined
    RoomEditScreen: { roomId: string }
    RoomDeviceManageScreen: { roomId: string }
    /** For a device whose channels are shown by themselves. */
    MutileChannelRoomDevicePositionScreen: { thing: Thing }
  }
}

const homes: Module = {
  name: 'homes',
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
  },
}

export default homes
