import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { LogUtil } from '../../core/log/LogUtil'
import { CustomCameraModule, type P2pLink } from '../../native/cameras'
import { onNativeEvent } from '../../native/events'

const { IOT_CAMERA_CONNECT_STATUS_CHANGE, IOT_CAMERA_CONNECT_TYPE_CHANGE } = AppEventEmitter.EVENT
/** Value of `host_status`: the camera is connected. */
export const linkedStatus = 2
/** Value of `host_status`: the camera refuses the password. */
export const wrongPasswordStatus = 3

/** An event about a camera's connection. */
export interface LinkStatus {
  /** The camera's P2P id, elsewhere `did`. */
  host_did: string
  /** `linkedStatus`, `wrongPasswordStatus`, or 5: too many viewers. */
  host_status: number
}

/** Opens direct (P2P) connections to cameras, and emits app-wide events about them. `did` is a camera's P2P id. */
class ConnectManager {
  /** How the phone reaches each camera, such as "LAN", by `did`. */
  readonly connectInfo: Record<string, string> = {}
  /** Id and password of each camera to which `connect` was called, by `did`. */
  readonly _connectDevice: Record<string, P2pLink> = {}

  private stop: (() => void) | undefined
  /** Begins to emit the events, for all cameras. Returns a function that stops this. */
  start(): () => void {
    this.stop ??= onNativeEvent('SY_CONNECT_STATUS_CHANGED', (status) => {
      if (Number(status.host_status) === linkedStatus) void this.checkConnectType(status.host_did)
      AppEventEmitter.emit(IOT_CAMERA_CONNECT_STATUS_CHANGE, status)
    })
    return () => {
      this.stop?.()
      this.stop = undefined
    }
  }

  /** Begins to connect to a camera. The outcome comes as the event IOT_CAMERA_CONNECT_STATUS_CHANGE. */
  connect(p2pInfo: P2pLink): void {
    if (!p2pInfo.did) return
    this.start() // a camera's page may open before the app has called this
    this._connectDevice[p2pInfo.did] = p2pInfo
    CustomCameraModule.startConnect(p2pInfo)
  }
  /** Returns the id and password with which `connect` was called for this camera, if it was. */
  isConnectingDevice = (did: string): P2pLink | undefined => this._connectDevice[did]
  getConnectType = (did: string): string | undefined => this.connectInfo[did]

  /** Asks how the phone reaches a camera, keeps the answer in `connectInfo`, and emits IOT_CAMERA_CONNECT_TYPE_CHANGE. */
  async checkConnectType(did: string): Promise<string | undefined> {
    try {
      const type = await CustomCameraModule.getConnectType(did)
      this.connectInfo[did] = type
      AppEventEmitter.emit(IOT_CAMERA_CONNECT_TYPE_CHANGE, this.connectInfo)
      return type
    } catch (error) {
      LogUtil.info('SYConnectManager ', 'checkConnectType error:', (error as Error)?.message)
      return undefined
    }
  }
  /** Asks for the state of a camera's connection. 2: connected. */
  checkIsP2PConnect = (did: string) => CustomCameraModule.checkIsP2PConnect(did)
  /** Asks a camera whether it can pan and tilt. Undefined without a `did`. */
  checkAppVersion = async (did?: string): Promise<boolean | undefined> =>
    did ? (await CustomCameraModule.sendAppVersionCMD(did, 1)) === '0' : undefined
}
export const SYConnectManager = new ConnectManager()
