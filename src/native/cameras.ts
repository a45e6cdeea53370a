import { nativeModule } from './registry'
import type { Done, NumText } from './types'

/** Access to a P2P camera. `sharpness` "1" is high definition, "0" standard. Never log `passwd`. */
export interface P2pLink {
  did: string
  passwd: string
  sharpness?: '1' | '0'
}
/** A daily time span. `index` is 1 when the app writes it; 0 in an answer means no plan. 24:00 is the end of the day. */
export interface TimePlan {
  index: number
  starthour: number
  startminute: number
  endhour: number
  endminute: number
}
/**
 * A recording on a camera's storage card. `utcTime`: milliseconds of the camera's wall clock, shown in UTC. `event`: 0
 * always, 1 movement, 3 plan, 5 event.
 */
export interface TfRecord {
  utcTime: NumText
  /** The camera's own mark of the recording, handed back to the player. */
  buffer: unknown
  event: number
  [key: string]: unknown
}
/** A camera's settings for other players on the local network (RTSP). */
export interface RtspInfo {
  ipAddress: string
  dhcpFlag: NumText | boolean
  rtspEnable: NumText | boolean
  [key: string]: unknown
}

/** P2P cameras; `did` is the camera's P2P id, first argument nearly everywhere. */
export interface CustomCameraModule {
  /** Begins to connect. The outcome comes as the event SY_CONNECT_STATUS_CHANGED. */
  startConnect(link: P2pLink): void
  /** How the phone reaches the camera, such as "LAN". */
  getConnectType(did: string): Promise<string>
  /** 2: connected. */
  checkIsP2PConnect(did: string): Promise<NumText>
  /** Drops the connection to the camera. */
  removeAllDevice(did: string): Promise<Done>
  /** Prepares the live picture. Reports `preparePlaySuccess`; the view can be mounted then. */
  preparePlay(link: P2pLink): Promise<Done>
  /** Starts the live picture, once its view is mounted. Reports `startSuccess`. */
  startPlay(did: string): Promise<Done>
  stopPlay(did: string): Promise<Done>
  /** Starts the live picture again over the same connection. */
  rePlay(link: P2pLink & { isStartListen: boolean }): Promise<Done>
  /** Tells the camera the app's version. An answer "0" means that the camera can pan and tilt. */
  sendAppVersionCMD(did: string, version: 1): Promise<string>

  /** Sends the phone's microphone to the camera, or ends that. */
  startTalk(did: string): Promise<Done>
  stopTalk(did: string): Promise<Done>
  startListen(did: string): Promise<Done>
  stopListen(did: string): Promise<Done>
  /** Turns the camera by one step: 1 up, 2 left, 3 right, 4 down. */
  devStartMove(direction: 1 | 2 | 3 | 4): Promise<Done>
  /** Takes a photo of the live picture. "0": saved to the gallery. Rejection code "0": the phone's storage is full. */
  snapshot(): Promise<string>
  /** Records the live picture on the phone. The file comes with `videoRecordSuccess`; a rejection means no space. */
  startVideoRecord(): Promise<Done>
  stopVideoRecord(): Promise<Done>
  /** Whether the picture is turned upside down: not 0 if it is. */
  getOverTurnStatus(did: string): Promise<NumText>
  /** Turns the picture upside down, or back. */
  isOverTurn(did: string, flipped: 1 | 0): Promise<Done>
  /** Reports to the camera the problem that the user has chosen from a list. The app doesn't call this. */
  sendFeedBackCMD(did: string, feedbackId: NumText): Promise<unknown>

  /** How easily movement is detected: level = motionStatus / 25, 0 is off. `warningStatus` above 0: it sends notices. */
  getMotionStatus(did: string): Promise<{ motionStatus: number; warningStatus: number }>
  setMotionStatus(did: string, motionStatus: number, warningStatus: number): Promise<Done>
  /** The storage card. `state`: 0 normal, 1 none or error, 2 and 3 faulty, 4 formatting; `total` 0: no card. */
  getDeviceInfo(did: string): Promise<{ state: number; total: NumText; free: NumText }>
  /** Whether the camera records to its storage card; "0": no. */
  getLocalRecordStatus(did: string): Promise<string>
  /** Sets whether the camera records to its storage card. "0": done. */
  setLocalRecordStatus(did: string, on: boolean): Promise<string>
  makeDiskFormat(did: string): Promise<Done>
  rebootCamera(did: string): void
  getRecordList(did: string): Promise<TfRecord[]>
  getCameraVolume(did: string): Promise<{ speakerVolume: number; micVolume: number }>
  setSpeakerVolume(volume: number, did: string): Promise<Done>
  setMicVolume(volume: number, did: string): Promise<Done>
  /** Sets the frequency of the mains, so that lamps don't flicker in the picture. 0: 50 Hz, 1: 60 Hz. */
  setEnvironmentalModel(mode: number, did: string): Promise<Done>
  getEnvironmentalModel(did: string): Promise<NumText>
  getTimeZone(did: string): Promise<{ timeZoneHour: NumText; timeZoneMinu: NumText }>
  setTimeZone(did: string, hour: number, minute: number): Promise<Done>
  /** The settings for other players on the local network (RTSP). */
  getRTSPInfo(did: string): Promise<RtspInfo>
  /** Changes these settings. Takes the whole record; 0: accepted. */
  setRTSPInfo(did: string, info: RtspInfo): Promise<NumText>
  getRTSPUserPwd(did: string): Promise<{ newPwd: string }>
  setRTSPUserPwd(did: string, password: string): Promise<Done>
  /** The size of the picture in the large stream (0) or the small one (1). */
  getVideoPixel(did: string, stream: 0 | 1): Promise<{ VideoWidth: number; VideoHeight: number }>
  /** The daily times at which the camera records to its card. */
  getTimerPlan(did: string): Promise<TimePlan[]>
  /** These three change the camera's plans. 0: done. */
  setTimerPlan(did: string, plan: TimePlan): Promise<NumText>
  deleteTimerPlan(did: string, plan: TimePlan): Promise<NumText>
  /** Sets when the camera watches for movement; the days as in `getMotionDetectPlan`. */
  setMotionDetectPlan(did: string, days: { weekPlan: string }[]): Promise<NumText>
  /**
   * When the camera watches for movement. `index`: day number - 1; `weekPlan`: 96 quarter hours as 0 and 1, and a 97th flag
   * for 24:00.
   */
  getMotionDetectPlan(did: string): Promise<{ index: number; weekPlan: string }[]>

  /** Sends the Wi-Fi name and password to a camera by sound. Returns the `did` of the camera that has joined, if any. */
  voiceSearch(ssid: string, password: string, didArray: string[] | undefined): Promise<string | undefined>
  voiceSearchStop(): void
  /** Searches the local network for new cameras. Found ones come as onSearchLanResult. */
  startSearchLan(): Promise<Done>
  /** Asks an unregistered camera for its chip and model, with which the cloud registers it. */
  requestCameraInfo(did: string): Promise<{ chipid: string; model: string; vendor: string } | undefined>
  /** Tells a new camera the home Wi-Fi. 0: accepted. */
  setWifi(did: string, wifi: { ssid: string; password: string }): Promise<NumText>
  /** Tells a new camera its id, its owner's account and the address of its cloud. Truthy: done. */
  sendCameraParams(
    did: string,
    deviceid: string,
    apikey: string,
    serverHost: string,
    serverPort: NumText,
  ): Promise<unknown>
  /** Replaces the password with which phones connect to the camera. Truthy: done. */
  updateCameraPwd(did: string, oldPwd: string, newPwd: string): Promise<unknown>
}
export const CustomCameraModule = nativeModule<CustomCameraModule>('CustomCameraModule')

/** Plays recordings of a camera's storage card into the RecordView. */
export interface RecordPlayerModule {
  createRecordController(did: string): Promise<Done>
  /** Chooses the recording that is played first. Called before the RecordView is mounted. */
  setRecord(record: TfRecord): Promise<Done>
  /** Starts the chosen recording. Called after `viewPrepareSuccess`. */
  startPlayRecord(): Promise<Done>
  /** Pauses the recording. */
  parseRecordVideo(): Promise<Done>
  resumeRecordVideo(): Promise<Done>
  changeRecord(record: TfRecord): Promise<Done>
  setProgress(seconds: number): Promise<Done>
  /** Takes a photo of the recording. "0": saved to the gallery. */
  recordSnapshot(): Promise<string>
}
export const RecordPlayerModule = nativeModule<RecordPlayerModule>('RecordPlayerModule')

/** A camera as the software of its maker describes it. Our cloud keeps the whole record. */
export interface MeariCamera {
  /** Serial number. */
  sn: string
  deviceName?: string
  /** 1: a doorbell with a battery. */
  isBell?: NumText
  [field: string]: unknown
}
/** An alarm of a camera, such as a movement, with its clip. */
export interface MeariAlarm {
  id: string
  /** Of the camera. */
  sn: string
  /** In milliseconds since 1970. */
  time: number
  /** How long the clip is. */
  seconds?: number
  /** Address of an image. */
  picture?: string
}
/** What the app reads of a camera's settings. */
export interface MeariSettings {
  /** The motion sensor (PIR): 1 is on. */
  pirEnable?: NumText
  pirLevel?: NumText
  /** A value of the motion sensor that the app doesn't know: it only hands it back. */
  alarmType?: NumText
  /** Whether the picture is mirrored: 1 if it is. */
  mirrorEnable?: NumText
  [setting: string]: unknown
}

/** Meari cameras; `sn` is the serial number, `isOn` 1 or 0. Operations that the app never calls have unknown parameters. */
export interface RNMeariKit {
  /** Starts the maker's software, in builds that need this. */
  initMeariSDK?(): void
  loginWithUID(): Promise<Done>
  setLoginMsg(a: unknown, b: unknown, c: unknown): unknown
  logout(): Promise<Done>
  /** Sends this Wi-Fi to cameras in pairing mode. Found cameras come as the event onMeariSearchResult. */
  startSearchCamera(ssid: string, password: string): void
  stopSearchCamera(): void
  /** The pairing QR code as an image address. */
  getQrCodeImage(ssid: string, password: string, bssid: string | undefined): Promise<string>
  /** The camera that read the code. */
  startSearchQrDevice(): Promise<MeariCamera | undefined>
  addCamera(camera: unknown): Promise<unknown>
  loadAllDeviveByUser(): Promise<unknown>
  getDeviceSettingParams(sn: string): Promise<MeariSettings>
  changedMeariName(a: unknown, b: unknown): Promise<Done>
  deleteMeariDevice(sn: string): Promise<Done>
  /** The alarms from `from` until before `to`, in milliseconds since 1970. */
  getAlarmList(query: { sn: string; from: number; to: number }): Promise<MeariAlarm[]>
  deleteAlarmMsg(alarms: MeariAlarm[]): Promise<Done>
  setDefence(a: unknown, b: unknown, c: unknown): Promise<Done>
  /** Whether a doorbell with a battery reports movement, and how easily: `level` as in its settings. */
  setBellPirStatus(sn: string, isOn: number, level: MeariSettings['pirLevel']): Promise<Done>
  /** Like `setBellPirStatus`, for all other cameras. */
  setCameraPirStatus(
    sn: string,
    isOn: number,
    level: MeariSettings['pirLevel'],
    alarmType: MeariSettings['alarmType'],
  ): Promise<Done>
  setMirrorStatus(sn: string, isOn: number): Promise<Done>
  /** Opens the lock that holds a doorbell's battery. */
  closeBatteryLock(sn: string): Promise<Done>
}
export const RNMeariKit = nativeModule<RNMeariKit>('RNMeariKit')

/** Stores files that cameras send over a WebRTC data channel. */
export interface WebRTCModule {
  /**
   * Resolves once what the camera sends on the data channel for `requestid` is stored: at the path `target`, or, for
   * the current time as 13 digits of milliseconds, in the gallery.
   */
  awaitFetch(requestid: string, target: string): Promise<boolean>
}
export const WebRTCModule = nativeModule<WebRTCModule>('WebRTCModule')

/**
 * A report about a camera's live picture. `preparePlaySuccess`: its view can be mounted; `viewPrepareSuccess`: the view is
 * mounted; `startSuccess`: the picture plays. `videoRecord…`: how a recording on the phone has ended.
 */
export type VideoStatus = { did: string } & (
  | { cmd: 'preparePlaySuccess' | 'viewPrepareSuccess' | 'startSuccess' | 'videoRecordFail' }
  /** `fps` and `bps` both 0 while online: no picture. */
  | { cmd: 'onVideoInfo'; fps: number; bps: number; isOnline: boolean }
  | { cmd: 'videoRecordSuccess'; path: string }
)
/** A report about the recording that is played. `viewPrepareSuccess`: its view is mounted; `startSuccess`: it plays. */
export type RecordStatus = { did: string } & (
  | { cmd: 'viewPrepareSuccess' | 'recordPlayEnd' }
  /** In seconds. */
  | { cmd: 'startSuccess'; allTime: number }
  /** In milliseconds. */
  | { cmd: 'onProgressChange'; progress: NumText }
)
export interface CameraEvents {
  /** The connection to a camera has changed: 2 connected, 3 password refused, 5 too many viewers. */
  SY_CONNECT_STATUS_CHANGED: { host_did: string; host_status: number }
  onVideoStatusChanged: VideoStatus
  /** The time of the live picture on screen, in milliseconds since 1970. */
  onVideoUpdateTimestamp: { did: string; timestamp: number }
  onRecordVideoChange: RecordStatus
  onSearchLanResult: { did: string; ip: string }
  /** A found camera, or several. */
  onMeariSearchResult: MeariCamera | MeariCamera[]
  /** Another part of the file for this request has arrived. */
  onFetchProgress: { requestid: string }
}
