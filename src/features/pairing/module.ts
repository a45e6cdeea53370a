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
  /** The number of the maker. */
  vid: number
  /** The maker's number for the product. */
  pid: number
  isQrCode: boolean
  /** The scanner was opened on the home tab, to which the pages then return. */
  fromHomePage?: boolean
}

declare module '../../core/module' {
  interface Routes {
    FusePairBootPageScreen: undefined
    /** One page under two names. */
    ChooseWifiScreen: ChooseWifiParams
    FastPairingChooseWifiScreen: ChooseWifiParams
    AddDeviceScreen: undefined
    FastPairingScreen: { pairInfo: PairInfo }
    ApPairIntroduceModeScreen: { pairType: number }
    ApScanVELMOWifiScreen: { pairInfo: PairInfo }
    ApGoConnectWifiScreen: {
      ssid: string
      pairInfo: PairInfo
      deviceInfo: DeviceRecords
      fromLab?: boolean
      list?: FromList
    }
    IOSApGoConnectWifiScreen: { pairInfo: PairInfo }
    /** With a callback the page only brings the phone into the device's network. `hasQuit`: the user has given up. */
    GoOsSettingScreen: { pairInfo: PairInfo; onFinishConnectDeviceWifi?(hasQuit: boolean): unknown }
    // `hotspot/pages` says which of these is for which phones and devices.
    ApPairingScreen: OnHotspot
    AndroidQApPairing: OnHotspot
    NewAndroidQApPairing: OnHotspot
    IOSApPairingScreen: OnHotspot
    /** One page under two names. */
    IotAndroidQApPairing: OnHotspot
    IotCameraApPairingScreen: OnHotspot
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
    FusePairSearchScreen: {
      pairInfo: HomeWifi
      fromLab?: boolean
      /** Key of the page that closes, with all above it, when the user gives up. */
      routerKey?: string
      /** Devices that an earlier search has added, and that have no names yet. */
      added?: readonly FoundDevice[]
    }
    /** `found`: the list of the page below, which is adding everything. */
    OneClickAddScreen: { found: FoundDevices; pairInfo: HomeWifi; fromLab?: boolean; list?: FromList }
    FinishPairingScreen: { addedDevice: readonly FoundDevice[]; pairInfo: HomeWifi }
    ScanQrCodeScreen: { goBackKey?: string; fromHomePage?: boolean } | undefined
    FastModeSelectScreen: undefined
    MulEspPairingScreen: HomeWifi
    /** `deviceInfo`: the devices by address; more may be added while the page is open. */
    MulRenameScreen: { deviceInfo: ReadonlyMap<string, FoundDevice> }
    BlueToothPairIntroduceScreen: undefined
    /** A device with this `deviceid` is added as soon as it is found. */
    ScanBlueToothDeviceScreen: { deviceid?: string; goBackKey?: string } | undefined
    BlueToothChooseWifiScreen: { pairType: number }
    /** Without `ssid` the user types the network's name. */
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
    ChooseBlueToothAddMode: undefined
    AddRemoteDeviceScreen: undefined
    ThirdPartySyncDevicesScreen: { type: Supplier }
    /** `isSubDevice`: opened from a list of new devices, to which the page then returns. */
    MatterSubDeviceRenameScreen: { deviceid: string; defaultName: string; isSubDevice?: boolean }

    AllDeviceListScreen: undefined
    AllDeviceIntroduceScreen: { deviceItem: Category }
    /** One page under four names: each has the ways of its cameras. */
    IotCameraSelectTypeScreen: undefined
    IotCameraPairTypeScreen: undefined
    P2pCameraSelectTypeScreen: undefined
    DoorBellSelectTypeScreen: undefined
    IotVoicePairIntroduceScreen: undefined
    VoicePairingScreen: { pairInfo: PairInfo }
    IotManualPairIntroduceScreen: undefined
    /** `did`: from the camera's code. */
    IotManualInputScreen: { did?: string } | undefined
    QRCodePairScreen: { pairInfo: PairInfo }
    P2pCameraPairingScreen: { pairInfo: PairInfo }
    P2pQrCodePairingScreen: { pairInfo: PairInfo }
    /** The search goes on while the page is open. */
    ChooseMeariDeviceScreen: { search: MeariSearch }
    P2pHelpInfoScreen: undefined
    YkInfraredPairingScreen: { pairInfo: PairInfo }

    MatterPreparePairingScreen: MatterCode
    MatterStartPairingScreen: MatterCode
    MatterSubDeviceManagerScreen: { deviceList: readonly Thing[] }
    /** `isZigbeeScanCodeAddDeviceTo`: leads to the hub's page afterwards, not back. */
    ZigbeeAddSubDeviceScreen: { thing: Thing; isZigbeeScanCodeAddDeviceTo?: boolean }
    ZigbeeScanCodeAddDeviceScreen: { navigation: unknown } | undefined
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

/** The pages that add devices to the user's account, and the work that a pairing leaves behind. */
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
