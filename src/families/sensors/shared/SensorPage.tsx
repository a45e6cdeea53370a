import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { writeMoment } from '../../../core/util/words'
import { QXDeviceIcon } from '../../../things/cards/parts'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { useDetail } from '../../../things/detail/detailContext'
import { DetailPage } from '../../../things/detail/DetailPage'
import { describeSilence } from '../../../things/model/stateAge'
import type { Thing } from '../../../things/model/Thing'
import { Rings } from '../../../ui/drawings/Rings'
import { BatteryLevelImage } from '../../../ui/small/BatteryLevelImage'
import { QXText } from '../../../ui/text/QXText'
import { type PictureKind, StatePicture } from './StatePicture'

interface Props {
  picture: PictureKind
  status: string
  /** The button that was pressed. */
  part?: string | undefined
  isTriggered: boolean
  isAlarm?: boolean
  /** False before its first report. */
  isKnown?: boolean
  /** When the state began, in milliseconds. */
  time?: number
  /** In percent; absent if the sensor doesn't report it. */
  battery?: number
  /** Shown in place of the time. */
  note?: string
  bar?: readonly DetailBarEntry[]
  children?: ReactNode
}

/** The picture of the sensor itself, shown while its state is unknown. */
function SilentPicture({ thing }: { thing: Thing }) {
  const { descColor: color, veilColor: tint } = getThemeColor(useQXColorScheme())
  return (
    <Rings {...{ color, tint }} isMoving={false}>
      <QXDeviceIcon thing={thing} size={170} />
    </Rings>
  )
}

/**
 * The page of a sensor: a large picture of its state, since when, and its battery. While the sensor is unreachable, its last
 * state is marked as old.
 */
export const SensorPage = observer(function SensorPage(props: Props) {
  const { picture, status, isTriggered, isAlarm, isKnown = true, time, battery, bar, children } = props
  const styles = pageStyles.use()
  const { thing } = useDetail()
  const silence = describeSilence(thing)
  const moment = props.note ?? (time && isKnown ? writeMoment(time) : '')
  const isCertain = isKnown && !silence
  const alarm = isAlarm && styles.alarm
  return (
    <DetailPage
      hero={
        isCertain ? (
          <StatePicture {...{ picture, isTriggered, isAlarm }} isQuiet={picture === 'button'} />
        ) : (
          <SilentPicture thing={thing} />
        )
      }
      glow={null}
      saysAge
      word={
        <QXText role={silence ? 'title' : 'display'} style={[styles.word, !silence && alarm]}>
          {silence || status}
        </QXText>
      }
      note={
        <View style={styles.notes}>
          {!!silence && isKnown && (
            <QXText role="heading" style={alarm}>
              {I18n.t('SENSOR_BEFORE', { state: status })}
            </QXText>
          )}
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
  word: { textAlign: 'center' },
  alarm: { color: colors.errorTextColor },
  notes: { alignItems: 'center' },
  battery: { marginTop: HorizontalSize(36) },
}))
