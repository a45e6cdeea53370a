import { toNumber, toRecord, toText } from '../../../core/util/outside'

/** The three lists of messages. */
export const MainTypes = { SYSTEM: 'systemMsg', SCENE: 'sceneMsg', DEVICE: 'deviceMsg' } as const
export type MainType = (typeof MainTypes)[keyof typeof MainTypes]

/** What a message is about. "OPT" is an action of a device, "DEM" the energy consumption of devices. */
export const MessageTypes = {
  SYSTEM_MSG_SHARE: 'share',
  SYSTEM_MSG_SERVICE: 'service',
  SYSTEM_MSG_CUSTOMER_SERVICE: 'customerService',
  SYSTEM_MSG_MARKETING: 'marketing',
  DEVICE_MSG_ADDED_DEVICE: 'addedDevice',
  DEVICE_MSG_OPT: 'opt',
  DEVICE_MSG_ALARM: 'alarm',
  DEVICE_MSG_OFFLINE: 'offline',
  DEVICE_MSG_DEM_ALARM: 'demAlarm',
  SCENE_MSG_EXECUTE: 'sceneExecute',
} as const
export type MessageType = (typeof MessageTypes)[keyof typeof MessageTypes]

/** What a press on a message does. */
export const ActionTypes = {
  DEVICE_DETAIL: 'deviceDetail',
  DEVICE_OPT_HISTORY: 'deviceOptHistory',
  DEM_DASHBOARD: 'demDashboard',
  SHARE_DEVICE_TO: 'shareDeviceTo',
  SHARE_DEVICE_FROM: 'shareDeviceFrom',
  FAMILY_MEMBER_LIST: 'familyMemberList',
  FAMILY_HOMEPAGE: 'familyHomepage',
  SCENE_LOG: 'sceneLog',
  PERSONAL_CENTER: 'personalCenter',
  TICKET_DETAIL: 'ticketDetail',
  APP_WEBVIEW: 'appWebView',
} as const
export type ActionType = (typeof ActionTypes)[keyof typeof ActionTypes]

export const IconTypes = {
  DEVICE: 'deviceIcon',
  SCENE: 'sceneIcon',
  SCENE_NOTIFY: 'sceneNotifyIcon',
  SYSTEM: 'systemIcon',
  SHARE_NOTIFY: 'shareNotifyIcon',
  CUSTOMER_NOTIFY: 'customerNotifyIcon',
  SERVICE_NOTIFY: 'serviceNotifyIcon',
  SALES_NOTIFY: 'salesNotifyIcon',
  SYSTEM_NOTIFY: 'systemNotifyIcon',
  RIGHT_ARROW: 'rightArrowIcon',
  DEFAULT_DEVICE: 'defaultDeviceIcon',
} as const
export type IconType = (typeof IconTypes)[keyof typeof IconTypes]

/** A message from the cloud, a home, a scene or a device. */
export interface Message {
  id: string
  /** In ms. */
  ts: number
  messageType: MessageType
  title?: string
  text?: string
  icon?: IconType
  action?: ActionType
  deviceid?: string
  familyid?: string
  url?: string
  ticketID?: string | number
  /** What else its action needs, such as the devices of a share. */
  message?: { deviceList?: { name: string }[] } & Record<string, unknown>
}

/** Reads a message from the cloud. Other services write messages, too, so the fields that are shown are made texts. */
export function readMessage(raw: unknown): Message {
  const { id, ts, title, text, ...rest } = toRecord(raw)
  return { ...(rest as Message), id: toText(id), ts: toNumber(ts), title: toText(title), text: toText(text) }
}

const knownTypes: readonly unknown[] = Object.values(MessageTypes)

/** Leaves out kinds of messages that this version doesn't know. */
export const checkMessageType = (_mainType: MainType, messages: readonly Message[]): Message[] =>
  messages.filter(({ messageType }) => knownTypes.includes(messageType))
