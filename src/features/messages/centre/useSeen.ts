import { reaction, when } from 'mobx'
import { useEffect, useState } from 'react'
import { attempt } from '../../../core/launch/attempt'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { now } from '../../../core/util/now'
import type { MainType } from './message'
import { MessageApi } from './MessageApi'
import { messageListStore } from './MessageListStore'

/** Marks a message list as seen, in the cloud and on this phone. If the cloud refuses, it stays unread here, too. */
const noteSeen = (mainType: MainType, newest: number | null) =>
  attempt('messages seen', async () => {
    const { userId } = currentUserStore
    await MessageApi.viewMessageList(mainType)
    if (currentUserStore.userId !== userId) return // signed out meanwhile
    await messageListStore.changeLastMessageTime(newest, mainType)
    await messageListStore.changeRedPointState(false, mainType)
  })

/**
 * Counts the messages of a list as seen while the list is shown. Returns up to which time the user had seen them before, also
 * on another phone. The cloud tells that time with the list, which is therefore read before it is marked. For observers.
 */
export function useSeen(mainType: MainType, isShown: boolean): number {
  const list = messageListStore.getMessageListInfo(mainType)
  const createVisit = () => ({ isShown, before: list.lastMessageTime ?? now() })
  const [visit, setVisit] = useState(createVisit)
  if (visit.isShown !== isShown) setVisit(createVisit())
  useEffect(() => {
    if (!isShown) return
    const { listData } = list
    const noteVisit = () => {
      setVisit({ isShown, before: list.lastMessageTime ?? now() })
      stop = reaction(
        () => ({ newest: list.messageList[0]?.ts ?? null, mark: list.isMarked }),
        ({ newest }) => void noteSeen(mainType, newest),
        { fireImmediately: true, equals: (a, b) => a?.newest === b?.newest && a?.mark === b?.mark },
      )
    }
    let stop = when(() => list.listData !== listData, noteVisit)
    void list.refresh()
    return () => stop()
  }, [list, mainType, isShown])
  return visit.before
}
