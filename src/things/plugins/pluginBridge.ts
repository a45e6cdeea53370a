import { observable, runInAction } from 'mobx'
import { appLock, whenUnlocked } from '../../core/session/appLock'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import {
  CommunicationModule,
  LoadingScreenModule,
  NavigationModule,
  type PluginAnswer,
  type PluginSpec,
} from '../../native/pluginHost'

/** Names of the messages between the app and a device's plug-in. Plug-ins know them letter for letter. */
export type PluginMessageName =
  | 'QXSDK_CONTROL_DEVICE'
  | 'QXSDK_GET_DEVICE_INFO'
  | 'QXSDK_GET_GROUP_DEVICE_INFO'
  | 'QXSDK_GROUP_DEVICE_CHANGE_INFO'
  | 'QXSDK_DEVICE_INFO_CHANGE_NOTIFY'
  | 'QXSDK_DEVICE_DELETE_INFO'
  | 'QXSDK_DEVICE_TAGS_CHANGE_NOTIFY'
  | 'QXSDK_GET_DEVICE_TIMERS'
  | 'QXSDK_UPDATE_DEVICE_TIMERS'
  | 'QXSDK_DEVICE_TIMERS_CHANGE_NOTIFY'
  | 'QXSDK_DEVICE_DATA_CHANGE_NOTIFY'
  | 'QXSDK_GET_USER_INFO'
  | 'QXSDK_NET_WORK_STATE_CHANGE_NOTIFY'
  | 'QXSDK_SOCKET_STATE_CHANGE_NOTIFY'
  | 'QXSDK_DEVICE_LOCAL_STATE_CHANGE_NOTIFY'
  | 'QXSDK_BLUETOOTH_CHANGE_NOTIFY'
  | 'QXSDK_GET_ADDITIONAL_INFO'
  | 'QXSDK_SEND_HTTP_REQUEST'
  | 'QXSDK_CUSTOM_SCENE_SAVE_OPERATIONS'
  | 'QXSDK_GET_FIREWARE_INFO'
  | 'QXSDK_FIREWARE_INFO_CHANGE_NOTIFY'
  | 'QXSDK_GET_CMS_INFO'
  | 'QXSDK_GET_OTA_INFO'
  | 'QXSDK_CONTROL_OTA'
  | 'QXSDK_OTA_RESULT_NOTIFY'
  | 'QXSDK_DO_ACTIVEWS'
  | 'QXSDK_SAVE_DYNAMICCONST'
  | 'QXSDK_SAVE_DYNAMICLOG'

/** The error codes that plug-ins know. */
export const PluginErrorCode = {
  SUCCESS: 0,
  DEVICE_ID_MISSING: 3101,
  THING_NOT_FOUND: 3102,
  SET_TAGS_FAILURE: 3201,
  INVALID_PARAMETERS: 7101,
} as const

/** Opens and closes the phone's screen in which a plug-in runs, and sends it messages. */
export class DynamicNavigateManager {
  private static instance?: DynamicNavigateManager
  static getInstance(): DynamicNavigateManager {
    return (this.instance ??= new DynamicNavigateManager())
  }

  /** Opens a plug-in for the device `deviceid`, on which its rights depend. An open one is closed first. */
  async navigate(
    spec: PluginSpec,
    paramsJson: string,
    devServer = '',
    bundleReady = false,
    deviceid = '',
  ): Promise<unknown> {
    const { userId } = currentUserStore
    const holder = DynamicDeviceHolder.getInstance()
    await whenUnlocked() // the plug-in's screen would cover the lock
    if (userId !== currentUserStore.userId) return undefined
    if (holder.deviceId) this.goBack()
    holder.setDeviceId(deviceid)
    try {
      return await NavigationModule.navigate(spec, paramsJson, devServer, bundleReady)
    } catch (error) {
      holder.setDeviceId('')
      throw error
    }
  }
  goBack = (): void => {
    DynamicDeviceHolder.getInstance().setDeviceId('')
    NavigationModule.goBack()
  }
  /** Hides the progress of loading. */
  hide = (): void => LoadingScreenModule.hide()
  updateProcess = (percent: number, done = false): void => {
    if (done || !appLock.isClosed()) LoadingScreenModule.updateProcess(percent, done)
  }
  /** Closes the plug-in, also while it is still loading. */
  sendAway(): void {
    this.hide()
    this.goBack()
  }
  replyDispatchResult = (answer: PluginAnswer): void => CommunicationModule.replyDispatchResult(answer)
  /** Sends a message to the open plug-in; does nothing if none is open. */
  dispatchToBundle = (name: PluginMessageName, payload: object): void =>
    CommunicationModule.dispatchToBundle(name, payload)
}

/** Holds the id of the device whose plug-in is open; empty if none is. */
export class DynamicDeviceHolder {
  private static instance?: DynamicDeviceHolder
  static getInstance(): DynamicDeviceHolder {
    return (this.instance ??= new DynamicDeviceHolder())
  }
  @observable accessor deviceId = ''
  setDeviceId(deviceid: string): void {
    runInAction(() => (this.deviceId = deviceid))
  }
}
