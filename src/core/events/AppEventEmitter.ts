import { DeviceEventEmitter, type EmitterSubscription } from 'react-native'
import { LogUtil } from '../log/LogUtil'

const names = [
  'IOT_CAMERA_CONNECT_STATUS_CHANGE',
  'IOT_CAMERA_CONNECT_TYPE_CHANGE',
  'TAMBOREL_SCENE_CHANGE', // the user has chosen a scene of a partner's lamp
  'CHANGE_MESSAGE_TAB_PAGE',
  'BOTTOM_MESSAGE_TAB_RED_DOT',
  'UPDATE_BOTTOM_MESSAGE_TAB_RED_DOT',
  'UPDATE_TOP_NOTICE_TAB_RED_DOT',
  'UPDATE_BIND_THIRD_PLAT_STATE', // a partner was linked, or its link ended
  'ON_MARKETING_NOTIFICATION_ARRIVED',
  'ON_FCM_MARKETING_NOTIFICATION_ARRIVED',
  'CMS_DATA_UPDATE',
  'ONPRESS_CURRENT_TAB',
  'ONPRESS_HOMESEARCH',
  'WORKMODEUPDATE_WITH_126_165', // a relay was set to other work; with whether its channels have cards of their own
] as const
type Name = (typeof names)[number]

/** Sends and receives app-wide events by name. Events of native modules reach the same listeners. */
export const AppEventEmitter = {
  EVENT: {
    ...(Object.fromEntries(names.map((name) => [name, name])) as { [N in Name]: N }),
    UPDATE_PARAMS_FROM_OTHERS: 'UPDATE_PARAMS_FROM_OTHERS_', // a device id follows
  },
  addListener: (name: string, handler: (...values: any[]) => void): EmitterSubscription =>
    DeviceEventEmitter.addListener(name, handler),
  emit(name: string, ...values: unknown[]): void {
    LogUtil.info('AppEventEmitter ', name, ' ', values.length)
    DeviceEventEmitter.emit(name, ...values)
  },
  /** Removes a listener. */
  removeEvent(subscription?: { remove(): void } | null): void {
    subscription?.remove()
  },
}
