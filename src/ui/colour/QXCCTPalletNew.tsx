import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react'
import { useWindowDimensions } from 'react-native'
import { HorizontalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { temperatureColor } from './colour'
import { TemperaturePlane } from './drawings'
import { Pad, type PadHandle } from './Pad'
import type { PickerSize } from './QXColorPalletNew'
import { line } from './shapes'

export interface QXCCTPalletNewHandle {
  setTemperature(value: number): void
}

export interface QXCCTPalletNewProps {
  ref?: Ref<QXCCTPalletNewHandle>
  defaultTemperature?: number
  /** The kind of light (uiid), which decides the drawing. */
  type?: number
  pickerSize?: PickerSize
  /** Warm light has the highest value, not 0. */
  reverse?: boolean
  /** The highest value, by default 100. */
  TemperatureSize?: number
  /** The shortest time between two calls of `onChangeTemperature` during a drag, in ms. */
  timeInterval?: number
  /** A drawing in place of the built-in one. */
  svgComp?: ReactNode
  /** The colour of the cursor, if the picture shows something else than white from warm to cold. */
  colorOf?(value: number): string
  disabled?: boolean
  /** Names the value for screen readers, if it is something else than white from warm to cold. */
  accessibilityLabel?: string
  /** Hides the cursor. */
  hiddenPalletCircle?: boolean
  /** Called while the finger moves, and with `final` when it is lifted. */
  onChangeTemperature?(value: number, final: boolean): void
}

/** Width and height of the built-in drawing, in design pixels. */
export function palletSize(type: number | undefined, pickerSize: PickerSize): readonly [number, number] {
  if (type === 197) return [638, 280]
  return type === 137 && pickerSize !== 'large' ? [684, 192] : [686, 300]
}

/** White light from warm at the left to cold at the right. */
export function QXCCTPalletNew(props: QXCCTPalletNewProps) {
  const { TemperatureSize: max = 100, reverse, type = 137, pickerSize = 'middle' } = props
  const pad = useRef<PadHandle<number>>(null)
  useImperativeHandle(props.ref, () => ({ setTemperature: (value) => pad.current?.set(value) }))
  useWindowDimensions() // it follows a phone that is turned or folded
  const cursorSize = HorizontalSize(60)
  const [width, height] = palletSize(type, pickerSize)
  return (
    <Pad
      ref={pad}
      shape={line(cursorSize / 2, max, reverse)}
      initial={props.defaultTemperature ?? -1}
      cursorSize={cursorSize}
      cursorColor={props.colorOf ?? ((value) => temperatureColor(((reverse ? max - value : value) / max) * 100))}
      hidesCursor={(value) => !!props.hiddenPalletCircle || value < 0}
      disabled={props.disabled}
      interval={props.timeInterval}
      describe={(value) => ({ now: Math.round(value) })}
      onChange={(value) => props.onChangeTemperature?.(value, false)}
      onEnd={(value) => props.onChangeTemperature?.(value, true)}
      accessibilityLabel={props.accessibilityLabel ?? I18n.t('COLOUR_TEMPERATURE_WHEEL')}
      style={{ alignSelf: 'center', borderRadius: HorizontalSize(24) }}
    >
      {props.svgComp ?? (
        <TemperaturePlane width={HorizontalSize(width)} height={HorizontalSize(height)} inset={cursorSize / 2} />
      )}
    </Pad>
  )
}

/** `QXCCTPalletNew`, large by default. No page uses it. */
export const QXCCTPallet = (props: QXCCTPalletNewProps) => <QXCCTPalletNew pickerSize="large" {...props} />
