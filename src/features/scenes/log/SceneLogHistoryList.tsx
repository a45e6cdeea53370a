import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useMemo, useState } from 'react'
import { ActivityIndicator, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { VerticalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { LogUtil } from '../../../core/log/LogUtil'
import { requestAllSceneList } from '../../../things/scenes/sceneService'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { DayList, groupByDay } from '../../../ui/lists/DayList'
import { usePullToRefresh } from '../../../ui/lists/usePullToRefresh'
import { Page, useHeader } from '../../../ui/page/Page'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { QXTouchableText } from '../../../ui/touch/QXTouchableText'
import { openRuns } from './openRuns'
import { RunCard } from './RunCard'
import { SceneLogPager } from './SceneLogPager'

async function load(pager: SceneLogPager): Promise<boolean> {
  await pager.getData()
  if (pager.hasFailed) ToastUtil.showToast(I18n.t('WS_HANDLE_TIME_OUT'))
  return !pager.hasFailed
}

/** The list stays as it was until a newer one has come. */
function useSceneLog() {
  const [pager, setPager] = useState(() => new SceneLogPager())
  useEffect(() => {
    if (!pager.listData.length) void load(pager)
    return () => pager.stop()
  }, [pager])
  const refresh = useCallback(async () => {
    const next = new SceneLogPager()
    if (await load(next)) setPager(next)
  }, [])
  return { pager, refresh }
}

const Foot = observer(function Foot({ pager }: { pager: SceneLogPager }) {
  const styles = logStyles.use()
  const { hasFailed, listFooterType } = pager
  if (hasFailed)
    return (
      <QXTouchableText style={styles.foot} textStyle={styles.retry} onPress={() => void load(pager)}>
        {I18n.t('TIME_LINE_MORE')}
      </QXTouchableText>
    )
  return (
    <View style={styles.foot}>
      {listFooterType === 'bottomLine' ? (
        <QXText role="small">{I18n.t('TIME_LINE_END')}</QXText>
      ) : (
        <ActivityIndicator accessibilityLabel={I18n.t('LOADING')} color={styles.retry.color} />
      )}
    </View>
  )
})

/** What has run lately: what started it, and how it went. */
export default observer(function SceneLogHistoryList({ navigation }: ScreenProps<'SceneLogHistoryList'>) {
  const styles = logStyles.use()
  const { pager, refresh } = useSceneLog()
  const { indicator, list, around } = usePullToRefresh(refresh)
  useHeader(navigation, I18n.t('SCENE_LOG'))
  // A notice may lead here before anybody has asked for the scenes.
  useEffect(() => {
    if (!SceneStore.isFinishRequest)
      requestAllSceneList().catch(() => LogUtil.info('SceneLogHistoryList ', 'no scenes'))
  }, [])
  const { listData, hasFailed, listFooterType } = pager
  const days = useMemo(() => groupByDay(listData, ({ triggerStamp }) => triggerStamp), [listData])
  const content = () => {
    if (!listData.length && hasFailed) return <ErrorState onRetry={() => void load(pager)} />
    if (!listData.length && listFooterType === 'bottomLine')
      return <EmptyState drawing="noScenes" title={I18n.t('SCENE_LOG_EMPTY')} desc={I18n.t('SCENE_LOG_EMPTY_DESC')} />
    return (
      <View style={styles.fill} {...around}>
        {indicator}
        <DayList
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
  return <Page scrolls={false}>{content()}</Page>
})

const logStyles = createStyles((colors) => ({
  fill: { flex: 1 },
  foot: { alignItems: 'center', paddingVertical: VerticalSize(40) },
  retry: { color: colors.highLightTextColor },
}))
