import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { Plus } from '../icons'
import { maxFontScale } from '../text/inPlace'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import { type Rgb, rgbToHex, temperatureColor } from './colour'
import { textColorOn, isSameColor } from './lamplight'
import { nameColour } from './nameColour'
import { QXCCTPalletNew, type QXCCTPalletNewHandle } from './QXCCTPalletNew'
import { QXColorPalletNew, type QXColorPalletNewHandle } from './QXColorPalletNew'

/** A stored colour that is chosen with one press, with its brightness in percent. */
export interface RgbShortcut extends Rgb {
  br: number
}
/** A stored white from warm (0) to cold (100), with its brightness in percent. */
export interface CctShortcut {
  ct: number
  br: number
}

/** How many shortcuts of the user's own fit beside the fixed ones. */
export const maxShortcuts = 5
const fixedColors: readonly RgbShortcut[] = [
  { r: 255, g: 96, b: 32, br: 100 },
  { r: 0, g: 220, b: 130, br: 100 },
  { r: 70, g: 90, b: 255, br: 100 },
]
const fixedWhites: readonly CctShortcut[] = [0, 50, 100].map((ct) => ({ ct, br: 100 }))

interface OwnProps<S> {
  /** The shortcuts that users have stored; groups have none. */
  own?: readonly S[]
  /** Stores the present light as a shortcut. Missing, like `onRemove`, if the user may only use them. */
  onKeep?(shortcut: S): void
  onRemove?(index: number): void
  /** The present brightness in percent, which is stored with a colour. */
  bright?: number
  disabled?: boolean
}

interface RowProps<S> extends OwnProps<S> {
  /** The shortcuts that every user has. */
  fixed: readonly S[]
  /** The present light, which the last button stores. */
  now: S
  colorOf(shortcut: S): string
  /** Whether the lamp has this light now. */
  isNow(shortcut: S): boolean
  onPress(shortcut: S): void
}

/** A row of round buttons: fixed shortcuts, the user's own, and one that stores the present light. */
export function ShortcutRow<S extends { br: number }>(props: RowProps<S>) {
  const { fixed, now, colorOf, isNow, onPress, onKeep, onRemove, disabled } = props
  const own = (props.own ?? []).slice(0, maxShortcuts) // another app may have kept more
  const styles = shortcutStyles.use()
  const renderSwatch = (shortcut: S, key: string, onLongPress?: () => void) => {
    const color = colorOf(shortcut)
    const name = I18n.t('SHORTCUT_COLOUR', { color: nameColour(color), percent: shortcut.br })
    return (
      <Swatch
        key={key}
        {...{ color, name, disabled, onLongPress }}
        on={isNow(shortcut)}
        onPress={() => onPress(shortcut)}
      />
    )
  }
  return (
    <View accessibilityRole="radiogroup" style={styles.row}>
      {fixed.map((shortcut, index) => renderSwatch(shortcut, `fixed ${index}`))}
      {own.map((shortcut, index) => renderSwatch(shortcut, `own ${index}`, onRemove && (() => onRemove(index))))}
      {onKeep && own.length < maxShortcuts && (
        <QXTouchableOpacity
          accessibilityLabel={I18n.t('SHORTCUT_KEEP')}
          disabled={disabled}
          style={styles.cell}
          onPress={() => onKeep(now)}
        >
          <View style={[styles.swatch, styles.add]}>
            <Plus size={HorizontalSize(36)} color={styles.plus.color} />
          </View>
        </QXTouchableOpacity>
      )}
    </View>
  )
}

interface SwatchProps {
  /** In design pixels. */
  size?: number
  color: string
  name: string
  /** One letter, for colours that can't be told from their neighbours otherwise. */
  sign?: string
  /** Whether this is the present colour. */
  on: boolean
  disabled?: boolean
  onPress(): void
  onLongPress?(): void
}

/** A round button of one colour, with a ring around it if that is the present one. */
export function Swatch({ size = 56, color, name, sign, on, ...touch }: SwatchProps) {
  const styles = shortcutStyles.use()
  return (
    <QXTouchableOpacity
      {...touch}
      accessibilityRole="radio"
      accessibilityLabel={name}
      aria-checked={on}
      timeOutInterval={-1}
      style={styles.cell}
    >
      <View style={[styles.ring, on && styles.chosen]}>
        <View style={[styles.swatch, square(size), { backgroundColor: color }]}>
          {sign && (
            <QXText
              role="small"
              maxFontSizeMultiplier={maxFontScale}
              style={[styles.sign, { color: textColorOn(color) }]}
            >
              {sign}
            </QXText>
          )}
        </View>
      </View>
    </QXTouchableOpacity>
  )
}

const square = (size: number) => ({ width: HorizontalSize(size), height: HorizontalSize(size) })

const PickerFrame = ({ children }: { children: ReactNode }) => (
  <View style={shortcutStyles.use().frame}>{children}</View>
)

export interface ShortcutRgbColorPickerProps extends OwnProps<RgbShortcut> {
  /** The present colour. */
  color: Rgb
  /** The shortest time between two reports during a drag, in ms. */
  timeInterval?: number
  /** `br` is given only when a shortcut was pressed: its brightness. */
  onChangeColor(r: number, g: number, b: number, final: boolean, br?: number): void
}

/** The pallet of all colours, with shortcuts below it. */
export function ShortcutRgbColorPicker(props: ShortcutRgbColorPickerProps) {
  const { color, bright = 100, timeInterval, disabled, onChangeColor } = props
  const pallet = useRef<QXColorPalletNewHandle>(null)
  useLayoutEffect(() => pallet.current?.setRGB(color)) // also after a refused command, which changes nothing
  return (
    <PickerFrame>
      <QXColorPalletNew
        ref={pallet}
        defaultColor={color}
        timeInterval={timeInterval}
        disabled={disabled}
        onChangeColor={(r, g, b, final) => onChangeColor(r, g, b, final)}
      />
      <ShortcutRow
        {...props}
        fixed={fixedColors}
        now={{ ...color, br: bright }}
        colorOf={({ r, g, b }) => rgbToHex(r, g, b)}
        isNow={(shortcut) => isSameColor(shortcut, color) && shortcut.br === bright}
        onPress={({ r, g, b, br }) => onChangeColor(r, g, b, true, br)}
      />
    </PickerFrame>
  )
}

export interface ShortcutCctColorPickerProps extends OwnProps<CctShortcut> {
  /** The present white, from warm (0) to cold. */
  temperature: number
  /** The shortest time between two reports during a drag, in ms. */
  timeInterval?: number
  onChangeTemperature(value: number, final: boolean, br?: number): void
}

/** The pallet of white light from warm to cold, with shortcuts below it. */
export function ShortcutCctColorPicker(props: ShortcutCctColorPickerProps) {
  const { temperature, bright = 100, timeInterval, disabled, onChangeTemperature } = props
  const pallet = useRef<QXCCTPalletNewHandle>(null)
  useLayoutEffect(() => pallet.current?.setTemperature(temperature))
  return (
    <PickerFrame>
      <QXCCTPalletNew
        ref={pallet}
        pickerSize="large"
        defaultTemperature={temperature}
        timeInterval={timeInterval}
        disabled={disabled}
        onChangeTemperature={(value, final) => onChangeTemperature(Math.round(value), final)}
      />
      <ShortcutRow
        {...props}
        fixed={fixedWhites}
        now={{ ct: temperature, br: bright }}
        colorOf={({ ct }) => temperatureColor(ct)}
        isNow={(shortcut) => shortcut.ct === temperature && shortcut.br === bright}
        onPress={({ ct, br }) => onChangeTemperature(ct, true, br)}
      />
    </PickerFrame>
  )
}

const shortcutStyles = createStyles((colors) => ({
  frame: { gap: HorizontalSize(16) },
  row: { flexDirection: 'row', justifyContent: 'center' },
  cell: { minWidth: HorizontalSize(85), minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  ring: { padding: HorizontalSize(6), borderWidth: 2, borderColor: 'transparent', borderRadius: radius.round },
  chosen: { borderColor: colors.highLightTextColor },
  swatch: {
    width: HorizontalSize(56),
    height: HorizontalSize(56),
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: 'inset 0 0 0 1px rgba(23, 33, 30, 0.14)',
  },
  sign: { fontWeight: '700' },
  add: { backgroundColor: colors.veilColor },
  plus: { color: colors.textColor },
}))
