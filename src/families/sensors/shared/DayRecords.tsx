import { reaction, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { TimeUtil } from '../../../core/util/TimeUtil'
import type { PagingUtil } from '../../../things/history/PagingUtil'
import type { Params } from '../../../things/templates/template'
import { groupByDay } from '../../../ui/lists/DayList'
import { ListEnd } from '../../../ui/lists/ListEnd'
import type { TimeLineRecord } from '../../../ui/lists/QXRecordTimeLine'
import { Group } from '../../../ui/page/Group'
import { EventRow } from '../../../ui/rows/EventRow'
import { sameMoment, type WIFI_SENSOR_PROTOCOL } from './WIFI_SENSOR_PROTOCOL'

/** What the cloud has of before, and what the sensor reports from now on. */
function useRecords(pager: PagingUtil, protocol: WIFI_SENSOR_PROTOCOL, describe: (params: Params) => string) {
  const [live, setLive] = useState<readonly TimeLineRecord[]>([])
  useEffect(
    () =>
      reaction(
        () => protocol.lastReport,
        (report) => {
          const bottomText = report && describe(report.params)
          if (bottomText) setLive((before) => [{ UTC: report.time, bottomText }, ...before])
        },
      ),
    [protocol, describe],
  )
  const { isNetConnected } = netWorkStore.network
  useEffect(() => {
    if (!pager.listData.length) void pager.getData() // again with the next connection, if there was none
    return () => runInAction(() => pager.stop())
  }, [pager, isNetConnected])
  const isStored = (one: TimeLineRecord) =>
    pager.listData.some(
      (old) => Math.abs(Number(old.UTC) - Number(one.UTC)) < sameMoment && old.bottomText === one.bottomText,
    )
  return [...live.filter((one) => !isStored(one)), ...pager.listData]
}

interface Props {
  pager: PagingUtil
  protocol: WIFI_SENSOR_PROTOCOL
  describe(params: Params): string
}
/** The last that a sensor has noticed, by day. */
export const DayRecords = observer(function DayRecords({ pager, protocol, describe }: Props) {
  const records = useRecords(pager, protocol, describe)
  return (
    <>
      {groupByDay(records, ({ UTC }) => UTC).map(({ title, data }) => (
        <Group key={title} title={title}>
          {data.map(({ UTC, bottomText }, index) => (
            <EventRow key={`${UTC} ${index}`} title={bottomText ?? ''} time={TimeUtil.getTimeFromDate(UTC).time} />
          ))}
        </Group>
      ))}
      {pager.hasFailed && <ListEnd state="empty" onRetry={() => void pager.getData()} />}
    </>
  )
})
