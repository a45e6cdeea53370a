import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react'
import { useWindowDimensions } from 'react-native'
import { HorizontalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { Lightbulb } from '../icons'
import { fromHsv, hexToRgb, type Hsv, type Rgb, rgb2Hsv, rgbToHex } from './colour'
import { nameColour } from './nameColour'
import { HuePlane } from './drawings'
import { Pad, type PadHandle } from './Pad'
import { huePlane } from './shapes'

/** The height and width of a colour field; `middle1` is a little smaller than `middle`. */
export type PickerSize = 'large' | 'middle' | 'middle1'

export interface QXColorPalletNewHandle {
  /** Moves the cursor to a colour. */
  setRGB(color: Rgb): void
}

export interface QXColorPalletNewProps {
  ref?: Ref<QXColorPalletNewHandle>
  defaultColor?: Rgb
  /** Shortest time between two reports of a drag, in ms. Its end is always reported. */
  timeInterval?: number
  pickerSize?: PickerSize
  /** What the cursor looks like. */
  palletType?: 'circle' | 'light'
  /** A drawing in place of the built-in one. */
  selfColorPickerSVG?: ReactNode
  disabled?: boolean
  onChangeColor?(r: number, g: number, b: number, final: boolean): void
}

const sizes: Record<PickerSize, readonly [width: number, height: number]> = {
  large: [686, 300],
  middle: [684, 192],
  middle1: [646, 180],
}

/** A field of all hues with a cursor. */
export function QXColorPalletNew(props: QXColorPalletNewProps) {
  const { defaultColor = { r: 255, g: 255, b: 255 }, pickerSize = 'large', palletType = 'circle' } = props
  const pad = useRef<PadHandle<Hsv>>(null)
  useImperativeHandle(props.ref, () => ({
    setRGB({ r, g, b }) {
      const same = pad.current && fromHsv(pad.current.value) === rgbToHex(r, g, b)
      if (!same) pad.current?.set(rgb2Hsv({ r, g, b })) // red lies at both ends, white everywhere at the bottom
    },
  }))
  const report = (value: Hsv, final: boolean) => {
    const { r, g, b } = hexToRgb(fromHsv(value))
    props.onChangeColor?.(r, g, b, final)
  }
  useWindowDimensions() // it follows a phone that is turned or folded
  const cursorSize = HorizontalSize(54)
  const size = sizes[pickerSize]?.map(HorizontalSize)
  return (
    <Pad
      ref={pad}
      shape={huePlane(cursorSize / 2)}
      initial={rgb2Hsv(defaultColor)}
      cursorSize={cursorSize}
      cursorColor={fromHsv}
      cursor={palletType === 'circle' ? undefined : <Lightbulb size={cursorSize / 2} color="white" />}
      disabled={props.disabled}
      interval={props.timeInterval}
      describe={(value) => ({ text: nameColour(fromHsv(value)) })}
      onChange={(value) => report(value, false)}
      onEnd={(value) => report(value, true)}
      accessibilityLabel={I18n.t('COLOUR_PALLET')}
      style={{ alignSelf: 'center', borderRadius: HorizontalSize(24) }}
    >
      {props.selfColorPickerSVG ?? (size && <HuePlane width={size[0]!} height={size[1]!} inset={cursorSize / 2} />)}
    </Pad>
  )
}

interface QXColorPalletProps extends Omit<QXColorPalletNewProps, 'selfColorPickerSVG'> {
  colorPickerSVG?: ReactNode
}

/** `QXColorPalletNew` with another name for the drawing. No page uses it. */
export const QXColorPallet = ({ colorPickerSVG, ...props }: QXColorPalletProps) => (
  <QXColorPalletNew {...props} selfColorPickerSVG={colorPickerSVG} />
)
