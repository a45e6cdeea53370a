/*
 * Draws the candle's page: a colour wheel, fixed colours, a brightness stepper and tiles for the
 * modes. useShown lays values that were just sent over the ones the candle holds, and the three
 * parts below the wheel draw from that result and send their params through its send function. The
 * wheel goes another way: LightBody gets the candle's colour tab with its own toParams, and paces
 * the commands with onlyLast.
 */
import { useRef, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { pale } from '../../../core/look/surfaces'
import { radius } from '../../../core/look/type'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { detailScreen } from '../../../things/detail/detailScreen'
import { powerEntry } from '../../../things/detail/powerEntry'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { type ModeTile, ModeTiles } from '../../../things/kits/appliance/ModeTiles'
import { onlyLast } from '../../../things/kits/pacer/Pacer'
import type { Params } from '../../../things/templates/template'
import { hexToRgb, rgbToHex } from '../../../ui/colour/colour'
import { Swatch } from '../../../ui/colour/ShortcutPickers'
import { Flame, type Lightbulb, Minus, Plus, Shuffle, Snowflake, Zap } from '../../../ui/icons'
import { toast } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { DEFAULT_CLASSIC_COLOR } from '../belts/disk/colors'
import { LightBody } from '../shared/LightBody'
import { maxBrightness, CANDLE_LIGHT_PROTOCOL, candleModes, toCandleLight } from './CANDLE_LIGHT_PROTOCOL'

type Candle = CANDLE_LIGHT_PROTOCOL
const classicColors = Object.values(DEFAULT_CLASSIC_COLOR).map(({ color }) => color!)

/**
 * The keys are the names of the params, so a params object can be laid over these values as it is.
 */
interface Shown {
  mode: number
  /** "on" while the candle flashes. */
  shine: string
  bright: number
  colorR: number
  colorG: number
  colorB: number
}
interface PartProps {
  candle: Candle
  shown: Shown
  send(params: Params): void
}

/** The values that the page shows, and a function to change them. New values are shown before the candle has answered. */
function useShown(candle: Candle): Omit<PartProps, 'candle'> {
  // Values sent but not yet answered; undefined when nothing is pending.
  const [chosen, setChosen] = useState<Partial<Shown>>()
  // Number of the latest command. A ref keeps it between renders, and changing it draws nothing.
  const count = useRef(0)
  // Renames the candle's fields to the names of their params, so that the pending values replace
  // them in the spread below.
  const { MODE: mode, SHINE: shine, BRIGHT: bright, COLOR_R: colorR, COLOR_G: colorG, COLOR_B: colorB } = candle
  const send = async (params: Params) => {
    // it may have gone off a moment ago
    if (!candle.isOn()) return toast('open_switch_first')
    // Only the latest command may clear the pending values. If a second press comes while the
    // first is awaited, the first finds 1 against a count of 2 and leaves them, so the page
    // doesn't jump back.
    const number = ++count.current
    // Merged, not replaced: a level chosen right after a mode keeps that mode on the page.
    setChosen((before) => ({ ...before, ...params }))
    await commandThing(candle.thing, params)
    if (number === count.current) setChosen(undefined)
  }
  return { shown: { mode, shine, bright, colorR, colorG, colorB, ...chosen }, send: (params) => void send(params) }
}

/** A row of fixed colours. */
function StandardColors({ candle, shown, send }: PartProps) {
  const { mode, colorR, colorG, colorB } = shown
  // False outside colour mode, so no swatch is marked then, although the candle still holds its
  // last colour.
  const now = mode === candleModes.color && rgbToHex(colorR, colorG, colorB).toUpperCase()
  const press = (hex: string) => () => {
    const value = hexToRgb(hex)
    // The tab's toParams also sets colour mode and full brightness: pure red gives mode 1, bright
    // 5, colorR 255, colorG 0 and colorB 0.
    send(candle.getTabs().color!.toParams({ value }, { value, brightness: maxBrightness }))
  }
  return (
    <View accessibilityRole="radiogroup" style={candleStyles.use().row}>
      {classicColors.map((color, index) => (
        <Swatch
          key={color}
          color={color}
          name={I18n.t('COLOUR_NUMBER', { number: index + 1 })}
          on={color === now}
          onPress={press(color)}
        />
      ))}
    </View>
  )
}

/** The brightness in five steps; only the two whites have one. */
function Level({ shown: { mode, bright }, send }: PartProps) {
  const styles = candleStyles.use()
  const isWhite = mode === candleModes.cold || mode === candleModes.warm
  const renderStep = (by: 1 | -1, end: number, Icon: typeof Lightbulb, text: 'LESS_BRIGHT' | 'MORE_BRIGHT') => {
    // Each button stops at its own end, which keeps the sent level within 1 to 5: at 1 only
    // brighter works, at 5 only dimmer. Outside the two whites both are disabled.
    const isEnabled = isWhite && bright !== end
    return (
      <QXTouchableOpacity
        accessibilityLabel={I18n.t(text)}
        disabled={!isEnabled}
        timeOutInterval={-1}
        style={styles.step}
        onPress={() => send({ bright: bright + by })}
      >
        <Icon size={HorizontalSize(40)} color={styles.text.color} />
      </QXTouchableOpacity>
    )
  }
  // At level 3 the marks with index 0 to 2 are filled.
  return (
    <View style={styles.level}>
      {renderStep(-1, 1, Minus, 'LESS_BRIGHT')}
      <View aria-hidden style={[styles.steps, !isWhite && styles.resting]}>
        {Array.from({ length: maxBrightness }, (_, index) => (
          <View key={index} style={[styles.mark, index < bright && styles.reached]} />
        ))}
      </View>
      {renderStep(1, maxBrightness, Plus, 'MORE_BRIGHT')}
    </View>
  )
}

/** The tiles for the two whites, flickering and flashing. */
function Functions({ shown, send }: PartProps) {
  const isFlashing = shown.shine === 'on'
  // Flashing takes precedence over random, so these two tiles are never both on. A white tile
  // looks at the mode alone and can be on together with flashing.
  const isRandom = shown.mode === candleModes.random && !isFlashing
  // Choosing a white starts it at full brightness and leaves shine out, so the command doesn't end
  // flashing.
  const getWhiteTile = (mode: number) => ({ chosen: shown.mode === mode, params: { bright: maxBrightness, mode } })
  // Random switches flashing off in the same command. The flash tile rests in random mode, and
  // otherwise its press sends the opposite of the shown state.
  const entries = [
    { icon: Flame, text: 'CANDLE_LIGHT_WARM_WHITE', ...getWhiteTile(candleModes.warm) },
    { icon: Snowflake, text: 'CANDLE_LIGHT_COL_WHITE', ...getWhiteTile(candleModes.cold) },
    {
      icon: Shuffle,
      text: 'CANDLE_LIGHT_RANDOM',
      chosen: isRandom,
      params: { bright: maxBrightness, mode: candleModes.random, shine: 'off' },
    },
    {
      icon: Zap,
      text: 'CANDLE_LIGHT_FLASH',
      chosen: isFlashing,
      isResting: shown.mode === candleModes.random,
      isSwitch: true,
      params: { shine: isFlashing ? 'off' : 'on' },
    },
  ] satisfies (Pick<ModeTile, 'icon' | 'isResting' | 'isSwitch'> & { text: TextKey; chosen: boolean; params: Params })[]
  // A resting tile gets no onPress, so it can't send its params.
  return (
    <ModeTiles
      label={I18n.t('MODEL')}
      tiles={entries.map(({ text, chosen, params, isResting, ...look }) => ({
        ...look,
        name: I18n.t(text),
        isOn: chosen,
        isResting,
        onPress: isResting ? undefined : () => send(params),
      }))}
    />
  )
}

export default detailScreen(CANDLE_LIGHT_PROTOCOL, function CandlePage({ thing, navigation, protocol: candle }) {
  const { shown, send } = useShown(candle)
  const parts = { candle, shown, send }
  const isColored = shown.mode === candleModes.color
  // Replaces the value in the candle's tab, so that the wheel also follows a swatch whose command
  // is still pending.
  const value = { r: shown.colorR, g: shown.colorG, b: shown.colorB }
  return (
    <LightBody
      isOn={candle.isOn()}
      color={{ ...candle.getTabs().color!, value }}
      hasWheel
      hidesWhileOff
      shownKind={isColored ? 'color' : undefined}
      light={isColored ? undefined : toCandleLight(shown.mode, shown.bright)}
      pace={onlyLast}
      bar={[powerEntry(thing), ...getTimerEntries(navigation, thing)]}
    >
      <StandardColors {...parts} />
      <Level {...parts} />
      <Functions {...parts} />
    </LightBody>
  )
})

/**
 * In the style arrays, reached comes after mark so that its background colour wins.
 */
const candleStyles = createStyles((colors) => ({
  row: { flexDirection: 'row', justifyContent: 'center', gap: HorizontalSize(16) },
  level: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(20) },
  step: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.veilColor,
  },
  steps: { flex: 1, flexDirection: 'row', gap: HorizontalSize(10) },
  mark: { flex: 1, height: HorizontalSize(16), borderRadius: radius.mark, backgroundColor: colors.buttonUnselectColor },
  reached: { backgroundColor: colors.highLightTextColor },
  resting: pale,
  text: { color: colors.textColor },
}))
