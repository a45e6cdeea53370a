/*
 * Holds the controls of the disk page: four pickers, a brightness slider, a colour box and two
 * rows of presets. They get the current light from `getLight` and hand changes to `pick` or
 * `setBright`, with a flag that is false during a movement and true at its end. The pickers keep a
 * marker of their own, so layout effects move it through a ref to the current light. Presets go
 * another way: a press hands the key and the preset to `press`.
 */
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { I18n, writePercent } from '../../../../core/texts/I18n'
import { fromHsv, type Hsv, hexToRgb, rgb2Hsv, rgbToHex, temperatureColor } from '../../../../ui/colour/colour'
import { nameColour } from '../../../../ui/colour/nameColour'
import { RGBBox } from '../../../../ui/colour/RGBBox'
import type { RingPickerHandle } from '../../../../ui/colour/RingPicker'
import { Swatch } from '../../../../ui/colour/ShortcutPickers'
import { TamborelRGBHoloColorSlidePicker } from '../../../../ui/colour/TamborelRGBHoloColorSlidePicker'
import {
  ColorDiskPanComp,
  type ColorDiskPanCompHandle,
  QXColorWheelSingleChannel,
  type QXColorWheelSingleChannelHandle,
} from '../../../../ui/colour/wheels'
import { LightSlider } from '../../../../ui/sliders/LightSlider'
import { QXText } from '../../../../ui/text/QXText'
import { beltModes, firstMount } from '../protocol/state'
import { percent2WhiteColor } from '../tabbed/WhitePicker'
import { DEFAULT_CLASSIC_COLOR, type PresetColor, type PresetColors } from './colors'
import { useColor } from './LightBeltContext'

/**
 * A function, so that the size is worked out at render time and not once when the module loads.
 */
const size = () => HorizontalSize(500)

/** A ring of full colours. */
export const ColorWheelComp = observer(function ColorWheelComp() {
  const { getLight, pick } = useColor()
  const ring = useRef<RingPickerHandle>(null)
  const { color } = getLight()
  // Has no dependency list on purpose of following the light: it runs after each render, before
  // the screen is painted, so the marker also moves when the colour was changed elsewhere.
  useLayoutEffect(() => ring.current?._movedColorChange(rgb2Hsv(color)))
  // Makes both handlers from one body, so the steps of a drag and its end differ only in `isLast`.
  const createSetter = (isLast: boolean) => (next: string) =>
    pick({ mode: beltModes.ring, color: hexToRgb(next) }, isLast)
  return (
    <TamborelRGBHoloColorSlidePicker
      ref={ring}
      hideCenterPick
      currentState="on"
      defaultColor={rgbToHex(color.r, color.g, color.b)}
      getPickerPadding={(indicator) => indicator / 3}
      style={{ width: size(), height: size() }}
      onColorChanged={createSetter(false)}
      onEndColorChange={createSetter(true)}
    />
  )
})

/** A disk of colours that become paler towards its middle. */
export const ColorDiskComp = observer(function ColorDiskComp() {
  const { getLight, pick } = useColor()
  const disk = useRef<ColorDiskPanCompHandle>(null)
  const { color } = getLight()
  const { h, s } = rgb2Hsv(color)
  // The disk has places for hue and saturation but not for darkness, so the value is set to full:
  // a dark red such as 128, 0, 0 sits where #FF0000 does.
  const place = fromHsv({ h, s, v: 1 })
  // `place` is a string and is compared by its content, so the marker is set again only when the
  // colour's place has changed, not after each render.
  useLayoutEffect(() => disk.current?.setLocation(), [place])
  const createSetter = (isLast: boolean) => (next: Hsv) =>
    pick({ mode: beltModes.disk, color: hexToRgb(fromHsv(next)) }, isLast)
  return (
    <ColorDiskPanComp
      ref={disk}
      initialColor={place}
      style={{ width: size() }}
      onColorChange={createSetter(false)}
      onColorEndChange={createSetter(true)}
    />
  )
})

/**
 * Percents here run in the direction of the disk, which for the white is the reverse of the
 * brightness.
 */
interface ChannelProps {
  /** -1: the LED strip hasn't reported one yet. */
  percent: number
  colorOf(percent: number): string
  /**
   * Gets whole percents, as `ChannelWheel` rounds them first; `isLast` is true when the movement
   * ends.
   */
  onChange(percent: number, isLast: boolean): void
}
/** A disk that sets a single value. */
function ChannelWheel({ percent, colorOf, onChange }: ChannelProps) {
  const wheel = useRef<QXColorWheelSingleChannelHandle>(null)
  // Runs after each render, so the disk follows the strip as well as the finger; the -1 of an
  // unknown value is passed on like any other percent.
  useLayoutEffect(() => wheel.current?.setPercent(percent))
  return (
    <QXColorWheelSingleChannel
      ref={wheel}
      initialPercent={percent}
      parsentColor={colorOf}
      style={{ width: size() }}
      onColorChange={(next) => onChange(Math.round(next), false)}
      onColorEndChange={(next) => onChange(Math.round(next), true)}
    />
  )
}

/** A disk of whites from warm to cold. */
export const CCT_DiskComp = observer(function CCT_DiskComp() {
  const { belt, getLight, pick, drag } = useColor()
  // A temperature held in the current drag counts as known, so the marker can follow the finger
  // before the strip has reported a first value.
  const isUnknown = belt.colorTemp === firstMount && drag.held?.temperature === undefined
  return (
    <ChannelWheel
      percent={isUnknown ? -1 : getLight().temperature}
      colorOf={temperatureColor}
      onChange={(temperature, isLast) => pick({ mode: beltModes.warmth, temperature }, isLast)}
    />
  )
})

/** A disk that dims the white. It starts with its bright end. */
export const W_DiskComp = observer(function W_DiskComp() {
  const { getLight, pick } = useColor()
  // The value is turned round on its way in and out: brightness 80 puts the marker at 20, and a
  // marker at 20 gives back 100 - 20 = 80. `colorOf` has to turn it as well, or the colours would
  // run against the values.
  return (
    <ChannelWheel
      percent={100 - getLight().bright}
      colorOf={(percent) => percent2WhiteColor(100 - percent)}
      onChange={(percent, isLast) => pick({ mode: beltModes.white, bright: 100 - percent }, isLast)}
    />
  )
})

/**
 * Unlike the pickers, it hands over just a number and names no mode.
 */
export const BrightSlider = observer(function BrightSlider() {
  const { getLight, setBright, showWho } = useColor()
  const { color, temperature, bright } = getLight()
  // Only the warm-to-cold picker takes its shine from the temperature; elsewhere the slider has
  // the current colour.
  const shine = showWho === beltModes.warmth ? temperatureColor(temperature) : rgbToHex(color.r, color.g, color.b)
  return (
    <LightSlider
      value={bright}
      color={shine}
      onChange={(next) => setBright(next, false)}
      onEnd={(next) => setBright(next, true)}
    />
  )
})

/** The colour as three numbers. */
export const ColorBox = observer(function ColorBox() {
  const { getLight, pick, showWho } = useColor()
  // Sends the mode of the open picker, so that new numbers don't switch from the ring to the disk
  // or back. This relies on the box being hidden from `beltModes.warmth` upwards, where a colour
  // doesn't fit the mode.
  return (
    <RGBBox
      value={getLight().color}
      hide={showWho >= beltModes.warmth}
      onChange={(color, isLast) => pick({ mode: showWho, color }, isLast)}
    />
  )
})

/**
 * A colour wins over a percent. The warm preset with 50 percent has no colour and becomes
 * `temperatureColor(50)`; the fallback of 50 is repeated in the name that `Presets` builds and
 * should stay equal to it.
 */
const getSwatchColor = ({ color, percent = 50, mode }: PresetColor): string =>
  color ?? (mode === beltModes.warmth ? temperatureColor(percent) : percent2WhiteColor(percent))

/** A row of presets with a title; a press uses one. */
function Presets({ title, colors }: { title: string; colors: PresetColors }) {
  const styles = presetStyles.use()
  // The tick goes by key and not by colour: #05E325 stands in both default rows, as `color-4` and
  // `c-color-4`, and only the pressed one is marked.
  const { tickWho, press } = useColor()
  return (
    <View style={styles.presets}>
      <QXText role="note">{title}</QXText>
      <View accessibilityRole="radiogroup" style={styles.row}>
        {Object.entries(colors).map(([key, preset]) => (
          <Swatch
            key={key}
            size={64}
            color={getSwatchColor(preset)}
            name={
              preset.color
                ? nameColour(preset.color)
                : `${I18n.t(key === 'W' ? 'RGB_WHITE_LIGHT' : 'CCT_COLORFUL_LIGHT')} ${writePercent(preset.percent ?? 50)}`
            }
            on={key === tickWho}
            onPress={() => press(key, preset)}
          />
        ))}
      </View>
    </View>
  )
}
/** The presets that the user can change. */
export const CustomColorComp = observer(function CustomColorComp() {
  // The presets are read inside the observer, so observable values used by `getPresets` redraw
  // this row. The classic row is constant and needs no observer.
  return <Presets title={I18n.t('BELT_OWN_COLORS')} colors={useColor().getPresets()} />
})
/** The presets that can't be changed. */
export const ClassicColorComp = () => <Presets title={I18n.t('SCENE_Classic')} colors={DEFAULT_CLASSIC_COLOR} />

const presetStyles = createStyles(() => ({
  presets: { gap: HorizontalSize(10) },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
}))
