import type { ShareEntry } from '../../connectivity/devices/ShareHttp'
import type { Module } from '../../core/module'
import type { Thing } from '../../things/model/Thing'
import type { Person } from '../../things/sharing/people'
import type { ShareWay } from './devices/cards'
import type { Offer } from './devices/parts'
import { followLinks, partnerAdds } from './partners/adds'
import { partnerScreens } from './partners/routes'

/** A device that is shared with a person. */
interface OfShare {
  deviceid: string
  apikey: string
}

declare module '../../core/module' {
  interface Routes {
    ShareManageScreen: undefined
    /** `tabIndex`: 1 for what others share. */
    DevicesShareScreen: { tabIndex?: number } | undefined
    ShareDeviceToUserListScreen: { thing: Thing }
    DeviceShareManage: OfShare
    /** All devices that are shared with this person; `deviceid` is the share that led here. */
    PersonDevicesScreen: OfShare
    AddDeviceShareAccessScreen: Pick<Offer, 'thing' | 'deviceidList'>
    ShareDeviceScreen: Offer
    ShareSettingScreen: Offer & { shareType: ShareWay }
    SetReceiverNumScreen: { receiverNum: number; onFinishSet(count: number): void }
    /** `DeviceShareManage` and `PersonDevicesScreen` under other names, with a whole record of the person. */
    ShareInfoManagerScreen: { shareInfoItem: Person; title: string; thing: Thing }
    ViewSharedDeviceScreen: { shareInfoItem: Person }
    /** Lists the devices that a message about a share names. */
    SharedDeviceListScreen: { itemParams?: { message?: { deviceList?: { name: string }[] } } } | undefined
    ShareDevicesScreen: undefined
    /** One of the devices that are chosen for a share. */
    DeviceShareAccessScreen: { deviceid: string }
    ShareDevicesDetailScreen: { data: readonly ShareEntry[] }
  }
}

const forgetShares = () => import('./devices/DeviceShareStore').then(({ DeviceShareStore }) => DeviceShareStore.clear())

/** Sharing devices with other people, and linking the account with voice assistants and other partners. */
const sharing: Module = {
  name: 'sharing',
  start: followLinks,
  adds: {
    ...partnerAdds,
    signOut: [{ name: 'device shares', logout: forgetShares, clear: forgetShares }, ...partnerAdds.signOut],
  },
  screens: {
    ShareManageScreen: () => import('./ShareManageScreen'),
    DevicesShareScreen: () => import('./devices/DevicesShareScreen'),
    ShareDeviceToUserListScreen: () => import('./devices/ShareDeviceToUserListScreen'),
    DeviceShareManage: () => import('./devices/DeviceShareManage'),
    PersonDevicesScreen: () => import('./devices/PersonDevicesScreen'),
    AddDeviceShareAccessScreen: () => import('./devices/AddDeviceShareAccessScreen'),
    ShareDeviceScreen: () => import('./devices/ShareDeviceScreen'),
    ShareSettingScreen: () => import('./devices/ShareSettingScreen'),
    SetReceiverNumScreen: () => import('./devices/SetReceiverNumScreen'),
    ShareInfoManagerScreen: () =>
      import('./devices/byPerson').then(({ OneSharedDeviceScreen }) => ({ default: OneSharedDeviceScreen })),
    ViewSharedDeviceScreen: () =>
      import('./devices/byPerson').then(({ SharedDevicesScreen }) => ({ default: SharedDevicesScreen })),
    SharedDeviceListScreen: () => import('./devices/SharedDeviceListScreen'),
    ShareDevicesScreen: () => import('./devices/ShareDevicesScreen'),
    DeviceShareAccessScreen: () => import('./devices/DeviceShareAccessScreen'),
    ShareDevicesDetailScreen: () => import('./devices/ShareDevicesDetailScreen'),
    ...partnerScreens,
  },
}

export default sharing
