/*
 * Draws a name and a value above a slider. The outer value and `onChange` go into `useHeld`, and
 * its result feeds both the text and the slider, so the two show the same number. `write` also
 * gives the slider the text for a screen reader.
 */
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { QXText } from '../text/QXText'
import { TrackSlider } from './TrackSlider'
import { useHeld } from './useHeld'

interface Props {
  name: string
  value: number
  min: number
  /**
   * Must be a whole number: no step is set here, so `TrackSlider` uses 1 and throws if that
   * doesn't divide `max`.
   */
  max: number
  /** Writes the value as text. */
  write(value: number): string
  /** Called when the finger leaves the slider: see `useHeld`. */
  onChange(value: number): unknown
}

/** One line of a `Group` that is set by a slider. */
export function SliderRow({ name, value, min, max, write, onChange }: Props) {
  const styles = rowStyles.use()
  // The text below must read `held.value`; with `value` it could differ from the slider during a
  // drag.
  const held = useHeld(value, onChange)
  return (
    <View style={styles.row}>
      <View style={styles.line}>
        <QXText role="row" style={styles.name}>
          {name}
        </QXText>
        <QXText role="value" digits>
          {write(held.value)}
        </QXText>
      </View>
      <TrackSlider {...{ min, max }} {...held} isRTL={I18n.isRTL()} accessibilityLabel={name} describe={write} />
    </View>
  )
}

const rowStyles = createStyles((colors) => ({
  row: {
    paddingTop: VerticalSize(22),
    paddingHorizontal: HorizontalSize(30),
    backgroundColor: colors.itemBackgroundColor,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(20) },
  name: { flex: 1 },
}))
