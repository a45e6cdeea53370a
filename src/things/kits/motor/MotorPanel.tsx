import { observer } from 'mobx-react-lite'
import { useReducer } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { ValueSlider } from '../../../ui/sliders/ValueSlider'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { DeviceDrawing } from '../../detail/DeviceDrawing'
import { CurtainPicture } from '../../templates/pictures'
import { MotorButtons, type MotorProps, moveMotor } from './MotorButtons'

interface Props extends MotorProps {
  /** While it can't be told how far to go; says why. */
  onLocked?(): void
}

/** The page of a device that drives a motor: how far it is open, and what moves it. */
export const MotorPanel = observer(function MotorPanel({ thing, drive, onLocked }: Props) {
  const styles = panelStyles.use()
  const place = drive.place.read(thing)
  const isKnown = place !== undefined
  const word = isKnown ? I18n.t('MOTOR_PLACE', { percent: place }) : I18n.t('MOTOR_PLACE_UNKNOWN')
  // what the device has refused changes nothing here, but the slider must go back
  const [, drawAgain] = useReducer((count: number) => count + 1, 0)
  const move = async (value: number) => {
    if (!(await moveMotor(thing, drive.place, value))) drawAgain()
  }
  return (
    <View style={styles.panel}>
      <View style={styles.drawing}>
        <DeviceDrawing thing={thing} isOn={Boolean(place)} picture={CurtainPicture} size={260} iconSize={260} />
      </View>
      <QXText role="display" digits style={styles.place}>
        {word}
      </QXText>
      <View style={styles.slider}>
        <View style={onLocked && styles.locked} aria-hidden={Boolean(onLocked)}>
          <ValueSlider
            accessibilityLabel={isKnown ? thing.name : `${thing.name}, ${word}`}
            defaultValue={place ?? 0}
            thumbStyle={isKnown ? undefined : styles.noThumb}
            withoutValue
            trackSize={8}
            onSliderConfirm={(value) => void move(value)}
          />
        </View>
        <View style={styles.ends}>
          <QXText role="note">{I18n.t('MOTOR_CLOSED')}</QXText>
          <QXText role="note">{I18n.t('MOTOR_OPEN')}</QXText>
        </View>
        {onLocked && (
          <QXTouchableOpacity
            accessibilityLabel={I18n.t('MOTOR_NEED_CALIBRATION')}
            style={styles.cover}
            onPress={onLocked}
          />
        )}
      </View>
      <MotorButtons thing={thing} drive={drive} isLarge />
    </View>
  )
})

const panelStyles = createStyles(() => ({
  panel: { flex: 1, justifyContent: 'center', gap: HorizontalSize(60), paddingHorizontal: HorizontalSize(50) },
  drawing: { alignItems: 'center' },
  place: { textAlign: 'center' },
  slider: { gap: HorizontalSize(12) },
  locked: { opacity: 0.45 },
  noThumb: { opacity: 0 },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
  cover: { position: 'absolute', top: -12, bottom: -12, start: 0, end: 0 },
}))
