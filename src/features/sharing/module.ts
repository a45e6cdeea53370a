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
    /** Asks whether to share whole homes or single devices. */
    ShareManageScreen: undefined
    /** Lists what the user shares and, with `tabIndex` 1, what others share with the user. */
    DevicesShareScreen: { tabIndex?: number } | undefined
    ShareDeviceToUserListScreen: { thing: Thing }
    /** One share of a device with one person. */
    DeviceShareManage: OfShare
    /** Lists all devices that are shared with this person. `deviceid`: the share that led here. */
    PersonDevicesScreen: OfShare
    /** The first step of sharing a device: asks for how long and with which rights. */
    AddDeviceShareAccessScreen: Pick<Offer, 'thing' | 'deviceidList'>
    /** The second step: asks for the receiver, an account or a chat, and shares the device. */
    ShareDeviceScreen: Offer
    /** Shares the device with several people, by an invitation in a chat. */
    ShareSettingScreen: Offer & { shareType: ShareWay }
    SetReceiverNumScreen: { receiverNum: number; onFinishSet(count: number): void }
    /** Another name of `DeviceShareManage`, with a whole record of the person. */
    ShareInfoManagerScreen: { shareInfoItem: Person; title: string; thing: Thing }
    /** Another name of `PersonDevicesScreen`, with a whole record of the person. */
    ViewSharedDeviceScreen: { shareInfoItem: Person }
    /** Lists the devices that a message about a share names. */
    SharedDeviceListScreen: { itemParams?: { message?: { deviceList?: { name: string }[] } } } | undefined
    /** Chooses several devices to share together, each with its own rights. */
    ShareDevicesScreen: undefined
    /** The rights to one of these devices. */
    DeviceShareAccessScreen: { deviceid: string }
    /** Asks for the receiver of these devices. */
    ShareDevicesDetailScreen: { data: readonly ShareEntry[] }
  }
}

const forgetShares = () => import('./devices/DeviceShareStore').then(({ DeviceShareStore }) => DeviceShareStore.clear())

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
