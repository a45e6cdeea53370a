import { observer } from 'mobx-react-lite'
import { type ComponentProps, useCallback, useEffect } from 'react'
import { View } from 'react-native'
import { useSecondTry } from '../../core/session/useSecondTry'
import { I18n } from '../../core/texts/I18n'
import { QXRecordTimeLine, type TimeLineRecord } from '../../ui/lists/QXRecordTimeLine'
import { EmptyState, ErrorState } from '../../ui/small/EmptyState'
import { Spinner } from '../../ui/small/Spinner'
import { thingEvents } from '../model/thingEvents'
import type { PagingUtil } from './PagingUtil'

interface Props extends Pick<ComponentProps<typeof QXRecordTimeLine<TimeLineRecord>>, 'onPressItem'> {
  /** Made once for a page, with `useState`. */
  pager: PagingUtil<any>
  /** What a history without records says. */
  empty?: { title: string; desc?: string }
}

/** The cloud writes down a moment later what a device has reported. */
const writtenAfter = 1000
/** Some devices report without a pause: their history is read all the same. */
const longestWait = 3 * writtenAfter
/** Reads the newest records again after each report of the device. */
export function useNews(pager: PagingUtil<any>): void {
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined
    let latest = Infinity
    const read = () => {
      latest = Infinity
      void pager.readNewest()
    }
    // of several reports the last one counts
    const stop = thingEvents.thingUpdated.listen(({ deviceid }) => {
      if (!deviceid || deviceid !== pager.thing?.deviceid) return
      latest = Math.min(latest, Date.now() + longestWait)
      clearTimeout(timer)
      timer = setTimeout(read, Math.min(writtenAfter, latest - Date.now()))
    })
    return () => {
      stop()
      clearTimeout(timer)
    }
  }, [pager])
}

/** A history as a line through the days. It loads itself, and older records as they are scrolled for. */
export const HistoryTimeLine = observer(function HistoryTimeLine({ pager, empty, onPressItem }: Props) {
  const { listData, listFooterType, hasFailed } = pager
  const load = useCallback(() => void pager.getData(), [pager])
  const isNew = listFooterType === 'empty' // also after it has been cleared
  useEffect(() => void (isNew && load()), [isNew, load])
  useEffect(() => () => pager.stop(), [pager])
  useNews(pager)
  useSecondTry(hasFailed && listData.length > 0, load) // an empty list has its `ErrorState`

  if (listData.length)
    return (
      <QXRecordTimeLine
        data={listData}
        onPressItem={onPressItem}
        onEndReached={hasFailed ? undefined : load}
        onRetry={hasFailed ? load : undefined}
        listFooterType={listFooterType}
      />
    )
  if (hasFailed) return <ErrorState onRetry={load} />
  if (listFooterType !== 'bottomLine')
    return (
      <View style={{ flex: 1, alignItems: 'center', justifyContent: 'center' }}>
        <Spinner accessibilityLabel={I18n.t('LOADING')} />
      </View>
    )
  const { title, desc } = empty ?? { title: I18n.t('HISTORY_EMPTY'), desc: I18n.t('HISTORY_EMPTY_DESC') }
  return <EmptyState drawing="empty" title={title} desc={desc} />
})
