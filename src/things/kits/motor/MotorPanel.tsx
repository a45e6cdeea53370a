import { observer } from 'mobx-react-lite'
import { useReducer } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { QXNewSlider } from '../../../ui/sliders/QXNewSlider'
import { QXText } from '../../../ui/text/QXText'
import { DeviceDrawing } from '../../detail/DeviceDrawing'
import { CurtainPicture } from '../../templates/pictures'
import { MotorButtons, type MotorProps, moveMotor } from './MotorButtons'

/** The page of a device that drives a motor: how far it is open, and what moves it. */
export const MotorPanel = observer(function MotorPanel({ thing, drive }: MotorProps) {
  const styles = panelStyles.use()
  const place = drive.place.read(thing)
  // what the device has refused changes nothing here, but the slider must go back
  const [, drawAgain] = useReducer((count: number) => count + 1, 0)
  const move = async (value: number) => {
    if (!(await moveMotor(thing, drive.place, value))) drawAgain()
  }
  return (
    <View style={styles.panel}>
      <View style={styles.drawing}>
        <DeviceDrawing thing={thing} isOn={place > 0} picture={CurtainPicture} size={260} iconSize={260} />
      </View>
      <QXText role="display" digits style={styles.place}>
        {I18n.t('MOTOR_PLACE', { percent: place })}
      </QXText>
      <QXNewSlider
        accessibilityLabel={thing.name}
        defaultValue={place}
        withoutValue
        trackSize={8}
        onSliderConfirm={(value) => void move(value)}
      />
      <MotorButtons thing={thing} drive={drive} isLarge />
    </View>
  )
})

const panelStyles = createStyles(() => ({
  panel: { flex: 1, justifyContent: 'center', gap: HorizontalSize(60), paddingHorizontal: HorizontalSize(50) },
  drawing: { alignItems: 'center' },
  place: { textAlign: 'center' },
}))
