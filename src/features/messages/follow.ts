import { reaction } from 'mobx'
import { ZenDesk } from '../../connectivity/user/ZenDesk'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { attempt } from '../../core/launch/attempt'
import { getReturnCount } from '../../core/session/returnCount'
import { messageListStore } from './centre/MessageListStore'
import { pushRegistration } from './push/registration'

/** Stops the last user's notices on this phone, which a sign-out without a connection couldn't do. */
function stopLastUsersNotices(): void {
  void pushRegistration.clearPushAlias()
  void attempt('support notices', () => ZenDesk.finishLeaving())
}

/** Registers the phone for notices after each sign-in; after a failure again with the next connection or return. */
function followUser(): () => void {
  let registered = ''
  return reaction(
    () => ({ user: currentUserStore.userId, isReady: getReturnCount() }),
    async ({ user, isReady }) => {
      if (!user) registered = ''
      if (!user && isReady) stopLastUsersNotices()
      if (!user || !isReady || user === registered) return
      const isDone = await pushRegistration.register()
      if (isDone && currentUserStore.userId === user) registered = user
    },
    { fireImmediately: true, equals: (a, b) => a.user === b.user && a.isReady === b.isReady },
  )
}

/** Keeps notices and the message tab's red dot up to date while the tab isn't open. Returns a function that ends this. */
export function follow(): () => void {
  const { UPDATE_BOTTOM_MESSAGE_TAB_RED_DOT } = AppEventEmitter.EVENT
  const stops = [
    followUser(),
    reaction(
      () => messageListStore.hasRedPoint,
      () => AppEventEmitter.emit(UPDATE_BOTTOM_MESSAGE_TAB_RED_DOT),
    ),
    // Much may have happened while the app was away or without a connection.
    reaction(getReturnCount, (isBack) => {
      if (!isBack || !currentUserStore.at) return
      void messageListStore.refresh()
      void attempt('push service', pushRegistration.startOnceAllowed)
    }),
  ]
  return () => stops.forEach((stop) => stop())
}
