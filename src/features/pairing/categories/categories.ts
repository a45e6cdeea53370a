/*
 * Holds the fixed list of device kinds and decides where each one leads. `getCategories` drops the
 * kinds whose final page isn't registered in this app, and `openCategory` sends a chosen kind
 * either to the page with its steps or straight to its own page. With steps, the whole category
 * travels along as a param, and the introduction page later uses its `route` and `params` for the
 * next move.
 */
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import type { TextKey } from '../../../core/texts/I18n'
import { BlasterPicture } from '../../../families/remotes/pictures'
import {
  BulbPicture,
  CameraPicture,
  DoorbellPicture,
  HubPicture,
  RemotePicture,
  SocketPicture,
  SwitchPicture2,
} from '../../../things/templates/pictures'
import type { Picture } from '../../../things/templates/template'
import { BluetoothPicture, MatterPicture, OutdoorCameraPicture } from './pictures'

/** A kind of device on the page that lists all kinds. */
export interface Category {
  /**
   * Must be unique in the list, because the grid uses it as the React key.
   */
  itemType: string
  /**
   * A key, not the text itself: the pages translate it when they render.
   */
  name: TextKey
  /**
   * A component, not an image. It makes the category unfit for JSON, which matters because the
   * category is passed on as a navigation param.
   */
  picture: Picture
  /** The page that it leads to, and its params. The kind is only listed if the app has this page. */
  route: string
  /**
   * Used only by the introduction page, when it moves on. `openCategory` passes none to a kind
   * without steps, so params set there would have no effect.
   */
  params?: object
  /** How to prepare the device. Kinds without steps have a page of their own that explains it. */
  steps?: readonly TextKey[]
}

/**
 * Spread into the kinds that share the general Wi-Fi pairing. The infrared blaster goes to the
 * same page but names its own `pairType`, so it doesn't use this.
 */
const overWifi = { route: 'ChooseWifiScreen', params: { pairType: PAIR_TYPE.ALL_DEVICE } }
/**
 * Shared by sockets, switches and the infrared blaster: a change here changes the instructions of
 * all three.
 */
const readyForWifi: readonly TextKey[] = ['CATEGORY_POWER', 'CATEGORY_HOLD_BUTTON', 'CATEGORY_BLINKS']

/**
 * The order here is the order of the tiles, since filtering keeps it.
 */
const categories: readonly Category[] = [
  { itemType: 'socket', name: 'CATEGORY_SOCKETS', picture: SocketPicture, ...overWifi, steps: readyForWifi },
  { itemType: 'switch', name: 'CATEGORY_SWITCHES', picture: SwitchPicture2, ...overWifi, steps: readyForWifi },
  {
    itemType: 'light',
    name: 'CATEGORY_LAMPS',
    picture: BulbPicture,
    ...overWifi,
    steps: ['CATEGORY_LAMP_POWER', 'CATEGORY_LAMP_FIVE_TIMES', 'CATEGORY_LAMP_BLINKS'],
  },
  {
    itemType: 'zigbeeHub',
    name: 'CATEGORY_ZIGBEE_HUB',
    picture: HubPicture,
    route: 'ZigbeeMdnsPairScreen',
    steps: ['CATEGORY_HUB_CABLE', 'CATEGORY_HUB_LIGHT'],
  },
  {
    itemType: 'infrared',
    name: 'CATEGORY_BLASTER',
    picture: BlasterPicture,
    route: 'ChooseWifiScreen',
    params: { pairType: PAIR_TYPE.YKINFRARED_PAIR },
    steps: readyForWifi,
  },
  {
    itemType: 'matter',
    name: 'CATEGORY_MATTER',
    picture: MatterPicture,
    route: 'ScanQrCodeScreen',
    steps: ['CATEGORY_MATTER_POWER', 'CATEGORY_MATTER_CODE'],
  },
  {
    itemType: 'bluetooth',
    name: 'BLUE_TOOTH_PAIR_TITLE',
    picture: BluetoothPicture,
    route: 'BlueToothPairIntroduceScreen',
    steps: ['CATEGORY_POWER', 'CATEGORY_NEAR'],
  },
  {
    itemType: 'remote',
    name: 'CATEGORY_RECEIVERS',
    picture: RemotePicture,
    route: 'AddRemoteDeviceScreen',
    steps: ['CATEGORY_RECEIVER_POWER', 'CATEGORY_NEAR'],
  },
  { itemType: 'iotCamera', name: 'CATEGORY_CAMERAS', picture: CameraPicture, route: 'IotCameraSelectTypeScreen' },
  {
    itemType: 'p2pCamera',
    name: 'CATEGORY_PARTNER_CAMERAS',
    picture: OutdoorCameraPicture,
    route: 'P2pCameraSelectTypeScreen',
  },
  { itemType: 'doorBell', name: 'CATEGORY_DOORBELLS', picture: DoorbellPicture, route: 'DoorBellSelectTypeScreen' },
]
/**
 * Checks the final page, not the introduction, so nobody reads through the steps only to reach a
 * page that doesn't exist. It returns a new array at each call, but the categories in it are the
 * shared ones and mustn't be changed.
 */
export const getCategories = (): Category[] => categories.filter(({ route }) => hasRoute(route))

/** Opens the page that explains how to prepare the device. */
export function openCategory(navigation: ScreenNavigation, deviceItem: Category): void {
  // Tests for presence, not length: an empty list would still open the introduction. For example,
  // `socket` has steps and goes there first, then on to `ChooseWifiScreen`, while `doorBell` has
  // none and goes straight to `DoorBellSelectTypeScreen`.
  if (deviceItem.steps) navigation.navigate('AllDeviceIntroduceScreen', { deviceItem })
  else navigation.navigate(deviceItem.route)
}
