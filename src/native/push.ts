import { nativeModule } from './registry'
import type { Done, NumText } from './types'

/** The kinds of notices that open a page of their own. */
export type PushKind =
  /** The support team has answered: opens the request. */
  | 'zendeskReplyNotify_v2'
  /** Something has happened at a device: opens its page. */
  | 'smartLife'
  /** News about sharing: opens the user's home that it is about, or the list of notices. */
  | 'shareNotify_v2'
  /** A scene has run: opens the history of scenes. */
  | 'sceneExecutionNotify'
  /** An offer: opens the web page in `clickAction`. */
  | 'marketingNotify_v2'
/** A push notice. Each kind has its own fields. */
export interface PushMessage {
  /** The cloud may send kinds that this version of the app doesn't know. */
  msg_type?: PushKind | (string & {})
  /** The user that the notice is for; the app ignores those of other users. */
  apikey?: string
  ticketID?: string
  deviceid?: string
  deviceFamilyName?: string
  /** Whether the camera's page begins to talk at once. */
  isNeedTalk?: boolean
  familyid?: string
  /** What an offer opens, as JSON text: `{ type: "appWebView", url }`. */
  clickAction?: string
}
/** A push notice as the native modules report it. `pushNotify` is the JSON text of the message. */
export type PushPayload = PushMessage | { pushNotify: string }

/** Push notices on Android: the alias and token under which they reach the phone, and the notice that started the app. */
export interface PushModule {
  addUserAlias(alias: string): void
  /** Truthy: removed. */
  clearAlias(alias: string): Promise<unknown>
  getFcmToken(): Promise<string | undefined>
  /** The notice that started the app, as JSON text of a PushPayload; empty when there is none. */
  getPushCacheData(): Promise<string>
  clearPushCacheData(): void
  /** Whether a notice without content has started the app, which then opens the message centre. */
  getFcmPending(): Promise<boolean>
}
export const PushModule = nativeModule<PushModule>('PushModule')

/** Push notices on iPhones: the alias under which they reach the phone. */
export interface RNUPush {
  setAlias(alias: string): void
  /** Truthy: removed. */
  removeAlias(alias: string): Promise<unknown>
  /** Tells the phone that the app is ready for notices. */
  activePushMessage(): void
  onEventObjectStatistics(eventId: string, key: string, values: unknown[]): void
}
export const RNUPush = nativeModule<RNUPush>('RNUPush')

/** Further push services: of Apple, phone makers and others. */
export interface PushServiceModule {
  /** Starts push and statistics after a sign-in. Android gives the MD5 of the user's `apikey`, iOS nothing. */
  initUMengSDK(alias?: string): void
  /** Removes the alias that `initUMengSDK` has set. */
  clearJPushAlias(): Promise<Done>
  /** iOS: the Apple push token, if the phone holds one. */
  getAPNSToken(): Promise<string | undefined>
  /** Android: the token of the phone maker's own service. */
  getFirmToken(): Promise<{ type: 'huawei'; token: string } | undefined>
}
export const PushServiceModule = nativeModule<PushServiceModule>('PushServiceModule')

/** Google's analytics service. */
export interface GAManagerModule {
  /** Starts the service. Android only. */
  initFirebaseAnalytics(): void
  sendInfoToGoogleAnalytics(eventName: string, paramsJson: string): void
  setUserId(id: string): void
  setUserInfoToGoogleAnalytics(key: string, value: string): void
}
export const GAManagerModule = nativeModule<GAManagerModule>('GAManagerModule')

/** A file that was uploaded to the support desk. Passed back unchanged to attach it to a message. */
export type ZenDeskUpload = { token: string }
export interface ZenDeskRequest {
  id: NumText
  subject: string
  description: string
  status: 'new' | 'open' | 'pending' | 'solved' | 'closed'
  /** Milliseconds since 1970. */
  createTime: NumText
  updateTime: NumText
  /** The newest message, and whether the support team has written it. */
  lastComment?: { id: NumText; isAgent: boolean }
}
export interface ZenDeskComment {
  id: NumText
  body: string
  attachments: { contentUrl: string; contentType: string }[]
  createTime: NumText
  authorId: NumText
}
/** The support desk, where users write to the support team. It has one user at a time. */
export interface ZenDeskModel {
  /** Sets who writes to the support team, by the id that the cloud has for this user there. */
  setIdentity(zendeskID: string): Promise<Done>
  /** Lets the support desk send a notice to this phone when it answers. `unRegistNotification` ends that. */
  registNotification(zendeskPushID: string): void
  unRegistNotification(): Promise<Done>
  createRequest(subject: string, description: string, attachments: ZenDeskUpload[]): Promise<{ id: NumText }>
  getRequests(): Promise<ZenDeskRequest[]>
  getCommentsByRequestId(
    requestId: NumText,
  ): Promise<{ userList: { id: NumText; name: string; isAgent: boolean }[]; commentList: ZenDeskComment[] }>
  addCommentWithRequestId(requestId: NumText, text: string, attachments: ZenDeskUpload[]): Promise<{ id: NumText }>
  uploadDataWithFilePath(uri: string, fileName: string, fileType: string): Promise<ZenDeskUpload>
}
export const ZenDeskModel = nativeModule<ZenDeskModel>('ZenDeskModel')

export interface PushEvents {
  /** A notice was tapped (Android). */
  FCM_MANAGER_RECEIVE_MESSAGE: PushPayload
  /** A marketing notice has arrived, over Google's service or another one. */
  ON_FCM_MARKETING_NOTIFICATION_ARRIVED: PushPayload
  ON_MARKETING_NOTIFICATION_ARRIVED: PushPayload
  /** A notice was tapped (iOS). */
  PUSH_MANAGER_RECEIVE_MESSAGE: PushMessage
}
