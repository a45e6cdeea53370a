/*
 * Turns the state of one stored list into what a list view needs: footer, pull gesture, and
 * handlers for more and for retry. The list itself lives in the store, so this hook holds only the
 * refreshing flag.
 */
import { useEffect, useState } from 'react'
import { tellCloudFailure } from '../../../things/changes/stored'
import { usePullToRefresh } from '../../../ui/lists/usePullToRefresh'
import type { MainType } from './message'
import { type ShowFootType, ShowFootTypes } from './MessageSectionList'
import { messageListStore } from './MessageListStore'

/** Loads one list of messages: the newest, and older ones as the user scrolls. Only for observers. */
export function useMessageList({ mainType }: { mainType: MainType }) {
  const list = messageListStore.getMessageListInfo(mainType)
  const [refreshing, setRefreshing] = useState(false)
  const refresh = async () => {
    setRefreshing(true)
    // A pull refreshes through the whole store, not just this list, and a failure comes back as a
    // value.
    const failed = await messageListStore.refresh()
    if (failed) tellCloudFailure(failed.failure)
    setRefreshing(false)
  }
  useEffect(() => void list.refresh(), [list])
  const footers: Record<typeof list.listFooterType, ShowFootType> = {
    empty: ShowFootTypes.INIT,
    loading: ShowFootTypes.LOADING,
    bottomLine: ShowFootTypes.NO_MORE,
  }
  // After a failure scrolling loads nothing more; the same function is offered as a retry instead.
  const { hasFailed } = list
  const loadMore = () => void list.getData()
  return {
    list,
    refresh,
    refreshing,
    pull: usePullToRefresh(refresh),
    loadMore: hasFailed ? undefined : loadMore,
    onRetry: hasFailed ? loadMore : undefined,
    refreshState: footers[list.listFooterType],
  }
}
