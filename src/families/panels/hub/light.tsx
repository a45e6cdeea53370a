import { observer } from 'mobx-react-lite'
import { type ComponentProps, useLayoutEffect, useRef } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import { useFinger } from '../../../things/kits/pacer/Finger'
import { onlyLast } from '../../../things/kits/pacer/Pacer'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { hexToRgb, type Rgb, rgbToHex } from '../../../ui/colour/colour'
import { QXColorWheel, type QXColorWheelHandle } from '../../../ui/colour/wheels'
import { LightSlider } from '../../../ui/sliders/LightSlider'
import { ZIGBEE_MAIN_DEVICE_PROTOCOL } from './protocol'

interface WheelProps extends ComponentProps<typeof QXColorWheel> {
  thing: Thing
  /** What the device calls the parts of its colour. */
  protocolKeyR: string
  protocolKeyG: string
  protocolKeyB: string
  /** The finger has gone. */
  onChangeColor?(color: string): void
  containStyle?: StyleProp<ViewStyle>
}

/** The colour of a hub's light; whoever shows it sends what was chosen. */
export const ZigbeeMainDeviceColorWheel = observer(function ZigbeeMainDeviceColorWheel(props: WheelProps) {
  const { thing, protocolKeyR, protocolKeyG, protocolKeyB, onChangeColor, containStyle, ...wheel } = props
  const handle = useRef<QXColorWheelHandle>(null)
  const [r, g, b] = [protocolKeyR, protocolKeyG, protocolKeyB].map((key) => Number(thing.protocol.getReported(key)))
  const color = rgbToHex(r!, g!, b!)
  useLayoutEffect(() => handle.current?.animatedUpdate(color), [color])
  return (
    <View style={containStyle}>
      <QXColorWheel
        ref={handle}
        initialColor={color}
        thumbSize={HorizontalSize(50)}
        style={{ width: HorizontalSize(376) }}
        {...wheel}
        onColorEndChange={onChangeColor}
      />
    </View>
  )
})

/** Colour and brightness, in a sheet over the hub's page. */
export const LightSheet = observer(function LightSheet({ thing }: { thing: Thing }) {
  const device = findCurrent(thing) ?? thing
  const protocol = stateOf(device, ZIGBEE_MAIN_DEVICE_PROTOCOL)
  const color = useFinger<Rgb>({ thing: device, pace: onlyLast, toParams: (rgb) => protocol?.toColorParams(rgb) ?? {} })
  const brightness = useFinger<number>({ thing: device, pace: onlyLast, toParams: (bright) => ({ bright }) })
  if (!protocol) return null
  const { r, g, b } = color.held ?? protocol.light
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
        value={brightness.held ?? protocol.bright}
        color={rgbToHex(r, g, b)}
        onChange={brightness.move}
        onEnd={brightness.end}
      />
    </>
  )
})
