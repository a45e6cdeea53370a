/*
 * Shows three fixed whites as a radio group of swatches, each painted in the colour of its
 * temperature. It keeps no choice itself: a press only reports the value, and the mark moves once
 * the parent passes the new one.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { temperatureColor } from '../../../ui/colour/colour'
import { Swatch } from '../../../ui/colour/ShortcutPickers'
import { QXText } from '../../../ui/text/QXText'

/**
 * These values are what `toShade` gives for the lamp's numbers: 1 becomes 100, 2 becomes 50 and 3
 * becomes 0. Other values would not convert back to such a number.
 */
const whites = [
  { value: 100, text: 'COLD_WARM_LED_COLD_LIGHT' },
  { value: 50, text: 'COLD_WARM_LED_MIDDLE_LIGHT' },
  { value: 0, text: 'COLD_WARM_LED_WARM_LIGHT' },
] as const

/**
 * The match is exact, so a value between the three, such as 60, marks no swatch.
 */
interface Props {
  /** From warm (0) to cold. */
  value: number
  onPress(value: number): void
}
/** The choice for lamps with three whites only. */
export function ThreeWhites({ value: chosen, onPress }: Props) {
  const styles = whiteStyles.use()
  return (
    <View accessibilityRole="radiogroup" style={styles.whites}>
      {whites.map(({ value, text }) => (
        <View key={value} style={styles.white}>
          <Swatch
            size={112}
            color={temperatureColor(value)}
            name={I18n.t(text)}
            on={value === chosen}
            onPress={() => onPress(value)}
          />
          <QXText role="small">{I18n.t(text)}</QXText>
        </View>
      ))}
    </View>
  )
}

const whiteStyles = createStyles(() => ({
  whites: { flexDirection: 'row', justifyContent: 'space-evenly', paddingBottom: HorizontalSize(12) },
  white: { alignItems: 'center', gap: HorizontalSize(12) },
}))
