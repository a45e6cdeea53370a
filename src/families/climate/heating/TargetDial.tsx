import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { Minus, Plus } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

export const heatColor = '#F0971E'

interface Step {
  onPress(): void
  onHold?(): void
  onRelease?(): void
  /** It can't go further, or not now. */
  disabled?: boolean
  onDisabled?(): void
}
interface Props {
  /** "21.5" */
  value: string
  unit: string
  caption: string
  /** What the room has now, above it. */
  room?: string
  isHeating?: boolean
  isOn: boolean
  less: Step
  more: Step
}

function StepButton({ step, name, icon: Icon }: { step: Step; name: string; icon: typeof Plus }) {
  const styles = dialStyles.use()
  const { onPress, onHold, onRelease, disabled, onDisabled } = step
  return (
    <QXTouchableOpacity
      accessibilityLabel={name}
      timeOutInterval={-1}
      hitSlop={10}
      disabled={disabled}
      disabledStyle={styles.resting}
      disabledCallBack={onDisabled}
      delayLongPress={400}
      onLongPress={onHold}
      onPressOut={onRelease}
      onPress={onPress}
      style={[styles.button, disabled && styles.resting]}
    >
      <Icon size={HorizontalSize(48)} color={styles.icon.color as string} />
    </QXTouchableOpacity>
  )
}

/** The temperature that is wanted, large in its circle, and a button on either side for cold hands. */
export function TargetDial({ value, unit, caption, room, isHeating, isOn, less, more }: Props) {
  const styles = dialStyles.use()
  return (
    <View style={styles.dial}>
      <StepButton step={less} name={I18n.t('STEP_LESS')} icon={Minus} />
      <View
        accessible
        accessibilityLabel={`${caption} ${value} ${unit}`}
        style={[styles.circle, isOn && isHeating && styles.heating, { direction: I18n.isRTL() ? 'rtl' : 'ltr' }]}
      >
        {!!room && (
          <QXText role="note" digits style={styles.line}>
            {room}
          </QXText>
        )}
        <View style={styles.amount}>
          <QXText role="display" digits style={!isOn && styles.off}>
            {value}
          </QXText>
          <QXText role="value">{unit}</QXText>
        </View>
        <QXText role="small" style={styles.line}>
          {caption}
        </QXText>
      </View>
      <StepButton step={more} name={I18n.t('STEP_MORE')} icon={Plus} />
    </View>
  )
}

const dialStyles = createStyles((colors) => ({
  /** Less is on the left in every language, as on the rings of other pages. */
  dial: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(24), direction: 'ltr' },
  circle: {
    width: Size(400),
    height: Size(400),
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(8),
    borderWidth: Size(12),
    borderColor: colors.separatorColor,
    borderRadius: radius.round,
    backgroundColor: colors.appForegroundColor,
  },
  heating: { borderColor: heatColor },
  amount: { flexDirection: 'row', alignItems: 'baseline', gap: HorizontalSize(6), direction: 'ltr' },
  off: { color: colors.descColor },
  line: { textAlign: 'center', maxWidth: '80%' },
  button: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  resting: { opacity: 0.4 },
  icon: { color: colors.highLightTextColor },
}))
