import type { FailureKind, PairErrorEntry } from '../../connectivity/pairing/PairErrorCode'
import type { Supplier } from '../../connectivity/partners/accounts'
import type { PairInfo } from '../../connectivity/pairing/PairTask'
import { loadBehind, startBehind } from '../../core/launch/firstPage'
import { type Module, page } from '../../core/module'
import type { Thing } from '../../things/model/Thing'
import { DeviceTemplateRegistry } from '../../things/templates/DeviceTemplateRegistry'
import type { MeariSearch } from './cameras/MeariSearch'
import type { Category } from './categories/categories'
import { ownScanTypes } from './codes/scanTypes'
import type { FoundDevices } from './many/FoundDevices'
import type { FoundDevice, HomeWifi } from './many/PairProgress'
import type { DeviceRecords } from './products'
import type { FromList } from './run/leave'
import type { FaqItem } from './run/PairErrorFaqScreen'
import type { DeviceFields } from './single/saveDevice'
import type { ChooseWifiParams } from './start/dispatch'

/** Params of the pages that add a device over its own network. */
interface OnHotspot {
  pairInfo: PairInfo
  /** The user came from the home tab, and returns there after giving up. */
  fromLab?: boolean
  list?: FromList
}

/** What was read from a Matter code. */
interface MatterCode {
  code: string
  /** The numbers of the maker and of the product. */
  vid: number
  pid: number
  isQrCode: boolean
  /** The scanner was opened on the home tab, to which the pages then return. */
  fromHomePage?: boolean
}

declare module '../../core/module' {
  interface Routes {
    /** Explains how devices are added. Shown once, before the first one. */
    FusePairBootPageScreen: undefined
    /** Asks for the home Wi-Fi that the new device is to use. */
    ChooseWifiScreen: ChooseWifiParams
    /** Another name of `ChooseWifiScreen`. */
    FastPairingChooseWifiScreen: ChooseWifiParams
    /** Lists the ways to add a device that don't begin with the home Wi-Fi. */
    AddDeviceScreen: undefined
    /** Adds one device: sends it the home Wi-Fi, or finds the network that the device has opened. */
    FastPairingScreen: { pairInfo: PairInfo }
    /** Explains how to make a device open its own Wi-Fi network. */
    ApPairIntroduceModeScreen: Pick<ChooseWifiParams, 'pairType' | 'tried'>
    /** Android: lists the Wi-Fi networks that new devices have opened nearby, such as "VELMO-1000". */
    ApScanVELMOWifiScreen: { pairInfo: PairInfo }
    /** Guides the user into the Wi-Fi network of a device that was chosen from a list. */
    ApGoConnectWifiScreen: {
      ssid: string
      pairInfo: PairInfo
      /** What the list knows about the devices. */
      deviceInfo: DeviceRecords
      fromLab?: boolean
      list?: FromList
    }
    /** iPhone: guides the user into the Wi-Fi network of the new device. */
    IOSApGoConnectWifiScreen: { pairInfo: PairInfo }
    /**
     * Sends the user to the phone's settings, to join the device's network. Then it adds the device or, with a callback,
     * only goes back and calls that. `hasQuit`: the user has given up.
     */
    GoOsSettingScreen: { pairInfo: PairInfo; onFinishConnectDeviceWifi?(hasQuit: boolean): unknown }
    /** Finds and joins the device's network, then adds the device. */
    ApPairingScreen: OnHotspot
    /** Android: adds a device whose network the user has joined in the phone's settings. */
    AndroidQApPairing: OnHotspot
    /** Android: adds a device that was chosen from a list, and whose network the phone has joined. */
    NewAndroidQApPairing: OnHotspot
    /** iPhone: adds a device whose network the user has joined. */
    IOSApPairingScreen: OnHotspot
    /** Adds a camera whose network the phone has joined. */
    IotAndroidQApPairing: OnHotspot
    /** Another name of `IotAndroidQApPairing`. */
    IotCameraApPairingScreen: OnHotspot
    /** Adds a device that the last try has brought into the home Wi-Fi. */
    GoOnPairingScreen: OnHotspot
    PairErrorScreen: {
      entry: PairErrorEntry
      code?: number
      /** The reason, if more is known than `entry` says. */
      kind?: FailureKind
      /** The device is in the account all the same. */
      isRegistered?: boolean
      /** The device has to be reset before the next try. */
      needsReset?: boolean
      /** The owner's account, if the device belongs to another one. */
      account?: string
      fromLab?: boolean
      /** For the next try. */
      pairInfo?: PairInfo
      list?: FromList
    }
    PairErrorFaqScreen: { FaqItem: FaqItem }
    /** The last page after adding a device: asks for its name and room. */
    RenameScreen: {
      deviceid: string
      defaultName: string
      /** 11 or 12: a scanned device, which is only registered on this page. */
      pairType?: number
      uiid?: number
      /** The home and room that are chosen at first. */
      devicePairInfo?: { familyid?: string; roomid?: string }
      /** A device with a SIM card. */
      isGsm?: boolean
      shouldGoBack?: boolean
      /** Opened at the end, in place of the first page. */
      customRoute?: string
      /** The current home stays, even if the device goes to another. */
      doNotChangeRoom?: boolean
      callBack?(saved: DeviceFields): void
    }
    /** Searches for new devices in all ways at once, and lists them. */
    FusePairSearchScreen: {
      pairInfo: HomeWifi
      fromLab?: boolean
      /** Key of the page that closes, with all above it, when the user gives up. */
      routerKey?: string
      /** Devices that an earlier search has added, and that have no names yet. */
      added?: readonly FoundDevice[]
    }
    /** Adds all devices that the search finds. `found`: the list of the search page below. */
    OneClickAddScreen: { found: FoundDevices; pairInfo: HomeWifi; fromLab?: boolean; list?: FromList }
    /** Lists the devices that the search has added, so that the user can name them, and those that have failed. */
    FinishPairingScreen: {
      addedDevice: readonly FoundDevice[]
      failed: readonly FoundDevice[]
      pairInfo: HomeWifi
    }
    ScanQrCodeScreen: { goBackKey?: string; fromHomePage?: boolean } | undefined
    /** Asks whether to add one device over the home Wi-Fi, or several at once. */
    FastModeSelectScreen: undefined
    /** Adds several devices at once: all that receive the home Wi-Fi. */
    MulEspPairingScreen: HomeWifi
    /** Asks for the names of several new devices. `deviceInfo` has them by address, and may grow meanwhile. */
    MulRenameScreen: { deviceInfo: Map<string, FoundDevice> }
    BlueToothPairIntroduceScreen: undefined
    /** Lists new Bluetooth devices near the phone. One with this `deviceid` is added as soon as it is found. */
    ScanBlueToothDeviceScreen: { deviceid?: string; goBackKey?: string } | undefined
    /** Asks for the home Wi-Fi of a Bluetooth device: one of the networks that the device sees. */
    BlueToothChooseWifiScreen: { pairType: number }
    /** Asks for the password of this Wi-Fi. Without `ssid` the user also types the network's name. */
    ManualInputWifiScreen: {
      pairType: number
      ssid?: string
      bssid?: string
      rssi?: number
      connected?: number
      /** Warns that the Wi-Fi is weak. */
      needShowTip?: boolean
      /** The network was picked from a list, so that only its password is missing. */
      onlyInputPassword?: boolean
    }
    BlueToothPairingScreen: { pairType: number }
    /** Asks how to add a Bluetooth device: by a search, by its code, or by the number below the code. */
    ChooseBlueToothAddMode: undefined
    /** Adds a device that only receives signals: the phone calls it, and the user says whether it has reacted. */
    AddRemoteDeviceScreen: undefined
    /** Adds the devices that the user has in a partner's account. */
    ThirdPartySyncDevicesScreen: { type: Supplier }
    /**
     * Asks for the name, room and icon of a device behind a hub. `isSubDevice`: opened from a list of new devices, to
     * which the page then returns.
     */
    MatterSubDeviceRenameScreen: { deviceid: string; defaultName: string; isSubDevice?: boolean }

    AllDeviceListScreen: undefined
    /** Explains how to prepare one kind of device for being added. */
    AllDeviceIntroduceScreen: { deviceItem: Category }
    /** Lists the ways to add a camera of the app's own maker. */
    IotCameraSelectTypeScreen: undefined
    /** Another name of `IotCameraSelectTypeScreen`. */
    IotCameraPairTypeScreen: undefined
    /** Lists the ways to add a partner's camera. */
    P2pCameraSelectTypeScreen: undefined
    DoorBellSelectTypeScreen: undefined
    IotVoicePairIntroduceScreen: undefined
    /** Adds a camera: the phone plays the home Wi-Fi to it as sound. */
    VoicePairingScreen: { pairInfo: PairInfo }
    IotManualPairIntroduceScreen: undefined
    /** Adds a camera in the phone's network by its id. `did`: the id, if the camera's code was scanned. */
    IotManualInputScreen: { did?: string } | undefined
    /** Adds a camera that reads the home Wi-Fi from a code on the phone. */
    QRCodePairScreen: { pairInfo: PairInfo }
    /** Adds a partner's cameras, to which the partner's software sends the home Wi-Fi. */
    P2pCameraPairingScreen: { pairInfo: PairInfo }
    /** Adds a partner's cameras, which read the home Wi-Fi from a code on the phone. */
    P2pQrCodePairingScreen: { pairInfo: PairInfo }
    /** Lists the partner's cameras that were found, and adds the ticked ones. The search goes on meanwhile. */
    ChooseMeariDeviceScreen: { search: MeariSearch }
    /** Explains what the light of a partner's camera means, and what to do when it can't be added. */
    P2pHelpInfoScreen: undefined
    /** Adds an infrared blaster, to which its maker's software sends the home Wi-Fi. */
    YkInfraredPairingScreen: { pairInfo: PairInfo }

    /** Checks what is needed to add a Matter device: a hub, Bluetooth and permissions. */
    MatterPreparePairingScreen: MatterCode
    MatterStartPairingScreen: MatterCode
    /**
     * Lists the new devices behind a Matter bridge, so that the user can name them. `missing`: how many couldn't be added.
     */
    MatterSubDeviceManagerScreen: { deviceList: readonly Thing[]; missing?: number }
    /**
     * Lets new devices join a Zigbee hub for three minutes. `isZigbeeScanCodeAddDeviceTo`: opens the hub's page
     * afterwards, instead of going back.
     */
    ZigbeeAddSubDeviceScreen: { thing: Thing; isZigbeeScanCodeAddDeviceTo?: boolean }
    /** Asks which hub takes the Zigbee device whose code was scanned. */
    ZigbeeScanCodeAddDeviceScreen: { navigation: unknown } | undefined
    /** Adds a Zigbee hub that the phone has found in its own network. */
    ZigbeeMdnsPairScreen: undefined
  }
}

/** The work that needs no page: it is loaded behind the first one. */
const background = () => import('./background')
/** At the sign-out: stops all pairings and deletes what is known of devices and networks. */
const forget = async () => (await background()).forget()
/** Loads what keeps the direct links to cameras. Returns what starts it. */
const followCameraLinks = async () => {
  const { SYConnectManager } = await import('../../connectivity/cameras/SYConnectManager')
  return () => SYConnectManager.start()
}

const chooseWifi = () => import('./start/ChooseWifiScreen')
type HotspotPage = keyof typeof import('./hotspot/pages')
const onHotspot = (name: HotspotPage) => async () => ({ default: (await import('./hotspot/pages'))[name] })
const camera = onHotspot('IotAndroidQApPairing')
const cameraTypes = () => import('./cameras/CameraTypesPage')
const introductions = () => import('./cameras/introductions')
const searchPages = () => import('./cameras/searchPages')

const pairing: Module = {
  name: 'pairing',
  screens: {
    FusePairBootPageScreen: () => import('./start/FusePairBootPageScreen'),
    ChooseWifiScreen: chooseWifi,
    FastPairingChooseWifiScreen: chooseWifi,
    AddDeviceScreen: () => import('./start/AddDeviceScreen'),
    FastPairingScreen: () => import('./single/FastPairingScreen'),
    ApPairIntroduceModeScreen: () => import('./hotspot/ApPairIntroduceModeScreen'),
    ApScanVELMOWifiScreen: () => import('./hotspot/ApScanVELMOWifiScreen'),
    ApGoConnectWifiScreen: () => import('./hotspot/ApGoConnectWifiScreen'),
    IOSApGoConnectWifiScreen: () => import('./hotspot/IOSApGoConnectWifiScreen'),
    GoOsSettingScreen: () => import('./hotspot/GoOsSettingScreen'),
    ApPairingScreen: onHotspot('ApPairingScreen'),
    AndroidQApPairing: onHotspot('AndroidQApPairing'),
    NewAndroidQApPairing: onHotspot('NewAndroidQApPairing'),
    IOSApPairingScreen: onHotspot('IOSApPairingScreen'),
    IotAndroidQApPairing: camera,
    IotCameraApPairingScreen: camera,
    GoOnPairingScreen: onHotspot('GoOnPairingScreen'),
    PairErrorScreen: () => import('./run/PairErrorScreen'),
    PairErrorFaqScreen: () => import('./run/PairErrorFaqScreen'),
    RenameScreen: () => import('./single/RenameScreen'),
    ScanQrCodeScreen: () => import('./codes/ScanQrCodeScreen'),
    FusePairSearchScreen: () => import('./many/FusePairSearchScreen'),
    OneClickAddScreen: () => import('./many/OneClickAddScreen'),
    FinishPairingScreen: () => import('./many/FinishPairingScreen'),
    FastModeSelectScreen: () => import('./many/FastModeSelectScreen'),
    MulEspPairingScreen: () => import('./many/MulEspPairingScreen'),
    MulRenameScreen: () => import('./many/MulRenameScreen'),
    BlueToothPairIntroduceScreen: () => import('./bluetooth/BlueToothPairIntroduceScreen'),
    ScanBlueToothDeviceScreen: () => import('./bluetooth/ScanBlueToothDeviceScreen'),
    BlueToothChooseWifiScreen: () => import('./bluetooth/BlueToothChooseWifiScreen'),
    ManualInputWifiScreen: () => import('./bluetooth/ManualInputWifiScreen'),
    BlueToothPairingScreen: () => import('./bluetooth/BlueToothPairingScreen'),
    ChooseBlueToothAddMode: () => import('./bluetooth/ChooseBlueToothAddMode'),
    AddRemoteDeviceScreen: async () => {
      const [page] = await Promise.all([import('./bluetooth/AddRemoteDeviceScreen'), DeviceTemplateRegistry.loadAll()])
      return page
    },
    ThirdPartySyncDevicesScreen: () => import('./bluetooth/ThirdPartySyncDevicesScreen'),
    MatterSubDeviceRenameScreen: () => import('./single/MatterSubDeviceRenameScreen'),
    AllDeviceListScreen: () => import('./categories/AllDeviceListScreen'),
    AllDeviceIntroduceScreen: () => import('./categories/AllDeviceIntroduceScreen'),
    IotCameraSelectTypeScreen: page(cameraTypes, 'OwnCameraTypes'),
    IotCameraPairTypeScreen: page(cameraTypes, 'OwnCameraTypes'),
    P2pCameraSelectTypeScreen: page(cameraTypes, 'PartnerCameraTypes'),
    DoorBellSelectTypeScreen: page(cameraTypes, 'DoorBellTypes'),
    IotVoicePairIntroduceScreen: page(introductions, 'IotVoicePairIntroduceScreen'),
    VoicePairingScreen: () => import('./cameras/VoicePairingScreen'),
    IotManualPairIntroduceScreen: page(introductions, 'IotManualPairIntroduceScreen'),
    IotManualInputScreen: () => import('./cameras/IotManualInputScreen'),
    QRCodePairScreen: () => import('./cameras/QRCodePairScreen'),
    P2pCameraPairingScreen: page(searchPages, 'P2pCameraPairingScreen'),
    P2pQrCodePairingScreen: page(searchPages, 'P2pQrCodePairingScreen'),
    ChooseMeariDeviceScreen: () => import('./cameras/ChooseMeariDeviceScreen'),
    P2pHelpInfoScreen: () => import('./cameras/P2pHelpInfoScreen'),
    YkInfraredPairingScreen: () => import('./single/YkInfraredPairingScreen'),
    MatterPreparePairingScreen: () => import('./matter/MatterPreparePairingScreen'),
    MatterStartPairingScreen: () => import('./matter/MatterStartPairingScreen'),
    MatterSubDeviceManagerScreen: () => import('./matter/MatterSubDeviceManagerScreen'),
    ZigbeeAddSubDeviceScreen: () => import('./zigbee/ZigbeeAddSubDeviceScreen'),
    ZigbeeScanCodeAddDeviceScreen: () => import('./zigbee/ZigbeeScanCodeAddDeviceScreen'),
    ZigbeeMdnsPairScreen: () => import('./zigbee/ZigbeeMdnsPairScreen'),
  },
  adds: { scanTypes: ownScanTypes, signOut: [{ name: 'pairing', logout: forget, clear: forget }] },
  start() {
    const stop = startBehind(followCameraLinks)
    void loadBehind(background).then(({ clearUp }) => clearUp())
    return stop
  },
}

export default pairing
