/*
 * Draws a labelled slider for a percentage; the number beside the label comes from the `value`
 * prop, so it changes only when the parent passes a new value.
 */
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { ClickSlider } from '../../../../ui/sliders/ClickSlider'
import { QXText } from '../../../../ui/text/QXText'

interface Props {
  label: TextKey
  value: number
  /**
   * Lowest value that the slider offers; 1 if left out.
   */
  min?: number
  /**
   * `isLast` is false for the slider's running changes and true once a value is confirmed, so the
   * caller can treat the two differently.
   */
  onChange(value: number, isLast: boolean): void
}

/** Speed, brightness or sensitivity, in percent. */
export function LevelSlider({ label, value, min = 1, onChange }: Props) {
  const styles = levelStyles.use()
  // Serves as the visible label and as the slider's name for screen readers.
  const name = I18n.t(label)
  return (
    <View>
      <View style={styles.line}>
        <QXText role="row">{name}</QXText>
        <QXText role="value" digits>{`${value}%`}</QXText>
      </View>
      <ClickSlider
        accessibilityLabel={name}
        min={min}
        value={value}
        trackSize={8}
        isRTL={I18n.isRTL()}
        onChange={(next) => onChange(next, false)}
        onConfirm={(next) => onChange(next, true)}
      />
    </View>
  )
}

const levelStyles = createStyles(() => ({
  line: { flexDirection: 'row', justifyContent: 'space-between', marginBottom: HorizontalSize(4) },
}))
