import { page } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import type { CardRecord } from '../shared/checkoutSDCard'

interface CameraParams {
  /** Id of the camera's direct link. */
  did: string
}
interface ThingParams extends CameraParams {
  thing: Thing
}
interface TimePageParams extends CameraParams {
  title: string
  /** Called when the camera has accepted the new plan. */
  saveCallBack?(): void
  hiddenWeekPicker?: boolean
}

declare module '../../../core/module' {
  interface Routes {
    IOTCameraMoreSettingScreen: ThingParams & { model?: string }
    /** Settings of the camera's stream for other apps in the home network (RTSP). */
    IOTCameraRTSPScreen: ThingParams
    IOTCameraRTSPURLScreen: { rtspUrl: string }
    /** Settings of motion detection; the next page is for an old phone that serves as a camera. */
    IOTCameraMotionSettingScreen: ThingParams
    PhoneCameraMotionSettingScreen: { thing: Thing }
    /** Sets on which days and hours the camera detects motion. */
    IOTCameraScheMotionScreen: TimePageParams
    /** Settings for recording to the camera's storage card; the next page is for an old phone. */
    IOTCameraLocalRecordSettingScreen: ThingParams & {
      sdStatus?: CardRecord
      /** Called with each new state of the card. */
      setSdStatus?(card: CardRecord): void
    }
    PhoneCameraLocalRecordSettingScreen: { thing: Thing }
    IOTCameraRECModeScreen: CameraParams
    IOTCameraScheduleRECScreen: TimePageParams & { isFullTime?: boolean }
  }
}

const loadRtspPages = () => import('./rtspPages')

/** Pages of a camera's settings. */
export const settingPages = {
  IOTCameraMoreSettingScreen: () => import('./IOTCameraMoreSettingScreen'),
  IOTCameraRTSPScreen: page(loadRtspPages, 'IOTCameraRTSPScreen'),
  IOTCameraRTSPURLScreen: page(loadRtspPages, 'IOTCameraRTSPURLScreen'),
  IOTCameraMotionSettingScreen: () => import('./IOTCameraMotionSettingScreen'),
  PhoneCameraMotionSettingScreen: () => import('./PhoneCameraMotionSettingScreen'),
  IOTCameraScheMotionScreen: () => import('./IOTCameraScheMotionScreen'),
  IOTCameraLocalRecordSettingScreen: () => import('./IOTCameraLocalRecordSettingScreen'),
  PhoneCameraLocalRecordSettingScreen: () => import('./PhoneCameraLocalRecordSettingScreen'),
  IOTCameraRECModeScreen: () => import('./IOTCameraRECModeScreen'),
  IOTCameraScheduleRECScreen: () => import('./IOTCameraScheduleRECScreen'),
}
