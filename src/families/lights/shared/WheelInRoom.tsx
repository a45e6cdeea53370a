import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { HorizontalSize, Size } from '../../../core/look/measures'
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
  /** False while the lamp shines in something else; the wheel can be turned all the same. */
  showIndicator?: boolean
  /** Of the lamp in the middle, which is the switch. */
  label: string
  onPress(): void
  onChange(color: Rgb, isLast: boolean): void
}

const size = 500

/** The lamp in the middle of all the colours that it can have. */
export const WheelInRoom = observer(function WheelInRoom(props: Props) {
  const { getColor, showIndicator, label, onPress, onChange, ...lamp } = props
  const { r, g, b } = getColor()
  const color = rgbToHex(r, g, b)
  return (
    <View style={{ width: HorizontalSize(size) }}>
      <TamborelRGBHoloColorPicker
        currentState="on"
        hideCenterPick
        showIndicator={showIndicator}
        defaultColor={color}
        color={color}
        style={{ width: HorizontalSize(size) }}
        onColorChanged={(next) => onChange(hexToRgb(next), false)}
        onEndColorChange={(next) => onChange(hexToRgb(next), true)}
        innerComponent={
          <QXTouchableOpacity accessibilityRole="switch" accessibilityLabel={label} aria-checked onPress={onPress}>
            <LampInRoom {...lamp} size={Size(210)} reach={Size(470)} />
          </QXTouchableOpacity>
        }
      />
    </View>
  )
})
