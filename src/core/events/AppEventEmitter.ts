import { DeviceEventEmitter, type EmitterSubscription } from 'react-native'
import { LogUtil } from '../log/LogUtil'

const names = [
  'IOT_CAMERA_CONNECT_STATUS_CHANGE', // the direct connection to a camera was made, failed or ended
  'IOT_CAMERA_CONNECT_TYPE_CHANGE', // the way in which the phone reaches a camera is known; with those of all cameras
  'TAMBOREL_SCENE_CHANGE', // the user has chosen a scene of a partner's lamp
  'CHANGE_MESSAGE_TAB_PAGE', // shows another of the message centre's tabs
  'BOTTOM_MESSAGE_TAB_RED_DOT', // no page uses it: the name below is sent instead
  'UPDATE_BOTTOM_MESSAGE_TAB_RED_DOT', // checks again whether the message tab needs a red dot
  'UPDATE_TOP_NOTICE_TAB_RED_DOT', // a push notice has arrived: the message centre loads its lists again
  'UPDATE_BIND_THIRD_PLAT_STATE', // a partner was linked, or its link ended
  'ON_MARKETING_NOTIFICATION_ARRIVED',
  'ON_FCM_MARKETING_NOTIFICATION_ARRIVED', // the same over Google's push service
  'CMS_DATA_UPDATE', // new articles, banners or other editorial content have loaded
  'ONPRESS_CURRENT_TAB', // a tab of the tab bar was pressed; with its key
  'ONPRESS_HOMESEARCH', // no page uses it: a press on the home tab's search
  'WORKMODEUPDATE_WITH_126_165', // a relay was set to other work; with whether its channels have cards of their own
] as const
type Name = (typeof names)[number]

/** Sends and receives app-wide events by name. Events of native modules reach the same listeners. */
export const AppEventEmitter = {
  EVENT: {
    ...(Object.fromEntries(names.map((name) => [name, name])) as { [N in Name]: N }),
    /** No page uses it: another phone has changed a device, whose id follows the name. */
    UPDATE_PARAMS_FROM_OTHERS: 'UPDATE_PARAMS_FROM_OTHERS_',
  },
  addListener: (name: string, handler: (...values: any[]) => void): EmitterSubscription =>
    DeviceEventEmitter.addListener(name, handler),
  emit(name: string, ...values: unknown[]): void {
    LogUtil.info('AppEventEmitter ', name, ' ', values.length)
    DeviceEventEmitter.emit(name, ...values)
  },
  removeEvent(subscription?: { remove(): void } | null): void {
    subscription?.remove()
  },
}
