import { type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react'
import { StyleSheet, type ViewStyle } from 'react-native'
import { HorizontalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { fromHsv, type Hsv, isPaleShade, temperatureColor, toHsv } from './colour'
import { nameColour } from './nameColour'
import { ChannelDisk, HueWheel } from './drawings'
import { Pad, type PadHandle } from './Pad'
import { hueDisk, line } from './shapes'

interface WheelProps<V> {
  thumbSize?: number
  /** Hides the thumb until the wheel is touched, as the lamp shows no colour of this wheel. */
  hidePan?: boolean
  onTouchStart?(): void
  onColorChange?(value: V): void
  onColorEndChange?(value: V): void
  style?: ViewStyle
}

/** The width that a style gives, else this many design pixels. Wheels are as wide as they are high. */
const sizeOf = (style: ViewStyle | undefined, defaultSize: number): number => {
  const { width } = StyleSheet.flatten(style) ?? {}
  return typeof width === 'number' ? width : HorizontalSize(defaultSize)
}

interface DiskProps extends WheelProps<Hsv> {
  ref?: Ref<PadHandle<Hsv>>
  initialColor: string
  defaultWidth: number
}

function HueDisk({ ref, initialColor, defaultWidth, thumbSize = HorizontalSize(50), style, ...props }: DiskProps) {
  const size = sizeOf(style, defaultWidth)
  return (
    <Pad
      ref={ref}
      shape={hueDisk(thumbSize / 2)}
      initial={toHsv(initialColor)}
      cursorSize={thumbSize}
      cursorColor={fromHsv}
      hidesCursor={() => !!props.hidePan}
      describe={(value) => ({ text: nameColour(fromHsv(value)) })}
      onTouchStart={props.onTouchStart}
      onChange={props.onColorChange}
      onEnd={props.onColorEndChange}
      accessibilityLabel={I18n.t('COLOUR_WHEEL')}
      style={{ ...style, width: size, height: size, borderRadius: size / 2 }}
    >
      <HueWheel size={size} paleInside={thumbSize / 2} />
    </Pad>
  )
}

export interface QXColorWheelHandle {
  /** Moves the thumb to a colour, for example back when the lamp has refused a change. */
  animatedUpdate(color: string): void
}

export interface QXColorWheelProps extends WheelProps<string> {
  ref?: Ref<QXColorWheelHandle>
  initialColor?: string
  /** Not used: touches are measured on the wheel itself. */
  scrollOffsetY?: number
}

/** A wheel of all colours that reports a colour text. */
export function QXColorWheel({ ref, initialColor = '#ffffff', ...props }: QXColorWheelProps) {
  const pad = useRef<PadHandle<Hsv>>(null)
  useImperativeHandle(ref, () => ({ animatedUpdate: (color) => pad.current?.set(toHsv(color), true) }))
  return (
    <HueDisk
      {...props}
      ref={pad}
      initialColor={initialColor}
      defaultWidth={376}
      onColorChange={(value) => props.onColorChange?.(fromHsv(value))}
      onColorEndChange={(value) => props.onColorEndChange?.(fromHsv(value))}
    />
  )
}

export interface ColorDiskPanCompHandle {
  /** Moves the thumb to the current `initialColor`. */
  setLocation(): void
}

export interface ColorDiskPanCompProps extends WheelProps<Hsv> {
  ref?: Ref<ColorDiskPanCompHandle>
  initialColor?: string
}

/** A wheel of all colours that reports hue, saturation and value. */
export function ColorDiskPanComp({ ref, initialColor = '#ffffff', ...props }: ColorDiskPanCompProps) {
  const pad = useRef<PadHandle<Hsv>>(null)
  const color = useRef(initialColor)
  useLayoutEffect(() => void (color.current = initialColor))
  useImperativeHandle(ref, () => ({ setLocation: () => pad.current?.set(toHsv(color.current), true) }), [])
  return <HueDisk {...props} ref={pad} initialColor={initialColor} defaultWidth={530} />
}

export interface QXColorWheelSingleChannelHandle {
  setPercent(percent: number): void
}

export interface QXColorWheelSingleChannelProps extends WheelProps<number> {
  ref?: Ref<QXColorWheelSingleChannelHandle>
  /** -1: no place yet. */
  initialPercent?: number
  /** The colour of the thumb at a percent, and of the wheel when it has no picture. */
  parsentColor?(percent: number): string
  sourceImage?: ReactNode
}

/** A wheel of one channel, such as white from warm to cold: 0 at its left end, 100 at its right. */
export function QXColorWheelSingleChannel(props: QXColorWheelSingleChannelProps) {
  const { initialPercent = -1, parsentColor = temperatureColor, thumbSize = HorizontalSize(50), style } = props
  const size = sizeOf(style, 485)
  const pad = useRef<PadHandle<number>>(null)
  useImperativeHandle(props.ref, () => ({ setPercent: (percent) => pad.current?.set(percent) }))
  return (
    <Pad
      ref={pad}
      shape={line(thumbSize / 2)}
      initial={initialPercent}
      cursorSize={thumbSize}
      cursorColor={parsentColor}
      hidesCursor={(percent) => !!props.hidePan || percent < 0}
      describe={(value) => ({ now: Math.round(value) })}
      onTouchStart={props.onTouchStart}
      onChange={props.onColorChange}
      onEnd={props.onColorEndChange}
      accessibilityLabel={I18n.t('COLOUR_TEMPERATURE_WHEEL')}
      style={{ ...style, width: size, height: size, borderRadius: size / 2 }}
    >
      {props.sourceImage ?? <ChannelDisk size={size} inset={thumbSize / 2} colorOf={parsentColor} />}
    </Pad>
  )
}

// each wheel also has the check for pale colours
QXColorWheel.LampColorWheelShieldBlack = isPaleShade
ColorDiskPanComp.LampColorWheelShieldBlack = isPaleShade
QXColorWheelSingleChannel.LampColorWheelShieldBlack = isPaleShade
