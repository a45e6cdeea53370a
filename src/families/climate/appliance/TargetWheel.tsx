import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { Minus, Plus } from '../../../ui/icons'
import { Dial } from '../../../ui/sliders/Dial'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { Degrees } from './Degrees'

interface Props {
  /** "23.5" */
  value: string
  caption: string
  isOn: boolean
  /** Places on the ring; they needn't be degrees. */
  ring: { min: number; max: number; step: number; value: number }
  onDrag(place: number): void
  onRelease(place: number): void
  onLess(): void
  onMore(): void
}

function Step({ name, icon: Icon, isOn, onPress }: StepProps) {
  const styles = wheelStyles.use()
  return (
    <QXTouchableOpacity
      accessibilityLabel={name}
      timeOutInterval={-1}
      hitSlop={8}
      disabled={!isOn}
      disabledStyle={styles.noVeil}
      onPress={onPress}
      style={[styles.button, !isOn && styles.resting]}
    >
      <Icon size={HorizontalSize(44)} color={styles.icon.color as string} />
    </QXTouchableOpacity>
  )
}
interface StepProps {
  name: string
  icon: typeof Plus
  isOn: boolean
  onPress(): void
}

/** The temperature that is wanted, in a ring that can be turned; a button on either side for the last half degree. */
export function TargetWheel({ value, caption, isOn, ring, onDrag, onRelease, onLess, onMore }: Props) {
  const styles = wheelStyles.use()
  return (
    <View style={styles.wheel}>
      <Step name={I18n.t('STEP_LESS')} icon={Minus} isOn={isOn} onPress={onLess} />
      <View style={!isOn && styles.quiet}>
        <Dial
          {...ring}
          radius={Size(198)}
          strokeWidth={Size(20)}
          buttonRadius={Size(30)}
          buttonFillColor={isOn ? 'white' : 'transparent'}
          disabled={!isOn}
          accessibilityLabel={caption}
          onChange={onDrag}
          onComplete={onRelease}
        >
          <View accessible accessibilityLabel={`${caption} ${value} ℃`} style={styles.centre}>
            <QXText role="small">{caption}</QXText>
            <Degrees value={value} isQuiet={!isOn} />
          </View>
        </Dial>
      </View>
      <Step name={I18n.t('STEP_MORE')} icon={Plus} isOn={isOn} onPress={onMore} />
    </View>
  )
}

const wheelStyles = createStyles((colors) => ({
  /** The ring fills from left to right in every language, and so do the buttons. */
  wheel: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(14), direction: 'ltr' },
  centre: { alignItems: 'center', gap: HorizontalSize(6), pointerEvents: 'none' },
  button: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  quiet: { opacity: 0.6 },
  resting: { opacity: 0.4 },
  noVeil: { display: 'none' },
  icon: { color: colors.highLightTextColor },
}))
