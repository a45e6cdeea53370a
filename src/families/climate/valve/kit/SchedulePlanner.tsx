import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../../core/look/measures'
import { LtrView } from '../../../../ui/small/LtrView'
import { QXText } from '../../../../ui/text/QXText'
import { getDurations, getTempColor, getTimeText, type ScheduleNode } from '../model'

/** Shows a radiator valve's program for one day as a bar: each part is as long as its temperature is kept. */
export function SchedulePlanner({ schedule = [] }: { schedule?: readonly ScheduleNode[] }) {
  const styles = plannerStyles.use()
  const durations = getDurations(schedule)
  /** Draws every second label: they alternate above and below the bar, so that short spans have room. */
  const renderLabels = (turn: number) => (
    <View style={styles.labels}>
      {schedule.map((node, index) => (
        <View key={index} style={{ flex: durations[index] }}>
          {index % 2 === turn && (
            // wider than its span may be
            <View style={[styles.label, index > 0 && styles.centred]}>
              <QXText role="small" digits numberOfLines={1}>
                {getTimeText(node.time)}
              </QXText>
            </View>
          )}
          {index === schedule.length - 1 && index % 2 !== turn && (
            <View style={styles.end}>
              <QXText role="small" digits>
                24:00
              </QXText>
            </View>
          )}
        </View>
      ))}
    </View>
  )
  return (
    // the day runs from left to right in every language
    <LtrView>
      {renderLabels(0)}
      <View style={styles.bar}>
        {schedule.map(({ temp }, index) => (
          <View key={index} style={[styles.segment, { flex: durations[index], backgroundColor: getTempColor(temp) }]} />
        ))}
      </View>
      {renderLabels(1)}
    </LtrView>
  )
}

const labelWidth = 44
const plannerStyles = createStyles((colors) => ({
  labels: { flexDirection: 'row', height: HorizontalSize(40) },
  label: { position: 'absolute', width: labelWidth },
  centred: { left: -labelWidth / 2, alignItems: 'center' },
  end: { position: 'absolute', right: 0, width: labelWidth, alignItems: 'flex-end' },
  bar: {
    flexDirection: 'row',
    gap: 1,
    height: Size(99),
    overflow: 'hidden',
    borderRadius: Size(12),
    backgroundColor: colors.buttonUnselectColor,
  },
  segment: { height: '100%' },
}))
