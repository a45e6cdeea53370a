import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { pale } from '../../../core/look/surfaces'
import { I18n, writePercent } from '../../../core/texts/I18n'
import { ValueSlider } from '../../../ui/sliders/ValueSlider'
import { QXText } from '../../../ui/text/QXText'

interface Props {
  /** Names the device and its position, for screen readers. */
  label: string
  /** Undefined while it isn't known. */
  value: number | undefined
  /** 0 is open, 100 closed. The slider still has "closed" at the left. */
  isForward?: boolean
  /** False locks the slider. */
  touchEnable?: boolean
  onSliderChange?(value: number): void
  onSliderConfirm?(value: number): void
  onSliderCancel?(): void
}

/** Shows and sets how far a curtain, a valve or the like is open. */
export function MotorPositionSlider(props: Props) {
  const { label, value, isForward, touchEnable = true, onSliderChange, onSliderConfirm } = props
  const styles = sliderStyles.use()
  /** Converts between the slider's percent, which has "closed" at the left, and the motor's. */
  const toOtherScale = (percent: number) => (isForward ? 100 - percent : percent)
  return (
    <View style={[styles.slider, !touchEnable && styles.locked]} aria-hidden={!touchEnable}>
      <ValueSlider
        accessibilityLabel={label}
        defaultValue={toOtherScale(value ?? toOtherScale(0))}
        thumbStyle={value === undefined ? styles.noThumb : undefined}
        disabled={!touchEnable}
        withoutValue
        getPrecentStr={writePercent}
        trackSize={8}
        onSliderChange={onSliderChange && ((percent) => onSliderChange(toOtherScale(percent)))}
        onSliderCancel={props.onSliderCancel}
        onSliderConfirm={(percent) => onSliderConfirm?.(toOtherScale(percent))}
      />
      <View style={styles.ends}>
        <QXText role="note">{I18n.t('MOTOR_CLOSED')}</QXText>
        <QXText role="note">{I18n.t('MOTOR_OPEN')}</QXText>
      </View>
    </View>
  )
}

const sliderStyles = createStyles(() => ({
  slider: { gap: HorizontalSize(12) },
  locked: pale,
  noThumb: { opacity: 0 },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
}))
