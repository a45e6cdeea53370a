/*
 * Draws a row of signs, each a short coloured bar with its text beside it, that wraps where the
 * width runs out.
 */
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import { QXText } from '../../../../ui/text/QXText'

/**
 * `text` is also the React key, so two signs of one legend may not share it. A missing or empty
 * `unit` adds nothing, not even the space: "Inside" with "℃" gives "Inside ℃", without it
 * "Inside".
 */
interface Sign {
  text: string
  color: string
  unit?: string
}

/** What the lines of a chart stand for. */
export function ChartLegendComponent({ SignArr }: { SignArr: readonly Sign[] }) {
  const styles = legendStyles.use()
  return (
    <View style={styles.legend}>
      {SignArr.map(({ text, color, unit }) => (
        <View key={text} style={styles.sign}>
          <View style={[styles.mark, { backgroundColor: color }]} />
          <QXText role="small">{unit ? `${text} ${unit}` : text}</QXText>
        </View>
      ))}
    </View>
  )
}

const legendStyles = createStyles(() => ({
  legend: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(36) },
  sign: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(14) },
  mark: { width: HorizontalSize(34), height: HorizontalSize(6), borderRadius: radius.round },
}))
