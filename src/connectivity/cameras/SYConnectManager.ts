import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { LogUtil } from '../../core/log/LogUtil'
import { CustomCameraModule, type P2pLink } from '../../native/cameras'
import { onNativeEvent } from '../../native/events'

const { IOT_CAMERA_CONNECT_STATUS_CHANGE, IOT_CAMERA_CONNECT_TYPE_CHANGE } = AppEventEmitter.EVENT
/** Status: the camera is connected. */
export const linked = 2
/** Status: the camera refuses the password. */
export const wrongPassword = 3

export interface LinkStatus {
  host_did: string
  host_status: number
}

/** Connects to cameras, and emits app-wide events about their connections. */
class ConnectManager {
  readonly connectInfo: Record<string, string> = {}
  readonly _connectDevice: Record<string, P2pLink> = {}

  private stop: (() => void) | undefined
  /** Begins to listen to the connections of all cameras; answers how to stop. */
  start(): () => void {
    this.stop ??= onNativeEvent('SY_CONNECT_STATUS_CHANGED', (status) => {
      if (Number(status.host_status) === linked) void this.checkConnectType(status.host_did)
      AppEventEmitter.emit(IOT_CAMERA_CONNECT_STATUS_CHANGE, status)
    })
    return () => {
      this.stop?.()
      this.stop = undefined
    }
  }

  /** Begins to connect. The outcome comes as the event IOT_CAMERA_CONNECT_STATUS_CHANGE. */
  connect(p2pInfo: P2pLink): void {
    if (!p2pInfo.did) return
    this.start() // a camera's page may be quicker than what starts behind the first one
    this._connectDevice[p2pInfo.did] = p2pInfo
    CustomCameraModule.startConnect(p2pInfo)
  }
  isConnectingDevice = (did: string): P2pLink | undefined => this._connectDevice[did]
  getConnectType = (did: string): string | undefined => this.connectInfo[did]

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
  checkIsP2PConnect = (did: string) => CustomCameraModule.checkIsP2PConnect(did)
  checkAppVersion = async (did?: string): Promise<boolean | undefined> =>
    did ? (await CustomCameraModule.sendAppVersionCMD(did, 1)) === '0' : undefined
}
export const SYConnectManager = new ConnectManager()
