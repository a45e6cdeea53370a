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
  /** Reads the history. Create it once for each page, with `useState`. */
  pager: PagingUtil<any>
  /** The texts for a history without records. */
  empty?: { title: string; desc?: string }
}

/** How long after a report of the device the cloud has its record. */
const writeDelay = 1000
/** Longest time between a report and the reading, as some devices report without a pause. */
const maxDelay = 3 * writeDelay
/** Reads the newest records again after each report of the device. */
export function useNewRecords(pager: PagingUtil<any>): void {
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
      latest = Math.min(latest, Date.now() + maxDelay)
      clearTimeout(timer)
      timer = setTimeout(read, Math.min(writeDelay, latest - Date.now()))
    })
    return () => {
      stop()
      clearTimeout(timer)
    }
  }, [pager])
}

/** A history as a line through the days. It loads older records when the user scrolls. */
export const HistoryTimeLine = observer(function HistoryTimeLine({ pager, empty, onPressItem }: Props) {
  const { listData, listFooterType, hasFailed } = pager
  const load = useCallback(() => void pager.getData(), [pager])
  const isNew = listFooterType === 'empty' // also after it has been cleared
  useEffect(() => void (isNew && load()), [isNew, load])
  useEffect(() => () => pager.stop(), [pager])
  useNewRecords(pager)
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
  const { title, desc } = empty ?? { title: I18n.t('NOTHING_RECORDED'), desc: I18n.t('HISTORY_EMPTY_DESC') }
  return <EmptyState drawing="empty" title={title} desc={desc} />
})
