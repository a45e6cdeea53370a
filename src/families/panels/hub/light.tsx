/*
 * Shows the colour and brightness of a hub's light and sends what the user chooses. The wheel
 * reads the reported colour from the device and hands back a text when it is let go; the sheet
 * converts that and passes it to a drag sender. Brightness has a sender of its own, fed by the
 * slider.
 */
import { observer } from 'mobx-react-lite'
import { type ComponentProps, useLayoutEffect, useRef } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import { readNumber } from '../../../core/util/outside'
import { useDragSender } from '../../../things/kits/pacer/DragSender'
import { onlyLast } from '../../../things/kits/pacer/Pacer'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { hexToRgb, type Rgb, rgbToHex } from '../../../ui/colour/colour'
import { QXColorWheel, type QXColorWheelHandle } from '../../../ui/colour/wheels'
import { LightSlider } from '../../../ui/sliders/LightSlider'
import { ZIGBEE_MAIN_DEVICE_PROTOCOL } from './protocol'

interface WheelProps extends ComponentProps<typeof QXColorWheel> {
  thing: Thing
  /** The names of the device's params for red, green and blue. */
  protocolKeyR: string
  protocolKeyG: string
  protocolKeyB: string
  /** Called when the user lets go of the wheel. */
  onChangeColor?(color: string): void
  containStyle?: StyleProp<ViewStyle>
}

/** A wheel that shows and chooses the colour of a hub's light. Its parent sends the colour. */
export const ZigbeeMainDeviceColorWheel = observer(function ZigbeeMainDeviceColorWheel(props: WheelProps) {
  // What remains in `wheel` is spread after the defaults, so a caller can replace the size or the
  // initial colour, but not `onColorEndChange`, which is set last.
  const { thing, protocolKeyR, protocolKeyG, protocolKeyB, onChangeColor, containStyle, ...wheel } = props
  const handle = useRef<QXColorWheelHandle>(null)
  const [r, g, b] = [protocolKeyR, protocolKeyG, protocolKeyB].map((key) => readNumber(thing.protocol.getReported(key)))
  // Compared with undefined because 0 is a valid part: 255, 0, 0 is a known red. If one part is
  // missing, the wheel gets no colour and `hidePan` is set.
  const isKnown = r !== undefined && g !== undefined && b !== undefined
  const color = isKnown ? rgbToHex(r, g, b) : undefined
  // Moves the wheel when the reported colour changes. The colour is a text, so an equal reading
  // doesn't run the effect again.
  useLayoutEffect(() => void (color && handle.current?.animatedUpdate(color)), [color])
  return (
    <View style={containStyle}>
      <QXColorWheel
        ref={handle}
        initialColor={color}
        hidePan={!isKnown}
        thumbSize={HorizontalSize(50)}
        style={{ width: HorizontalSize(376) }}
        {...wheel}
        onColorEndChange={onChangeColor}
      />
    </View>
  )
})

const white: Rgb = { r: 255, g: 255, b: 255 }

/** Colour and brightness of the hub's light, in a sheet over the page. */
export const LightSheet = observer(function LightSheet({ thing }: { thing: Thing }) {
  const device = toCurrent(thing)
  const protocol = stateOf(device, ZIGBEE_MAIN_DEVICE_PROTOCOL)
  const color = useDragSender<Rgb>({
    thing: device,
    pace: onlyLast,
    // `{ r: 255, g: 128, b: 0 }` becomes `{ colorR: 255, colorG: 128, colorB: 0 }`. The protocol
    // may still be undefined here, as the check for it comes later.
    toParams: (rgb) => protocol?.toColorParams(rgb) ?? {},
  })
  const brightness = useDragSender<number>({ thing: device, pace: onlyLast, toParams: (bright) => ({ bright }) })
  // This has to stay below the hooks, which React needs to run in the same order at each render.
  if (!protocol) return null
  // Tints the slider: a held colour goes before the reported one, and white serves while there is
  // neither.
  const { r, g, b } = color.held ?? protocol.color ?? white
  return (
    <>
      <ZigbeeMainDeviceColorWheel
        thing={device}
        protocolKeyR="colorR"
        protocolKeyG="colorG"
        protocolKeyB="colorB"
        containStyle={{ alignItems: 'center' }}
        onChangeColor={(text) => color.end(hexToRgb(text))}
      />
      <LightSlider
        value={brightness.held ?? protocol.bright ?? 0}
        color={rgbToHex(r, g, b)}
        onChange={brightness.move}
        onEnd={brightness.end}
      />
    </>
  )
})
