import { type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react'
import { StyleSheet, View, type ViewStyle } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { Droplet, Sun } from '../icons'
import { TrackSlider } from '../sliders/TrackSlider'
import { restyle } from '../sliders/direct'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import { fromHsv, type Hsv, toHsv } from './colour'
import { nameColour } from './nameColour'
import { HueWheel } from './drawings'
import { Pad, type PadHandle } from './Pad'
import { hueRing, ringMeasures } from './shapes'

export interface RingPickerHandle {
  /** Moves the indicator to a colour; reports nothing. */
  _movedColorChange(color: Hsv): void
}

export interface RingPickerProps {
  ref?: Ref<RingPickerHandle>
  defaultColor: string
  /** “on” shows the ring in full colour, anything else dims it. It can be turned in every state. */
  currentState: string
  /** Hides the preview of the colour in the centre. */
  hideCenterPick: boolean
  /** The colour text at the end of a drag. */
  onEndColorChange(color: string): void
  /** The colour text during a drag. */
  onColorChanged?(color: string): void
  /** Called together with `onColorChanged`. */
  onColorChange?(color: string): void
  /** Moves the indicator whenever it changes. */
  color?: string | Hsv
  oldColor?: string
  /** False shows sliders for saturation and brightness under the ring. */
  hideSliders?: boolean
  /** Called for a press on the new colour in the centre. */
  onColorSelected?(color: string): void
  /** Called for a press on `oldColor` in the centre. */
  onOldColorSelected?(color: string): void
  outerCirclePicture?: ReactNode
  centerPicture?: ReactNode
  centerPictureStyle?: ViewStyle
  onCenterPicClick?(): void
  /** Shown in the centre, where it gets its own touches. */
  innerComponent?: ReactNode
  /** How far the circle of the indicator is moved inwards, for an indicator of this size. */
  getPickerPadding?(indicator: number): number
  showIndicator?: boolean
  onTouchStart?(): void
  style?: ViewStyle
}

/** All hues on a ring, with an indicator that runs on it. */
export function RingPicker(props: RingPickerProps) {
  const { defaultColor, color, hideCenterPick, hideSliders = true, showIndicator = true, getPickerPadding } = props
  const size = Number(StyleSheet.flatten(props.style)?.width) || HorizontalSize(450)
  const { indicator, radius, preview } = ringMeasures(size, getPickerPadding)
  const band = indicator * 0.62
  const pad = useRef<PadHandle<Hsv>>(null)
  const picked = useRef<View>(null)
  const shown = typeof color === 'object' ? fromHsv(color) : color
  const first = toHsv(shown ?? defaultColor)
  /** Saturation and brightness, as set by the sliders. Without sliders both are full. */
  const shade = useRef<Shade>(hideSliders ? full : first)
  const colorOf = ({ h }: Hsv) => fromHsv({ ...shade.current, h })
  const showPreview = (value: Hsv) => restyle(picked.current, { backgroundColor: colorOf(value) })

  const reportChange = (value: Hsv) => {
    showPreview(value)
    props.onColorChanged?.(colorOf(value))
    props.onColorChange?.(colorOf(value))
  }
  const reportEnd = (value: Hsv) => {
    showPreview(value)
    props.onEndColorChange(colorOf(value))
  }
  const moveTo = (value: Hsv) => {
    if (!hideSliders) shade.current = value
    pad.current?.set(value, true)
    restyle(picked.current, { backgroundColor: fromHsv(value) })
  }
  useImperativeHandle(props.ref, () => ({ _movedColorChange: moveTo }))
  useLayoutEffect(() => {
    if (shown) moveTo(toHsv(shown))
    // oxlint-disable-next-line react/exhaustive-deps -- moves with the colour alone, not with each render
  }, [shown])

  const square = { width: size, height: size }
  return (
    <View style={props.style}>
      <View style={square}>
        <Pad
          ref={pad}
          shape={hueRing(getPickerPadding)}
          initial={first}
          cursorSize={indicator}
          cursorColor={({ h }) => fromHsv({ h, ...full })}
          hidesCursor={() => !showIndicator}
          describe={(value) => ({ text: nameColour(colorOf(value)) })}
          onTouchStart={props.onTouchStart}
          onChange={reportChange}
          onEnd={reportEnd}
          accessibilityLabel={I18n.t('COLOUR_WHEEL')}
          style={{ ...square, borderRadius: size / 2, opacity: props.currentState === 'on' ? 1 : 0.4 }}
        >
          {props.outerCirclePicture ?? (
            <HueWheel size={2 * radius + band} hole={(2 * radius - band) / (2 * radius + band)} />
          )}
        </Pad>
        {!hideCenterPick && (
          <Previews
            {...props}
            size={preview}
            view={picked}
            color={fromHsv(first)}
            current={() => colorOf(pad.current!.value)}
          />
        )}
        <Centre {...props} />
      </View>
      {!hideSliders && (
        <ShadeSliders
          first={first}
          onChange={(next) => {
            shade.current = { ...shade.current, ...next }
            reportChange(pad.current!.value)
          }}
          onEnd={() => reportEnd(pad.current!.value)}
        />
      )}
    </View>
  )
}

/** Saturation and brightness of a colour, without its hue. */
type Shade = Omit<Hsv, 'h'>
const full: Shade = { s: 1, v: 1 }

interface ShadeSlidersProps {
  first: Shade
  onChange(shade: Partial<Shade>): void
  onEnd(): void
}

const shades = [
  { part: 's', icon: Droplet, label: 'SATURATION' },
  { part: 'v', icon: Sun, label: 'BRIGHTNESS' },
] as const

function ShadeSliders({ first, onChange, onEnd }: ShadeSlidersProps) {
  const { descColor } = getThemeColor(useQXColorScheme())
  const [initial] = useState(first) // later values come from the sliders themselves
  return shades.map(({ part, icon: Icon, label }) => (
    <View key={part} style={styles.shade}>
      <Icon size={HorizontalSize(40)} color={descColor} />
      <TrackSlider
        accessibilityLabel={I18n.t(label)}
        isRTL={I18n.isRTL()}
        value={initial[part] * 100}
        onChange={(percent) => onChange({ [part]: percent / 100 })}
        onConfirm={onEnd}
        style={styles.shadeSlider}
      />
    </View>
  ))
}

const Centre = ({ innerComponent, centerPicture, centerPictureStyle, onCenterPicClick }: RingPickerProps) => (
  <View style={styles.inner} pointerEvents="box-none">
    {innerComponent}
    {centerPicture && (
      <QXTouchableOpacity onPress={onCenterPicClick} style={centerPictureStyle}>
        {centerPicture}
      </QXTouchableOpacity>
    )}
  </View>
)

interface PreviewsProps extends Pick<RingPickerProps, 'oldColor' | 'onColorSelected' | 'onOldColorSelected'> {
  size: number
  view: Ref<View>
  color: string
  current(): string
}

/** The picked colour as a disk in the centre, whose left half shows the old colour. A press chooses one of them. */
function Previews({ size, view, color, current, oldColor, onColorSelected, onOldColorSelected }: PreviewsProps) {
  const half = { width: Math.ceil(size / 2), borderTopStartRadius: size / 2, borderBottomStartRadius: size / 2 }
  return (
    <View style={styles.inner} pointerEvents="box-none">
      <QXTouchableOpacity accessibilityLabel={I18n.t('NEW_COLOUR')} onPress={() => onColorSelected?.(current())}>
        <View ref={view} style={{ width: size, height: size, borderRadius: size / 2, backgroundColor: color }} />
      </QXTouchableOpacity>
      {oldColor && (
        <QXTouchableOpacity
          accessibilityLabel={I18n.t('OLD_COLOUR')}
          onPress={() => onOldColorSelected?.(oldColor)}
          style={[styles.old, half, { height: size, marginStart: -size / 2, backgroundColor: oldColor }]}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  shade: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  shadeSlider: { flex: 1 },
  old: { position: 'absolute', start: '50%' },
  inner: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
