/*
 * Shows the log of all scenes as a list grouped by day, which grows as one scrolls. A
 * SceneLogPager holds the rows and the state of loading; load asks it for the next page and
 * reports a failure, and the observers here redraw when the pager changes. The first page, further
 * pages, retries and refreshing all go through load, but refreshing does so with a new pager.
 */
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useState } from 'react'
import { View } from 'react-native'
import { nameFailure } from '../../../core/errors/nameFailure'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { LogUtil } from '../../../core/log/LogUtil'
import { ensureScenes } from '../../../things/scenes/sceneService'
import { DayList, useDays } from '../../../ui/lists/DayList'
import { ListEnd } from '../../../ui/lists/ListEnd'
import { usePullToRefresh } from '../../../ui/lists/usePullToRefresh'
import { Page, useHeader } from '../../../ui/page/Page'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { toast } from '../../../ui/toasts/ToastUtil'
import { openRuns } from './openRuns'
import { RunCard } from './RunCard'
import { SceneLogPager } from './SceneLogPager'

/** Loads the next page of the log; a toast says if that fails. */
async function load(pager: SceneLogPager): Promise<boolean> {
  await pager.getData()
  // The pager notes a failure in hasFailed instead of throwing, so it has to be asked after each
  // request.
  if (!pager.hasFailed) return true
  LogUtil.warn('getSmartsceneHistoryList error==', nameFailure(pager.failure))
  toast('WS_HANDLE_TIME_OUT')
  return false
}

/** Loads the log of all scenes. Refreshing replaces the list only after the new one has been loaded. */
function useSceneLog() {
  const [pager, setPager] = useState(() => new SceneLogPager())
  useEffect(() => {
    // A pager that comes from a refresh already has its first page; loading here without the check
    // would fetch its second page at once.
    if (!pager.listData.length) void load(pager)
    // Runs when the screen closes and also when a refresh has put another pager in place of this
    // one.
    return () => pager.stop()
  }, [pager])
  const refresh = useCallback(async () => {
    const next = new SceneLogPager()
    if (await load(next)) setPager(next)
  }, [])
  return { pager, refresh }
}

/**
 * An observer of its own, so that a change of the loading state redraws the foot even if the list
 * does not render it anew.
 */
const Foot = observer(({ pager }: { pager: SceneLogPager }) => (
  <ListEnd state={pager.listFooterType} onRetry={pager.hasFailed ? () => void load(pager) : undefined} />
))

/** The log of all scenes: which have run lately, what started them, and how it went. */
export default observer(function SceneLogHistoryList({ navigation }: ScreenProps<'SceneLogHistoryList'>) {
  const { pager, refresh } = useSceneLog()
  const { indicator, list, around } = usePullToRefresh(refresh)
  useHeader(navigation, I18n.t('SCENE_LOG'))
  // a notice may open this page before the scenes were loaded
  useEffect(() => {
    // The log can do without the scenes, since each run brings its scene's name; a failure is
    // therefore only logged.
    ensureScenes().catch(() => LogUtil.info('SceneLogHistoryList ', 'no scenes'))
  }, [])
  const { listData, hasFailed, listFooterType } = pager
  const days = useDays(listData, ({ triggerStamp }) => triggerStamp)
  const renderContent = () => {
    // An error fills the page only while there are no rows. Once there are some, they stay and the
    // foot offers the retry.
    if (!listData.length && hasFailed) return <ErrorState onRetry={() => void load(pager)} />
    // "bottomLine" means that the log has been read to its end. Before that an empty list is still
    // loading and must not be called empty.
    if (!listData.length && listFooterType === 'bottomLine')
      return <EmptyState drawing="noScenes" title={I18n.t('SCENE_LOG_EMPTY')} desc={I18n.t('SCENE_LOG_EMPTY_DESC')} />
    // The index is part of the key because one scene may have two runs with the same time. After a
    // failure, reaching the end loads nothing, or scrolling would repeat the failing request; the
    // foot's retry goes on from there.
    return (
      <View style={{ flex: 1 }} {...around}>
        {indicator}
        <DayList
          isGrouped
          days={days}
          keyExtractor={({ sid, triggerStamp }, index) => `${sid} ${triggerStamp} ${index}`}
          renderItem={(run) => <RunCard run={run} onOpenScene={(scene) => void openRuns(navigation, scene)} />}
          onEndReached={() => !pager.hasFailed && void load(pager)}
          onEndReachedThreshold={0.5}
          ListFooterComponent={<Foot pager={pager} />}
          {...list}
        />
      </View>
    )
  }
  return <Page scrolls={false}>{renderContent()}</Page>
})
