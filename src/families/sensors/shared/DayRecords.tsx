import { compareStructural, reaction, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { now } from '../../../core/util/now'
import { writeTime } from '../../../core/util/words'
import { useDetail } from '../../../things/detail/detailContext'
import type { PagingUtil } from '../../../things/history/PagingUtil'
import { groupByDay } from '../../../ui/lists/DayList'
import { ListEnd } from '../../../ui/lists/ListEnd'
import type { TimeLineRecord } from '../../../ui/lists/QXRecordTimeLine'
import { Group } from '../../../ui/page/Group'
import { EventRow } from '../../../ui/rows/EventRow'
import { sameMoment } from './WIFI_SENSOR_PROTOCOL'

const shown = 3

interface Props {
  createPager(): PagingUtil
  /** The sensor's last report; one that brings no time of its own is of this moment. */
  getNews(): TimeLineRecord | undefined
}

/** What the cloud has of before, and what the sensor reports from now on. */
function useRecords(props: Props) {
  const { navigation } = useDetail()
  const [{ createPager, getNews }] = useState(props) // a page stays with its sensor
  const [pager, setPager] = useState(createPager)
  const [live, setLive] = useState<readonly TimeLineRecord[]>([])
  useEffect(
    () =>
      reaction(
        getNews,
        (news, before) => {
          if (!news?.bottomText) return
          const isDated = news.UTC && news.UTC !== before?.UTC
          setLive((others) => [isDated ? news : { ...news, UTC: now() }, ...others])
        },
        { equals: compareStructural },
      ),
    [getNews],
  )
  const { isNetConnected } = netWorkStore.network
  useEffect(() => {
    if (!pager.listData.length) void pager.getData() // again with the next connection, if there was none
    return () => runInAction(() => pager.stop())
  }, [pager, isNetConnected])
  // the whole history may have been emptied on its own page
  useEffect(
    () =>
      navigation.addListener('focus', async () => {
        if (!pager.listData.length) return
        const askedAt = now()
        const next = createPager()
        if (!(await next.getData())) return
        setLive((before) => before.filter(({ UTC }) => Number(UTC) > askedAt))
        setPager(next)
      }),
    [navigation, pager, createPager],
  )
  const isStored = (one: TimeLineRecord) =>
    pager.listData.some(
      (old) => Math.abs(Number(old.UTC) - Number(one.UTC)) < sameMoment && old.bottomText === one.bottomText,
    )
  const records = [...live.filter((one) => !isStored(one)), ...pager.listData].slice(0, shown)
  return { records, onRetry: pager.hasFailed ? () => void pager.getData() : undefined }
}

/** The last that a sensor has noticed, by day. */
export const DayRecords = observer(function DayRecords(props: Props) {
  const { records, onRetry } = useRecords(props)
  return (
    <>
      {groupByDay(records, ({ UTC }) => UTC).map(({ title, data }) => (
        <Group key={title} title={title}>
          {data.map(({ UTC, bottomText }, index) => (
            <EventRow key={`${UTC} ${index}`} title={bottomText ?? ''} time={writeTime(UTC)} />
          ))}
        </Group>
      ))}
      {onRetry && <ListEnd state="empty" onRetry={onRetry} />}
    </>
  )
})
