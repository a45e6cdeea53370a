import { reaction } from 'mobx'
import { ZenDesk } from '../../connectivity/user/ZenDesk'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { attempt } from '../../core/launch/attempt'
import { isAwake } from '../../core/session/isAwake'
import { messageListStore } from './centre/MessageListStore'
import { pushRegistration } from './push/registration'

/** Who has left without a connection would otherwise go on getting their notices here. */
function forgetLast(): void {
  void pushRegistration.clearPushAlias()
  void attempt('support notices', () => ZenDesk.finishLeaving())
}

/** Registers each user who signs in, once; what has failed is tried again with the next connection or return. */
function followUser(): () => void {
  let registered = ''
  return reaction(
    () => ({ user: currentUserStore.at && currentUserStore.apikey, isReady: isAwake() }),
    async ({ user, isReady }) => {
      if (!user) registered = ''
      if (!user && isReady) forgetLast()
      if (!user || !isReady || user === registered) return
      const isDone = await pushRegistration.register()
      if (isDone && currentUserStore.at && currentUserStore.apikey === user) registered = user // else they have left meanwhile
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
    reaction(isAwake, (isBack) => {
      if (!isBack || !currentUserStore.at) return
      void messageListStore.refresh()
      void attempt('push service', pushRegistration.startOnceAllowed)
    }),
  ]
  return () => stops.forEach((stop) => stop())
}
