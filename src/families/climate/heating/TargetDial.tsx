import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { Minus, Plus } from '../../../ui/icons'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'
import { type Step, StepButton } from '../../../things/kits/target/StepButton'

export const heatColor = '#F0971E'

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

/** The temperature that is wanted, large in its circle, and a button on either side for cold hands. */
export function TargetDial({ value, unit, caption, room, isHeating, isOn, less, more }: Props) {
  const styles = dialStyles.use()
  return (
    // less is on the left in every language, as on the rings of other pages
    <LtrView style={styles.dial}>
      <StepButton step={less} name={I18n.t('COOLER')} icon={Minus} />
      <View
        accessible
        accessibilityLabel={`${caption} ${value} ${unit}`}
        style={[styles.circle, isOn && isHeating && styles.heating]}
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
      <StepButton step={more} name={I18n.t('WARMER')} icon={Plus} />
    </LtrView>
  )
}

const dialStyles = createStyles((colors) => ({
  dial: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(24) },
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
  amount: { flexDirection: 'row', alignItems: 'baseline', gap: HorizontalSize(6) },
  off: { color: colors.descColor },
  line: { textAlign: 'center', maxWidth: '80%' },
}))
