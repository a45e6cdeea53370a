import { reaction, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { TimeUtil } from '../../../core/util/TimeUtil'
import type { PagingUtil } from '../../../things/history/PagingUtil'
import type { Params } from '../../../things/templates/template'
import { groupByDay } from '../../../ui/lists/DayList'
import type { TimeLineRecord } from '../../../ui/lists/QXRecordTimeLine'
import { QXText } from '../../../ui/text/QXText'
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
  useEffect(() => {
    void pager.getData()
    return () => runInAction(() => pager.stop())
  }, [pager])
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
  const styles = dayStyles.use()
  const records = useRecords(pager, protocol, describe)
  if (!records.length) return null
  const days = groupByDay(records, ({ UTC }) => UTC).map(({ title, data }) => (
    <View key={title} style={styles.day}>
      <QXText role="small" accessibilityRole="header">
        {title}
      </QXText>
      {data.map(({ UTC, bottomText }, index) => (
        <View key={`${UTC} ${index}`} style={styles.record}>
          <QXText role="value" digits>
            {TimeUtil.getTimeFromDate(UTC).time}
          </QXText>
          <QXText role="body" style={styles.text}>
            {bottomText}
          </QXText>
        </View>
      ))}
    </View>
  ))
  return <View style={styles.card}>{days}</View>
})

const dayStyles = createStyles((colors) => ({
  card: {
    gap: HorizontalSize(28),
    padding: HorizontalSize(28),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  day: { gap: HorizontalSize(14) },
  record: { flexDirection: 'row', alignItems: 'baseline', gap: HorizontalSize(32) },
  text: { flex: 1 },
}))
