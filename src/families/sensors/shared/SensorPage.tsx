import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { TimeUtil } from '../../../core/util/TimeUtil'
import { writeDay } from '../../../core/util/words'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../things/detail/DetailPage'
import { BatteryLevelImage } from '../../../ui/small/BatteryLevelImage'
import { QXText } from '../../../ui/text/QXText'
import { type Kind, StatePicture } from './StatePicture'

interface Props {
  picture: Kind
  status: string
  /** Which of its buttons it was. */
  part?: string | undefined
  isTriggered: boolean
  isAlarm?: boolean
  /** When it became so, in milliseconds. */
  time?: number
  /** In percent; nothing for those that don't say. */
  battery?: number
  /** In place of the time. */
  note?: string
  bar?: readonly DetailBarEntry[]
  children?: ReactNode
}

/** "Today, 08:05:09" */
export function describeMoment(time: number | undefined): string {
  if (!time || Number.isNaN(time)) return ''
  return I18n.t('SENSOR_SINCE', { day: writeDay(time), time: TimeUtil.getTimeFromDate(time).time })
}

/** A sensor's state, to be read across the room: picture, words, since when, and its battery. */
export const SensorPage = observer(function SensorPage(props: Props) {
  const { picture, status, isTriggered, isAlarm, time, battery, bar, children } = props
  const styles = pageStyles.use()
  const moment = props.note ?? describeMoment(time)
  return (
    <DetailPage
      hero={<StatePicture {...{ picture, isTriggered, isAlarm }} isQuiet={picture === 'button'} />}
      glow={null}
      word={
        <QXText role="display" style={isAlarm && styles.alarm}>
          {status}
        </QXText>
      }
      note={
        <View style={styles.notes}>
          {!!props.part && <QXText role="heading">{props.part}</QXText>}
          {!!moment && (
            <QXText role="note" digits>
              {moment}
            </QXText>
          )}
          {battery !== undefined && (
            <View style={styles.battery}>
              <BatteryLevelImage battery={battery} />
            </View>
          )}
        </View>
      }
      bar={bar}
    >
      {children}
    </DetailPage>
  )
})

const pageStyles = createStyles((colors) => ({
  alarm: { color: colors.errorTextColor },
  notes: { alignItems: 'center' },
  battery: { marginTop: HorizontalSize(36) },
}))
