/*
 * Shows a period of the day as a coloured stretch on a track of 24 hours, with hour marks below.
 * Start and end come in minutes after midnight and are turned into percentages of the track, so
 * the bar fits any width. A screen reader gets the whole bar as one image with the period in
 * words.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { writeClock } from '../../../core/util/words'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'

const day = 24 * 60
const hours = [0, 6, 12, 18, 24]
const writeMinute = (minute: number) => writeClock(Math.floor(minute / 60), minute % 60)
/**
 * 360 minutes become 25%. `as const` keeps the type a template literal ending in %, not a plain
 * string, which the style's `left` and `width` need.
 */
const percent = (minutes: number) => `${(100 * minutes) / day}%` as const

/** Draws a period on a bar of 24 hours, in minutes. The part after midnight is paler. */
export function DayBar({ from, to }: { from: number; to: number }) {
  const styles = barStyles.use()
  // An end at or before the start belongs to the next day. From 22:00 (1320) to 06:00 (360) gives
  // two parts: 1320 to 1440, drawn at 91.7% with a width of 8.3%, and 0 to 360, drawn at 0% with a
  // width of 25%. Equal times thus cover the full 24 hours, while 0 to 1440 is a single part.
  const isCrossing = to <= from
  const parts = isCrossing
    ? [
        { from, to: day },
        { from: 0, to, isNext: true },
      ]
    : [{ from, to }]
  return (
    <LtrView
      accessible
      accessibilityRole="image"
      accessibilityLabel={I18n.t('CAMERA_DAY_BAR', {
        from: writeMinute(from),
        to: isCrossing ? I18n.t('SCENE_NEXT_DAY', { time: writeMinute(to) }) : writeMinute(to),
      })}
      style={styles.box}
    >
      <View style={styles.track}>
        {parts.map((part) => (
          <View
            key={part.from}
            style={[
              styles.part,
              'isNext' in part && styles.next,
              { left: percent(part.from), width: percent(part.to - part.from) },
            ]}
          />
        ))}
      </View>
      <View style={styles.hours}>
        {hours.map((hour) => (
          <QXText key={hour} role="small" digits style={styles.hour}>
            {hour}
          </QXText>
        ))}
      </View>
    </LtrView>
  )
}

const barStyles = createStyles((colors) => ({
  box: { gap: VerticalSize(10), paddingHorizontal: HorizontalSize(30) },
  track: { height: 12, overflow: 'hidden', borderRadius: radius.round, backgroundColor: colors.buttonUnselectColor },
  part: { position: 'absolute', top: 0, bottom: 0, backgroundColor: colors.highLightTextColor },
  next: { opacity: 0.45 },
  hours: { flexDirection: 'row', justifyContent: 'space-between' },
  hour: { color: colors.descColor },
}))
