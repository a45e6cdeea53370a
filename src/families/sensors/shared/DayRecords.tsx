import { runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { writeTime } from '../../../core/util/words'
import { useDetail } from '../../../things/detail/detailContext'
import { useNewRecords } from '../../../things/history/HistoryTimeLine'
import type { PagingUtil } from '../../../things/history/PagingUtil'
import { groupByDay } from '../../../ui/lists/DayList'
import { ListEnd } from '../../../ui/lists/ListEnd'
import { Group } from '../../../ui/page/Group'
import { EventRow } from '../../../ui/rows/EventRow'

const maxRecords = 3

/** The newest page of the sensor's history, read again after each report. */
function usePager(createPager: () => PagingUtil): PagingUtil {
  const { navigation } = useDetail()
  const [create] = useState(() => createPager) // a page never changes its sensor
  const [pager, setPager] = useState(create)
  const { isNetConnected } = netWorkStore.network
  useNewRecords(pager)
  useEffect(() => {
    if (!pager.listData.length) void pager.getData() // again with the next connection, if there was none
    return () => runInAction(() => pager.stop())
  }, [pager, isNetConnected])
  // the history may have been emptied on its own page
  useEffect(
    () =>
      navigation.addListener('focus', async () => {
        if (!pager.listData.length) return
        const next = create()
        if (await next.getData()) setPager(next)
      }),
    [navigation, pager, create],
  )
  return pager
}

/** The newest entries of a sensor's history, by day. */
export const DayRecords = observer(function DayRecords({ createPager }: { createPager(): PagingUtil }) {
  const pager = usePager(createPager)
  return (
    <>
      {groupByDay(pager.listData.slice(0, maxRecords), ({ UTC }) => UTC).map(({ title, data }) => (
        <Group key={title} title={title}>
          {data.map(({ UTC, bottomText }, index) => (
            <EventRow key={`${UTC} ${index}`} title={bottomText ?? ''} time={writeTime(UTC)} />
          ))}
        </Group>
      ))}
      {pager.hasFailed && <ListEnd state="empty" onRetry={() => void pager.getData()} />}
    </>
  )
})
