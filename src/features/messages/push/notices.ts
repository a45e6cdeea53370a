import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { attempt } from '../../../core/launch/attempt'
import { loadBehind } from '../../../core/launch/firstPage'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { onNativeEvent } from '../../../native/events'
import { phone } from '../../../native/phone'
import { PushModule, type PushPayload, RNUPush } from '../../../native/push'
import { messageListStore } from '../centre/MessageListStore'
import type { PushService } from './openNotice'

/** Loads the code that opens notices, when the first one comes. */
const loadOpening = () => loadBehind(() => import('./openNotice'))
const loadAndOpenNotice = async (payload: PushPayload | undefined, service: PushService): Promise<void> =>
  (await loadOpening()).openNotice(payload, service)

/** Loads the lists of messages again, as each notice is also there. */
function refreshLists(): void {
  AppEventEmitter.emit(AppEventEmitter.EVENT.UPDATE_TOP_NOTICE_TAB_RED_DOT)
  if (!messageListStore.screenCompNavigation) void messageListStore.refresh() // else the message home does
}
const onTouched = (service: PushService) => (payload: PushPayload) => {
  refreshLists()
  void loadAndOpenNotice(payload, service)
}
const onArrived = (payload: PushPayload) => {
  refreshLists()
  void loadOpening().then((part) => part.noteArrivedOffer(payload))
}

let isListening = false
/** Handles notices when they arrive and when the user touches them. Called once the user has accepted the terms. */
export function listenToNotices(): void {
  if (isListening) return
  isListening = true
  onNativeEvent('FCM_MANAGER_RECEIVE_MESSAGE', onTouched('fcm'))
  onNativeEvent('PUSH_MANAGER_RECEIVE_MESSAGE', onTouched('apple'))
  onNativeEvent('ON_FCM_MARKETING_NOTIFICATION_ARRIVED', onArrived)
  onNativeEvent('ON_MARKETING_NOTIFICATION_ARRIVED', onArrived)
}

let hasAskedForPending = false
/** Opens the notice that Android has kept, only once for all push services. */
async function openNoticeOfAndroid(): Promise<void> {
  const text = await PushModule.getPushCacheData()
  if (!currentUserStore.at) return // it waits for a sign-in
  if (text) {
    PushModule.clearPushCacheData()
    return loadAndOpenNotice(JSON.parse(text) as PushPayload, 'alias')
  }
  if (hasAskedForPending) return
  hasAskedForPending = true
  if (await PushModule.getFcmPending()) await loadAndOpenNotice(undefined, 'fcm')
}

let opening: Promise<unknown> | undefined
/** Opens notices that came before the list of devices was there, or that started the app. */
export function openKeptNotices(): void {
  if (phone.isIOS) return void attempt('kept notice', () => RNUPush.activePushMessage())
  opening ??= attempt('kept notice', openNoticeOfAndroid).finally(() => (opening = undefined))
}
