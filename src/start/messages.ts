import { loadBehind } from '../core/launch/firstPage'
import { DataStore } from '../core/session/DataStore'
import { settingStore } from '../core/session/SettingStore'
import { messageHome } from '../core/navigation/navigation'
import { findMessages, loadMessages } from '../features/messages/centre/later'
import { pushRegistration } from '../features/messages/push/registration'
import { storeWorld } from '../things/model/storeWorld'
import { getRedDot } from './navigation/redDot'

const loadNotices = () => import('../features/messages/push/notices')

/** Connects the message tab, and notices that open a page of the app. */
export function connectMessages(): void {
  void loadBehind(loadMessages).then((messageListStore) => Object.assign(DataStore, { messageListStore }))
  messageHome.isFocused = () => findMessages()?.screenCompNavigation?.isFocused() ?? false
  getRedDot().hasUnreadNotice = () => findMessages()?.hasRedPoint ?? false
  settingStore.ports.startPush = () => pushRegistration.startService()
  settingStore.ports.startAfterAcceptance = async () => (await loadBehind(loadNotices)).listenToNotices()
  // A notice that started the app opens above the first page, not before it.
  storeWorld.openCachedRequests = () => void loadBehind(loadNotices).then((part) => part.openKeptNotices())
}
