import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { Minus, Plus } from '../../../ui/icons'
import { Dial } from '../../../ui/sliders/Dial'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'
import { Degrees } from './Degrees'
import { StepButton } from './StepButton'

interface Props {
  /** "23.5" */
  value: string
  caption: string
  isOn: boolean
  /** Places on the ring; they needn't be degrees. */
  ring: { min: number; max: number; step: number; value: number }
  /** The degrees at a place of the ring, where they aren't the same. */
  toDegrees?(place: number): number
  onDrag(place: number): void
  onRelease(place: number): void
  onLess(): void
  onMore(): void
}

/** The temperature that is wanted, in a ring that can be turned; a button on either side for the last half degree. */
export function TargetWheel({ value, caption, isOn, ring, toDegrees, onDrag, onRelease, onLess, onMore }: Props) {
  const styles = wheelStyles.use()
  return (
    <LtrView style={styles.wheel}>
      <StepButton name={I18n.t('COOLER')} icon={Minus} step={{ onPress: onLess, disabled: !isOn }} />
      <View style={!isOn && styles.quiet}>
        <Dial
          {...ring}
          radius={Size(198)}
          strokeWidth={Size(20)}
          buttonRadius={Size(30)}
          buttonFillColor={isOn ? 'white' : 'transparent'}
          disabled={!isOn}
          accessibilityLabel={caption}
          describe={(place) => `${toDegrees?.(place) ?? place} ℃`}
          onChange={onDrag}
          onComplete={onRelease}
        >
          <View accessible accessibilityLabel={`${caption} ${value} ℃`} style={styles.centre}>
            <QXText role="small">{caption}</QXText>
            <Degrees value={value} isQuiet={!isOn} />
          </View>
        </Dial>
      </View>
      <StepButton name={I18n.t('WARMER')} icon={Plus} step={{ onPress: onMore, disabled: !isOn }} />
    </LtrView>
  )
}

const wheelStyles = createStyles(() => ({
  /** The ring fills from left to right in every language, and so do the buttons. */
  wheel: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(14) },
  centre: { alignItems: 'center', gap: HorizontalSize(6), pointerEvents: 'none' },
  quiet: { opacity: 0.6 },
}))
