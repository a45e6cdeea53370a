import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../../core/look/measures'
import { clamp } from '../../../../ui/sliders/steps'
import { LtrView } from '../../../../ui/small/LtrView'
import { QXText } from '../../../../ui/text/QXText'
import { getDurations, getTempColor, getTimeText, type ScheduleNode, toMinutes } from '../model'

interface Label {
  text: string
  /** Its centre, as a share of the bar's width. */
  place: number
}
const labelWidth = 44
/** The share of the bar's width that a label needs. */
const labelShare = 1 / 7
const midnight = 24 * 60

/**
 * The times above the bar, and those below it: they alternate, so that short spans have room. One that would still cover the
 * label before it is left out.
 */
function getLabels(schedule: readonly ScheduleNode[]): [above: Label[], below: Label[]] {
  const rows: [Label[], Label[]] = [[], []]
  const [first] = schedule
  if (!first) return rows
  const start = toMinutes(first)
  const times = schedule.map((node) => ({ text: getTimeText(node.time), minutes: toMinutes(node) }))
  for (const [index, { text, minutes }] of [...times, { text: '24:00', minutes: midnight }].entries()) {
    const place = clamp((minutes - start) / (midnight - start), labelShare / 2, 1 - labelShare / 2)
    const row = rows[index % 2]!
    const before = row.at(-1)
    if (!before || place - before.place >= labelShare) row.push({ text, place })
  }
  return rows
}

/** Shows a radiator valve's program for one day as a bar: each part is as long as its temperature is kept. */
export function SchedulePlanner({ schedule = [] }: { schedule?: readonly ScheduleNode[] }) {
  const styles = plannerStyles.use()
  const durations = getDurations(schedule)
  const [above, below] = getLabels(schedule)
  const renderLabels = (labels: readonly Label[]) => (
    <View style={styles.labels}>
      {labels.map(({ text, place }) => (
        <View key={text} style={[styles.label, { left: `${100 * place}%` }]}>
          <QXText role="small" digits numberOfLines={1}>
            {text}
          </QXText>
        </View>
      ))}
    </View>
  )
  return (
    // the day runs from left to right in every language
    <LtrView>
      {renderLabels(above)}
      <View style={styles.bar}>
        {schedule.map(({ temp }, index) => (
          <View key={index} style={[styles.segment, { flex: durations[index], backgroundColor: getTempColor(temp) }]} />
        ))}
      </View>
      {renderLabels(below)}
    </LtrView>
  )
}

const plannerStyles = createStyles((colors) => ({
  labels: { height: HorizontalSize(40) },
  label: { position: 'absolute', width: labelWidth, marginLeft: -labelWidth / 2, alignItems: 'center' },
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
