/*
 * Brings the app into the state that each gallery picture needs, by changing stores, pressing
 * buttons or opening a screen with its parameters. The entries share the stores, so their order
 * matters: one turns the search on and the next turns it off before it opens its screen.
 */
import { settingStore } from '../../core/session/SettingStore'
import { homeStore } from '../../things/model/HomeStore'
import type { ShotPhone, Shots } from '../../ui/gallery/shots'
import { homeSearchStore } from './homeTab/homeSearchStore'
import { getRooms } from '../../things/model/homes'

/**
 * `place` counts from 0. The `!` only satisfies the type checker: with too few rooms, reading `id`
 * throws. As one entry asks for place 1, the current home needs at least two rooms.
 */
const getRoomId = (place: number): string => getRooms(homeStore.currentHome)[place]!.id
const openForFirstRoom = (phone: ShotPhone, route: 'RoomEditScreen' | 'RoomDeviceManageScreen') =>
  phone.open(route, { roomId: getRoomId(0) })

const shots: Shots = {
  'HomePageScreen guide': () => undefined,
  HomePageScreen: () => settingStore.setShowHomeGuide5_0(),
  'HomePageScreen cards': () => homeStore.saveIsSwitchToListStyle(false),
  'HomePageScreen room': async () => {
    await homeStore.saveIsSwitchToListStyle(true)
    await homeStore.saveSelectRoomToLocal(getRoomId(1))
  },
  'HomePageScreen more': async (phone) => {
    await homeStore.saveSelectRoomToLocal('-1')
    await phone.press('HOME_MORE')
  },
  'HomePageScreen search': () => homeSearchStore.setHomeSearchDevice(true),
  HomeEditScreen(phone) {
    homeSearchStore.setHomeSearchDevice(false)
    phone.open('HomeEditScreen', {})
  },
  HomeChooseScreen: (phone) => phone.open('HomeChooseScreen', {}),
  HomeChooseRoleScreen: (phone) => phone.open('HomeChooseRoleScreen', {}),
  // Seven days from now, in milliseconds: 7 * 86,400,000 = 604,800,000.
  ShareHomeScreen: (phone) => phone.open('ShareHomeScreen', { date: Date.now() + 7 * 86_400_000 }),
  // Takes the second member, so the current home must have two or more.
  HomeShareManagerScreen: (phone) =>
    phone.open('HomeShareManagerScreen', { apikey: homeStore.currentHome.members![1]!['apikey'] }),
  RoomManageScreen: (phone) => phone.open('RoomManageScreen', {}),
  RoomEditScreen: (phone) => openForFirstRoom(phone, 'RoomEditScreen'),
  RoomDeviceManageScreen: (phone) => openForFirstRoom(phone, 'RoomDeviceManageScreen'),
  async SortScreen(phone) {
    await phone.press('HOME_MORE')
    await phone.press('HOME_SORT_THINGS')
  },
  ActivityPage: (phone) => phone.open('ActivityPage', { id: '1' }),
}

export default shots
