import { reaction } from 'mobx'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { AppStateStore } from '../../core/session/AppStateStore'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { messageListStore } from './centre/MessageListStore'
import { pushRegistration } from './push/registration'

/** Registers each user who signs in, once; what has failed is tried again with the next connection or return. */
function followUser(): () => void {
  let registered = ''
  return reaction(
    () => ({
      user: currentUserStore.at && currentUserStore.apikey,
      isReady: netWorkStore.network.isNetConnected && AppStateStore.appState !== 'background',
    }),
    async ({ user, isReady }) => {
      if (!user) registered = ''
      if (!user || !isReady || user === registered) return
      if (await pushRegistration.register()) registered = user
    },
    { fireImmediately: true, equals: (a, b) => a.user === b.user && a.isReady === b.isReady },
  )
}

/** What the message tab does while it isn't open. Answers how to stop. */
export function follow(): () => void {
  const { UPDATE_BOTTOM_MESSAGE_TAB_RED_DOT } = AppEventEmitter.EVENT
  const stops = [
    followUser(),
    reaction(
      () => messageListStore.hasRedPoint,
      () => AppEventEmitter.emit(UPDATE_BOTTOM_MESSAGE_TAB_RED_DOT),
    ),
    // Much may have happened while the app was away or without a connection.
    reaction(
      () => AppStateStore.appState !== 'background' && netWorkStore.network.isNetConnected,
      (isBack) => void (isBack && currentUserStore.at && messageListStore.refresh()),
    ),
  ]
  return () => stops.forEach((stop) => stop())
}
