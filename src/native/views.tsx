import { type ComponentType, type Ref, useImperativeHandle, useRef } from 'react'
import { findNodeHandle, requireNativeComponent, type StyleProp, UIManager, type ViewStyle } from 'react-native'
import type { P2pLink } from './cameras'

/** Sends a command to a native view: `ref.current?.send('play')`. */
export interface ViewHandle<Command extends string> {
  send(command: Command, ...args: unknown[]): void
}
type NativeView<Props, Command extends string = never> = ComponentType<
  Props & { style?: StyleProp<ViewStyle>; ref?: Ref<ViewHandle<Command>> }
>

/** The picture of a P2P camera; fills its parent. Once mounted it reports `viewPrepareSuccess`. */
export type CameraViewProps = { p2pInfo: P2pLink }
/** The picture of a recording on a camera's storage card. Once mounted it reports `viewPrepareSuccess`. */
export type RecordViewProps = object

/**
 * Commands to the live picture of a Meari camera. `setTalking` begins or ends talking; `setAudioTalkPress` is for
 * buttons that are held while talking, which the app doesn't have. `closeDoorBellBatteryLock` unlocks a doorbell's
 * battery, and `willUnMount` ends the picture before its page closes. `inputVerifyCode` enters the camera's own code, which
 * some ask for.
 */
export type MeariCommand =
  | ('play' | 'stop' | 'pause' | 'resume' | 'startRecord' | 'stopRecord' | 'getCapture' | 'getBitrates')
  | ('setVideoSound' | 'setTalking' | 'setAudioTalkPress' | 'controlPTZDirection' | 'inputVerifyCode')
  | ('closeDoorBellBatteryLock' | 'willUnMount')
/**
 * What the live picture of a Meari camera reports. `rates`: how much data it takes, in KB a second; `needVerifyCode`: the
 * camera asks for its code; `setVideoLevel…`: whether another `sharpness` was accepted; `keepFlowFailed` and
 * `connect_vtm_timeout`: connecting has taken too long; `control_ptz_failed`: the camera hasn't turned.
 */
export type MeariMessage =
  | ('playSuccess' | 'stopSuccess' | 'playFailedBecauseNetError' | 'playTimeOut' | 'deviceOffline' | 'rates')
  | ('startRecordSuccess' | 'startRecordFail' | 'recordSuccess' | 'recordFail' | 'captureSuccess' | 'captureFail')
  | ('startTalking' | 'stopTalking' | 'startTalkingFailed' | 'notSupportTalk' | 'needVerifyCode')
  | ('refreshAccessToken' | 'setVideoLevelSuccess' | 'setVideoLevelFailed' | 'keepFlowFailed')
  | ('connect_vtm_timeout' | 'control_ptz_failed' | 'closeBatteryLockSuccess' | 'closeBatteryLockFail')
export type MeariViewProps = {
  height: number
  cameraData: unknown
  /** 1 high, 0 balanced. */
  sharpness: number
  /** `data` of `recordSuccess`: the path of the clip. */
  onCameraMessage(message: { type: MeariMessage; data?: unknown }): void
}

/** Commands to the player for recordings of a Meari camera. `setSeek` goes to a second. The app never sends `blur`. */
export type PlayBackCommand =
  | ('play' | 'stop' | 'pause' | 'resume' | 'setSeek' | 'getCapture' | 'getBitrates' | 'setVideoSound')
  | ('blur' | 'inputVerifyCode')
/** What the player for recordings reports. `progressValue`: the second that it shows; `rates`: as in `MeariMessage`. */
export type PlayBackMessage =
  | ('startPlaySuccess' | 'startPlayFailed' | 'stopPlaySuccess' | 'pauseSuccess' | 'progressValue' | 'rates')
  | ('captureSuccess' | 'captureFail' | 'refreshAccessToken' | 'playFailedNeedVerifyCode' | 'deviceOffline')
  | ('noVideoResource' | 'videoSourceEmpty' | 'undefineError')
export type MeariPlayBackViewProps = {
  height: number
  playerData: unknown
  onPlayerMessage(message: { type: PlayBackMessage; data?: unknown }): void
}

/** The phone's camera, looking for QR codes. Needs the camera permission. */
export type QrCodeViewProps = { onCode(code: { text: string }): void }

/** Plays a local file or an address. Times are in seconds. */
export type VideoViewProps = {
  uri: string
  paused?: boolean
  muted?: boolean
  rate?: number
  /** Shows the player's own controls. */
  controls?: boolean
  onLoad?(video: { duration: number }): void
  onProgress?(video: { currentTime: number }): void
  onEnd?(): void
  onError?(): void
}

/** A web page inside the app. After a failure the command `reload` loads the page that has failed, not the one before it. */
export type PageViewProps = {
  uri: string
  userAgent?: string
  /** Runs in each page that is loaded. */
  script?: string
  sharesCookies?: boolean
  /** A text that a page posts, and the address or origin of that page. */
  onMessage?(message: { text: string; url: string }): void
  onNavigation?(state: { url: string; title: string; canGoBack: boolean; isLoading: boolean }): void
  /** Called when a page can't be loaded, but not for an address that the app has refused. */
  onError?(): void
  /**
   * Phones ask before they load an address: answer with the command `load`, the request's id, and yes or no. They don't ask
   * about frames within a page, such as a video in an article, as the app would open their addresses outside.
   */
  onLoadRequest?(request: { id: number; url: string }): void
}

/** Changes event handlers so that they get the content of a native event, without its wrapper. */
const unwrap = (props: object) =>
  Object.fromEntries(
    Object.entries(props).map(([name, value]) => [
      name,
      typeof value === 'function' ? (event: { nativeEvent: unknown }) => value(event.nativeEvent) : value,
    ]),
  )

/** Makes a component of a native view, whose `ref` can send commands to it. */
function nativeView<Props extends object, Command extends string = never>(name: string): NativeView<Props, Command> {
  const View = requireNativeComponent<object>(name)
  return function WithCommands({ ref, ...props }) {
    const view = useRef(null)
    useImperativeHandle(ref, () => ({
      send: (command, ...args) =>
        UIManager.dispatchViewManagerCommand(findNodeHandle(view.current), command as string, args),
    }))
    return <View ref={view} {...unwrap(props)} />
  }
}

export const CameraView = nativeView<CameraViewProps>('CameraView')
export const RecordView = nativeView<RecordViewProps>('RecordView')
export const MeariView = nativeView<MeariViewProps, MeariCommand>('MeariView')
export const MeariPlayBackView = nativeView<MeariPlayBackViewProps, PlayBackCommand>('MeariPlayBackView')
export const QrCodeView = nativeView<QrCodeViewProps>('QrCodeView')
export const VideoView = nativeView<VideoViewProps, 'seek'>('VideoView')
export const PageView = nativeView<PageViewProps, 'goBack' | 'reload' | 'load'>('PageView')
