/*
 * Shows a colour as three numbers and opens a sheet in which each part has a slider and a text
 * field. The panel keeps its own copy of the colour, and sliders and fields change it through one
 * function that also reports the result. A slider reports as it moves; a field holds typed text
 * back until it is left or the sheet closes. Text typed before a slider movement is dropped, so
 * the newer input wins.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { TextInput, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { fieldBox } from '../../core/look/surfaces'
import { radius, typeStyle } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { toPlainFigures } from '../../core/util/plainFigures'
import { openSheet } from '../lists/openSheet'
import { TrackSlider } from '../sliders/TrackSlider'
import { QXText } from '../text/QXText'
import { writeTyped } from '../text/writeTyped'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import { type Rgb, rgbToHex } from './colour'

const maxLevel = 255
/**
 * `part` is the key in `Rgb`, so box and panel are both built from this list. `as const` keeps the
 * keys as literal types, which `value[part]` needs.
 */
const channels = [
  { part: 'r', name: 'RGB_RED', color: '#D6402F' },
  { part: 'g', name: 'RGB_GREEN', color: '#218A4B' },
  { part: 'b', name: 'RGB_BLUE', color: '#2E62D9' },
] as const

interface Props {
  value: Rgb
  /** Renders nothing. */
  hide?: boolean
  /**
   * `final` is false while a slider moves and true once its value is confirmed.
   */
  onChange(color: Rgb, final: boolean): void
  /** Called with a typed colour, in place of `onChange`. */
  onType?(color: Rgb): void
}

/** A colour as three numbers; a press opens a slider and a field for each. */
export function RGBBox({ value, hide, onChange, onType }: Props) {
  const styles = boxStyles.use()
  // Stands after the hook, because React needs the same hooks in every render.
  if (hide) return null
  // The panel starts from the colour at the time of the press and does not follow later changes of
  // `value`.
  const openSliders = () =>
    openSheet({ title: I18n.t('RGB_ADJUST') }, () => <RGBAdjustPanel initial={value} {...{ onChange, onType }} />)
  return (
    <QXTouchableOpacity
      accessibilityLabel={`${I18n.t('RGB_ADJUST')}, ${value.r} ${value.g} ${value.b}`}
      style={styles.box}
      onPress={openSliders}
    >
      {channels.map(({ part }) => (
        <View key={part} style={styles.part}>
          <QXText role="small">{part.toUpperCase()}</QXText>
          <QXText role="small" digits style={styles.number}>
            {value[part]}
          </QXText>
        </View>
      ))}
    </QXTouchableOpacity>
  )
}

interface LevelFieldProps {
  name: string
  level: number
  onChange(level: number): void
}
/**
 * A field for the red, green or blue part of a colour. The typed number takes effect when the user leaves the field.
 */
function LevelField({ name, level, onChange }: LevelFieldProps) {
  const styles = boxStyles.use()
  // Typed text together with the level at which typing took place; undefined while the field
  // simply shows `level`.
  const [input, setInput] = useState<{ text: string; level: number }>()
  // Setting state during render makes React render again at once, before children see the old
  // text. It cannot loop, as `input` is undefined the second time. Text typed at level 20 goes as
  // soon as the level is 21.
  if (input && input.level !== level) setInput(undefined) // the slider was moved since
  const typed = input?.text
  const change = (text: string) => {
    // `\D` matches everything but 0 to 9, so figures of other scripts have to be converted first.
    const digits = toPlainFigures(text).replace(/\D/g, '')
    // `digits &&` keeps an empty field empty, where `Number('')` would turn it into 0. The text
    // 300x becomes 255, and 007 becomes 7.
    setInput({ text: digits && String(Math.min(maxLevel, Number(digits))), level })
  }
  const confirm = () => {
    // Empty or unchanged text sends nothing. A typed 0 is sent, since the text "0" is truthy.
    if (typed && Number(typed) !== level) onChange(Number(typed))
    // Also prevents a second report when the field is unmounted after a blur.
    setInput(undefined)
  }
  // The cleanup below is created once and would otherwise call the `confirm` of the first render,
  // which knows no typed text.
  const latest = useRef(confirm)
  // Has no dependency list, so the ref is renewed after each render.
  useLayoutEffect(() => void (latest.current = confirm))
  // a phone reports no blur when the sheet closes
  useEffect(() => () => latest.current(), [])
  return (
    <TextInput
      accessibilityLabel={name}
      keyboardType="number-pad"
      returnKeyType="done"
      selectTextOnFocus
      value={writeTyped(typed ?? String(level))}
      onChangeText={change}
      onBlur={confirm}
      style={styles.field}
    />
  )
}

/** Sets the red, green and blue part of a colour, each from 0 to 255. */
export function RGBAdjustPanel({
  initial,
  onChange,
  onType = (color) => onChange(color, true),
}: { initial: Rgb } & Pick<Props, 'onChange' | 'onType'>) {
  const styles = boxStyles.use()
  const [value, setValue] = useState(initial)
  // Replaces one part and passes the result to `send`: level 128 for `g` turns 10, 20, 30 into 10,
  // 128, 30. `next` is sent because `value` stays the old colour until the next render. Typed
  // levels go to `onType`, which without a handler of its own falls back to a final `onChange`.
  const change = (part: keyof Rgb, level: number, send: (color: Rgb) => void) => {
    const next = { ...value, [part]: level }
    setValue(next)
    send(next)
  }
  return (
    <View style={styles.panel}>
      <View style={[styles.sample, { backgroundColor: rgbToHex(value.r, value.g, value.b) }]} />
      {channels.map(({ part, name, color }) => (
        <View key={part}>
          <View style={styles.line}>
            <QXText role="row">{I18n.t(name)}</QXText>
            <LevelField name={I18n.t(name)} level={value[part]} onChange={(level) => change(part, level, onType)} />
          </View>
          <TrackSlider
            accessibilityLabel={I18n.t(name)}
            max={maxLevel}
            value={value[part]}
            trackSize={8}
            lowerTrackColor={color}
            isRTL={I18n.isRTL()}
            onChange={(level) => change(part, level, (color) => onChange(color, false))}
            onConfirm={(level) => change(part, level, (color) => onChange(color, true))}
          />
        </View>
      ))}
    </View>
  )
}

/**
 * Shared by the box, the panel and its fields.
 */
const boxStyles = createStyles((colors) => ({
  box: {
    alignSelf: 'flex-end',
    justifyContent: 'center',
    minWidth: 44,
    minHeight: 44,
    paddingVertical: HorizontalSize(10),
    paddingHorizontal: HorizontalSize(16),
    borderRadius: radius.field,
    backgroundColor: colors.veilColor,
  },
  part: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: HorizontalSize(12) },
  number: { color: colors.textColor },
  panel: { gap: HorizontalSize(24), paddingHorizontal: HorizontalSize(12) },
  sample: { height: HorizontalSize(120), borderRadius: radius.card },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  field: {
    width: HorizontalSize(130),
    minHeight: 44,
    textAlign: 'center',
    ...typeStyle('value'),
    ...fieldBox(colors),
    color: colors.textColor,
    backgroundColor: colors.appBackgroundColor,
  },
}))
