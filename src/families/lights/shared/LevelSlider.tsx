/*
 * Draws a labelled row for a percentage, with a slider and, when a step is given, a minus and a
 * plus button beside it. The caller owns the value: slider and buttons only hand a new number to
 * onChange, and the text, the slider and the limits of the buttons all follow from the value that
 * is passed in next.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { pale } from '../../../core/look/surfaces'
import { I18n, type TextKey, writePercent } from '../../../core/texts/I18n'
import { Minus, Plus } from '../../../ui/icons'
import { TrackSlider } from '../../../ui/sliders/TrackSlider'
import { clamp } from '../../../ui/sliders/steps'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

interface Props {
  label: TextKey
  value: number
  /**
   * The lowest value for slider and buttons alike; it is 1 unless given, so a caller that wants 0
   * has to pass it.
   */
  min?: number
  /** Adds two buttons that change the value by this much. */
  step?: number
  disabled?: boolean
  /**
   * `isLast` is false for values during a drag and true for the confirmed one. A button press is
   * complete at once, so it passes true.
   */
  onChange(value: number, isLast: boolean): void
}

/** A slider for speed, brightness or sensitivity, in percent. */
export function LevelSlider({ label, value, min = 1, step, disabled, onChange }: Props) {
  const styles = levelStyles.use()
  const name = I18n.t(label)
  const renderButton = (Icon: typeof Plus, word: TextKey, change: number) => {
    // The last step may be shorter: 95 with a step of 10 gives 100. From 100 the result is 100
    // again, which equals `value`, so the button is disabled and pale.
    const next = clamp(value + change, min, 100)
    return (
      <QXTouchableOpacity
        accessibilityLabel={`${name}, ${I18n.t(word)}`}
        disabled={disabled || next === value}
        timeOutInterval={-1}
        style={[styles.button, next === value && styles.ended]}
        onPress={() => onChange(next, true)}
      >
        <Icon size={HorizontalSize(40)} color={styles.sign.color} />
      </QXTouchableOpacity>
    )
  }
  return (
    <View>
      <View style={styles.line}>
        <QXText role="row">{name}</QXText>
        <QXText role="value" digits>
          {writePercent(value)}
        </QXText>
      </View>
      <View style={styles.line}>
        {step && renderButton(Minus, 'STEP_LESS', -step)}
        <View style={styles.slider}>
          <TrackSlider
            accessibilityLabel={name}
            describe={writePercent}
            min={min}
            value={value}
            disabled={disabled}
            trackSize={8}
            isRTL={I18n.isRTL()}
            onChange={(next) => onChange(next, false)}
            onConfirm={(next) => onChange(next, true)}
          />
        </View>
        {step && renderButton(Plus, 'STEP_MORE', step)}
      </View>
    </View>
  )
}

const levelStyles = createStyles((colors) => ({
  line: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    marginBottom: HorizontalSize(4),
  },
  slider: { flex: 1 },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  ended: pale,
  sign: { color: colors.textColor },
}))
