import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { WhileOn } from '../../../things/detail/WhileOn'
import type { Picture } from '../../../things/templates/template'
import { hexToRgb, type Rgb, rgbToHex } from '../../../ui/colour/colour'
import { TamborelRGBHoloColorPicker } from '../../../ui/colour/TamborelRGBHoloColorPicker'
import type { Light } from '../../../ui/sliders/Lamp'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { LampInRoom } from './LampInRoom'

interface Props {
  picture: Picture
  getLight(): Light | undefined
  getColor(): Rgb
  isOn: boolean
  /** Whether the wheel has its colours; it is grey while the lamp is off, except under a finger. */
  isUsable: boolean
  /** False while the lamp doesn't show a colour; the wheel can still be turned. */
  showIndicator?: boolean
  /** Props of the lamp in the middle, which is the switch. */
  label: string
  onPress(): void
  onChange(color: Rgb, isLast: boolean): void
}

const size = 500

/** A colour wheel with the lamp in its middle. */
export const WheelInRoom = observer(function WheelInRoom(props: Props) {
  const { getColor, isOn, isUsable, showIndicator, label, onPress, onChange, ...lamp } = props
  const { r, g, b } = getColor()
  const color = rgbToHex(r, g, b)
  const square = { width: HorizontalSize(size), height: HorizontalSize(size) }
  return (
    <View style={square}>
      <WhileOn isOn={isUsable}>
        <TamborelRGBHoloColorPicker
          currentState="on"
          hideCenterPick
          showIndicator={showIndicator}
          defaultColor={color}
          color={color}
          style={square}
          onColorChanged={(next) => onChange(hexToRgb(next), false)}
          onEndColorChange={(next) => onChange(hexToRgb(next), true)}
        />
      </WhileOn>
      <View style={styles.middle}>
        <QXTouchableOpacity
          accessibilityRole="switch"
          timeOutInterval={-1}
          accessibilityLabel={label}
          aria-checked={isOn}
          onPress={onPress}
        >
          <LampInRoom {...lamp} size={Size(210)} reach={Size(470)} />
        </QXTouchableOpacity>
      </View>
    </View>
  )
})

const styles = StyleSheet.create({
  middle: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
})
