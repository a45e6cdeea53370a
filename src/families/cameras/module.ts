import { Mearikit } from '../../connectivity/cameras/Mearikit'
import { attempt } from '../../core/launch/attempt'
import { startBehind } from '../../core/launch/firstPage'
import { page } from '../../core/module'
import type { DetailParams } from '../../things/detail/detailContext'
import type { Thing } from '../../things/model/Thing'
import type { SensorEvent } from '../../things/scenes/deviceScenes'
import { laterView } from '../../things/templates/later'
import type { Family } from '../../things/templates/template'
import type { SensorInfo } from './events/rule'
import type { Alarm } from './partner/alarms'
import { recordPages } from './records/pages'
import { settingPages } from './settings/pages'

const live = () => import('./p2p/LivePage')
const webrtc = () => import('./webrtc/LiveCameraScreen')
const gateway = () => import('./gateway/pages')
/** The device types' own pages. "Uiid" stands before the number of a type. */
const pages = {
  /** A camera of the app's own maker, with the maker's logo; the next page has none. */
  IOTCameraDetailScreen: page(live, 'IOTCameraDetailScreen'),
  IOTCameraPlainDetailScreen: page(live, 'IOTCameraPlainDetailScreen'),
  /** A camera of a partner. */
  EzivzAndMeariCameraDetailScreen: () => import('./partner/PartnerLivePage'),
  /** Says that the cloud of the camera's maker no longer exists. */
  OutServiceDetailScreen: () => import('./partner/OutServiceDetailScreen'),
  /** An old phone that serves as a camera. */
  Uiid65_PhoneCamera_DetailScreen: page(webrtc, 'PhoneCameraScreen'),
  /** A camera behind a home hub. */
  Uiid217_DorrikCamera_DetailScreen: page(webrtc, 'HubCameraScreen'),
  Uiid170_CameraGateway_DetailScreen: page(gateway, 'GatewayScreen'),
  Uiid171_GatewayCamera_DetailScreen: page(gateway, 'GatewayCameraScreen'),
}
/** Other pages whose only param is the device. */
const thingPages = {
  /** Lets a sensor of the home start the camera's recording. */
  CameraEventDetectionScreen: () => import('./events/CameraEventDetectionScreen'),
  MeariAlarmListScreen: () => import('./partner/MeariAlarmListScreen'),
  /** Chooses the camera whose picture is shown on this device's page. */
  ChooseBindCameraScreen: () => import('./binding/ChooseBindCameraScreen'),
  GatewayCameraLiveScreen: page(gateway, 'GatewayLiveScreen'),
  PimraLiveVideoScreen: () => import('./tablet/PimraLiveVideoScreen'),
  /** Calls a wall tablet, or opens the list of earlier calls. */
  VoiceCallLaunchScreen: () => import('./calls/VoiceCallLaunchScreen'),
  VoiceCallScreen: () => import('./calls/VoiceCallScreen'),
  VoiceCallRecordsScreen: () => import('./calls/VoiceCallRecordsScreen'),
  IOTCameraInfraredSettingScreen: () => import('./ownSettings/IOTCameraInfraredSettingScreen'),
}
type Pages = { [Page in keyof typeof pages]: DetailParams }

declare module '../../core/module' {
  interface Routes extends Pages, Record<keyof typeof thingPages, { thing: Thing }> {
    /** Chooses a sensor, and its event that starts a camera's recording. */
    CameraEventDeviceInfoScreen: {
      /** The current sensor. */
      sernor?: SensorInfo
      /** The page closes unless the answer is false. */
      onSubmitDeviceInfo(sensor: SensorInfo, event: SensorEvent): Promise<boolean>
    }
    VerificationInputScreen: {
      /** The last code was wrong. */
      isAgain?: boolean
      /** Gets no code when the user closes the page. */
      verifyCodeCallBack(code: string | undefined): void
    }
    OptionPickerScreen: {
      title?: string
      options: readonly string[]
      defaultIndex?: number
      extra?: unknown
      onSubmitData(options: readonly string[], extra: unknown, index: number): void
    }
    EzvizAndMeariReplayScreen: {
      alarmInfo: Alarm
      type: 'meari_device' | 'ezviz_device'
      /** The camera is shared with this user, who can't delete its recordings. */
      isBorrowed?: boolean
    }
    /** Explains how an old phone can serve as a camera, for homes without one. */
    BindCameraGuidScreen: undefined
  }
}

/** How long a sign-out waits for the camera kit: a partner company's software, which has a sign-in of its own. */
const signOutTimeout = 4000
const signOutOfKit = () => attempt('camera kit', () => Mearikit.logout(), signOutTimeout)

const forgetCalls = async () => (await import('./calls/CallRecordManager')).CallRecordManager.getInstance().forget()
const forgetRecordings = async () => (await import('./records/mediaCache')).mediaCache.clear()

const cameras: Family = {
  name: 'cameras',
  templates: () => import('./templates'),
  screens: {
    ...pages,
    ...thingPages,
    ...settingPages,
    ...recordPages,
    CameraEventDeviceInfoScreen: () => import('./events/CameraEventDeviceInfoScreen'),
    VerificationInputScreen: () => import('./partner/VerificationInputScreen'),
    OptionPickerScreen: () => import('./partner/OptionPickerScreen'),
    EzvizAndMeariReplayScreen: () => import('./partner/EzvizAndMeariReplayScreen'),
    BindCameraGuidScreen: () => import('./binding/BindCameraGuidScreen'),
  },
  adds: {
    settingRows: [
      () => import('./partner/settingRows'),
      () => import('./calls/settingRows'),
      () => import('./settings/settingRows'),
      () => import('./ownSettings/rows'),
    ],
    signOut: [
      { name: 'camera kit', logout: signOutOfKit, clear: signOutOfKit },
      { name: 'camera recordings', logout: forgetRecordings, clear: forgetRecordings },
      { name: 'calls', clear: forgetCalls },
    ],
    detailHeader: [laterView(async () => (await import('./binding/BindCameraEntry')).BindCameraEntry)],
    detailTop: [
      laterView(async () => (await import('./binding/BindCameraEntry')).BindCameraHint),
      laterView(async () => (await import('./binding/BoundCamera')).BoundCamera),
    ],
  },
  start() {
    return startBehind(async () => {
      const { bindCameraStore } = await import('./binding/bindCameraStore')
      return () => bindCameraStore.start()
    })
  },
}

export default cameras
