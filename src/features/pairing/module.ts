import type { FailureKind, PairErrorEntry } from '../../connectivity/pairing/PairErrorCode'
import type { Partner } from '../../connectivity/partners/ThirdPartyHttp'
import type { PairInfo } from '../../connectivity/pairing/PairTask'
import { loadBehind } from '../../core/launch/firstPage'
import type { Module } from '../../core/module'
import { ownScanTypes } from './codes/scanTypes'
import type { DeviceRecords } from './hotspot/HotspotList'
import type { FoundDevice, HomeWifi, PairProgress } from './many/PairProgress'
import type { FromList } from './run/leave'
import type { FaqItem } from './run/PairErrorFaqScreen'
import type { DeviceFields } from './single/saveDevice'
import type { ChooseWifiParams } from './start/dispatch'

interface OnHotspot {
  pairInfo: PairInfo
  fromLab?: boolean
  list?: FromList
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
    /** With a callback it only brings the phone into the device's network: true when the user has given up. */
    GoOsSettingScreen: { pairInfo: PairInfo; onFinishConnectDeviceWifi?(hasQuit: boolean): unknown }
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
      /** What the step has learned beyond its entry. */
      kind?: FailureKind
      /** Of the owner, when the device is somebody else's. */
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
      /** 11 or 12: the device is added by its code, and only now. */
      pairType?: number
      uiid?: number
      /** Chosen from the beginning. */
      devicePairInfo?: { familyid?: string; roomid?: string }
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
      /** Closed, with all above it, when the user gives up. */
      routerKey?: string
    }
    /** It owns the searches from then on. */
    OneClickAddScreen: {
      pairInfo: HomeWifi
      espOrBleDevice: readonly FoundDevice[]
      mulEspPairingProgress?: PairProgress
      blePairingProgress?: PairProgress
      apPairingProgress?: PairProgress
      bleDevicePairQueue: readonly FoundDevice[]
      apDevicePairQueue: readonly FoundDevice[]
      /** Learns what has been added here. */
      list?: FromList
    }
    FinishPairingScreen: { addedDevice: readonly FoundDevice[]; pairInfo: HomeWifi }
    ScanQrCodeScreen: { goBackKey?: string; fromHomePage?: boolean } | undefined
    FastModeSelectScreen: undefined
    MulEspPairingScreen: HomeWifi
    /** By address; more may be added while the page is open. */
    MulRenameScreen: { deviceInfo: ReadonlyMap<string, FoundDevice> }
    BlueToothPairIntroduceScreen: undefined
    /** `deviceid` is added by itself as soon as it is seen. */
    ScanBlueToothDeviceScreen: { deviceid?: string; goBackKey?: string } | undefined
    BlueToothChooseWifiScreen: { pairType: number }
    /** Without a name the user types one. */
    ManualInputWifiScreen: {
      pairType: number
      ssid?: string
      bssid?: string
      rssi?: number
      connected?: number
      needShowTip?: boolean
      onlyInputPassword?: boolean
    }
    BlueToothPairingScreen: { pairType: number }
    ChooseBlueToothAddMode: undefined
    AddRemoteDeviceScreen: undefined
    ThirdPartySyncDevicesScreen: { type: Partner }
    MatterSubDeviceRenameScreen: { deviceid: string; defaultName: string; isSubDevice?: boolean }
  }
}

/** Loaded behind the first page. */
const background = () => import('./background')
const forget = async () => (await background()).forget()

const chooseWifi = () => import('./start/ChooseWifiScreen')
type HotspotPage = keyof typeof import('./hotspot/pages')
const onHotspot = (name: HotspotPage) => async () => ({ default: (await import('./hotspot/pages'))[name] })
const camera = onHotspot('IotAndroidQApPairing')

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
    AddRemoteDeviceScreen: () => import('./bluetooth/AddRemoteDeviceScreen'),
    ThirdPartySyncDevicesScreen: () => import('./bluetooth/ThirdPartySyncDevicesScreen'),
    MatterSubDeviceRenameScreen: () => import('./single/MatterSubDeviceRenameScreen'),
  },
  adds: { scanTypes: ownScanTypes, signOut: [{ name: 'pairing', logout: forget, clear: forget }] },
  start() {
    const stop = loadBehind(background).then(({ begin }) => begin())
    return () => void stop.then((end) => end())
  },
}

export default pairing
