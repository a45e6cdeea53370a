import { reaction } from 'mobx'
import { useEffect, useState } from 'react'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { errorCatchFnNoLoading } from './guard'
import type { MainType } from './message'
import { MessageApi } from './MessageApi'
import { messageListStore } from './MessageListStore'
import { LogUtil } from '../../../core/log/LogUtil'
import { nameFailure } from '../../../core/errors/nameFailure'
import { now } from '../../../core/util/now'

/** A list that the cloud hasn't noted as seen stays unread here, too. */
const noteSeen = errorCatchFnNoLoading(
  async (mainType: MainType, newest: number | null) => {
    const { apikey } = currentUserStore
    await MessageApi.viewMessageList(mainType)
    if (currentUserStore.apikey !== apikey) return // somebody else by now
    await messageListStore.changeLastMessageTime(newest, mainType)
    await messageListStore.changeRedPointState(false, mainType)
  },
  { handleError: (error) => LogUtil.warn('messages seen ', nameFailure(error)) },
)

/** The cloud's clock and the phone's may differ by as much: what is noted now must not count as seen before. */
const clockFault = 2000

/**
 * While a list is in front its messages count as seen, also those that come meanwhile. Nothing is noted before it has
 * loaded: "nothing seen" would make old messages new. Answers up to when the user had seen them before this visit, on
 * whichever phone. For observers.
 */
export function useSeen(mainType: MainType, isShown: boolean): number {
  const list = messageListStore.getMessageListInfo(mainType)
  const begin = () => ({ isShown, before: list.lastMessageTime ?? now(), since: now() - clockFault })
  const [visit, setVisit] = useState(begin)
  const { viewedAt } = list
  if (visit.isShown !== isShown) setVisit(begin())
  else if (viewedAt > visit.before && viewedAt < visit.since) setVisit({ ...visit, before: viewedAt })
  useEffect(() => {
    if (!isShown) return
    return reaction(
      () => (list.hasLoaded ? { newest: list.messageList[0]?.ts ?? null, mark: list.isMarked } : undefined),
      (state) => state && void noteSeen(mainType, state.newest),
      { fireImmediately: true, equals: (a, b) => a?.newest === b?.newest && a?.mark === b?.mark },
    )
  }, [list, mainType, isShown])
  return visit.before
}
