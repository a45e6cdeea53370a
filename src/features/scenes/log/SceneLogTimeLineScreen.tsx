/*
 * Shows the runs of one scene on a time line; a press opens the details of a run. The rows come
 * either from a pager (runs), which loads more at the end of the list, or from a fixed list in the
 * route's params.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useMemo } from 'react'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { QXRecordTimeLine } from '../../../ui/lists/QXRecordTimeLine'
import { Page, useHeader } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'
import type { SceneLog } from '../routes'
import { hasWorked } from './results'

/**
 * toISOString throws on an invalid date, so each log needs a createTime that can be read.
 */
const toIsoTime = ({ createTime }: SceneLog): string => new Date(createTime).toISOString()

/** The log of one scene: when it has run, newest first. */
export default observer(function SceneLogTimeLineScreen({ navigation, route }: ScreenProps<'SceneLogTimeLineScreen'>) {
  const { sceneLogList, centerText, runs } = route.params
  const logs = runs?.listData ?? sceneLogList
  const loadMore = () => void runs?.getData()
  // Stops the pager when the screen closes, though it was made elsewhere and came in with the
  // route.
  useEffect(() => () => runs?.stop(), [runs])
  const { textColor, errorTextColor } = getThemeColor(useQXColorScheme())
  useHeader(navigation, centerText)
  // The times are all ISO texts in UTC, so comparing them as text orders them by time. The sort
  // works on the array that map has made and leaves the pager's list as it is.
  const items = useMemo(
    () =>
      logs
        .map((log) => {
          const { taskList } = log.scene
          // For an empty list "every" is true, so a run without actions does not count as failed;
          // it gets the text about missing details and the normal colour.
          const hasFailed = !taskList.every(hasWorked)
          const success = log.isPartial ? 'SCENE_LOG_PARTIAL' : 'scene_operate_success'
          const result = hasFailed ? 'SCENE_LOG_LIST_TASK_RESULT_FAIL' : success
          return {
            UTC: toIsoTime(log),
            bottomText: I18n.t(taskList.length ? result : 'SCENE_LOG_NO_DETAILS'),
            bottomTextColor: hasFailed ? errorTextColor : textColor,
            extraData: log,
          }
        })
        .sort((a, b) => b.UTC.localeCompare(a.UTC)),
    [logs, textColor, errorTextColor],
  )
  // After a failure, reaching the end no longer loads; only the retry does.
  return (
    <Page scrolls={false}>
      {items.length ? (
        <QXRecordTimeLine
          data={items}
          onEndReached={runs?.hasFailed ? undefined : loadMore}
          onRetry={runs?.hasFailed ? loadMore : undefined}
          listFooterType={runs?.listFooterType}
          onPressItem={({ item }) => navigation.navigate('SceneLogDetailScreen', item.extraData)}
        />
      ) : (
        <EmptyState drawing="empty" title={I18n.t('scene_log_is_empty')} />
      )}
    </Page>
  )
})
