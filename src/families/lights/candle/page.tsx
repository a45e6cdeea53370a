import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { toggleThing } from '../../../things/command/toggleThing'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { onlyLast } from '../../../things/kits/pacer/Pacer'
import type { Params } from '../../../things/templates/template'
import { hexToRgb, rgbToHex } from '../../../ui/colour/colour'
import { Swatch } from '../../../ui/colour/ShortcutPickers'
import { Flame, type Lightbulb, Minus, Plus, Power, Shuffle, Snowflake, Zap } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { DEFAULT_CLASSIC_COLOR } from '../belts/disk/colors'
import { LightBody } from '../shared/LightBody'
import { brightest, CANDLE_LIGHT_PROTOCOL, candleModes } from './CANDLE_LIGHT_PROTOCOL'

type Candle = CANDLE_LIGHT_PROTOCOL
const classicColors = Object.values(DEFAULT_CLASSIC_COLOR).map(({ color }) => color!)

/** Nothing of this is for a candle that is off, which may also have gone off a moment ago. */
function send(candle: Candle, params: Params): void {
  if (candle.isOn()) void commandThing(candle.thing, params)
  else ToastUtil.showToast(I18n.t('open_switch_first'))
}

function StandardColors({ candle }: { candle: Candle }) {
  const { shining, COLOR_R, COLOR_G, COLOR_B } = candle
  const now = shining && rgbToHex(COLOR_R, COLOR_G, COLOR_B).toUpperCase()
  const press = (hex: string) => () => {
    const value = hexToRgb(hex)
    send(candle, candle.getTabs().color!.toParams({ value }, { value, brightness: brightest }))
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

/** Five steps, for the two whites alone. */
function Level({ candle }: { candle: Candle }) {
  const styles = candleStyles.use()
  const { MODE, BRIGHT } = candle
  const isWhite = MODE === candleModes.cold || MODE === candleModes.warm
  const step = (by: 1 | -1, end: number, Icon: typeof Lightbulb, text: 'LESS_BRIGHT' | 'MORE_BRIGHT') => {
    const isEnabled = isWhite && BRIGHT !== end
    return (
      <QXTouchableOpacity
        accessibilityLabel={I18n.t(text)}
        disabled={!isEnabled}
        timeOutInterval={500}
        style={styles.step}
        onPress={() => send(candle, { bright: BRIGHT + by })}
      >
        <Icon size={HorizontalSize(40)} color={styles.text.color} />
      </QXTouchableOpacity>
    )
  }
  return (
    <View style={styles.level}>
      {step(-1, 1, Minus, 'LESS_BRIGHT')}
      <View aria-hidden style={[styles.steps, !isWhite && styles.resting]}>
        {Array.from({ length: brightest }, (_, index) => (
          <View key={index} style={[styles.mark, index < BRIGHT && styles.reached]} />
        ))}
      </View>
      {step(1, brightest, Plus, 'MORE_BRIGHT')}
    </View>
  )
}

function Functions({ candle }: { candle: Candle }) {
  const styles = candleStyles.use()
  const { MODE, SHINE } = candle
  const isFlashing = SHINE === 'on'
  const isRandom = MODE === candleModes.random && !isFlashing
  const white = (mode: number) => ({ chosen: MODE === mode, params: { bright: brightest, mode } })
  const entries = [
    { icon: Flame, text: 'CANDLE_LIGHT_WARM_WHITE', ...white(candleModes.warm) },
    { icon: Snowflake, text: 'CANDLE_LIGHT_COL_WHITE', ...white(candleModes.cold) },
    {
      icon: Shuffle,
      text: 'CANDLE_LIGHT_RANDOM',
      chosen: isRandom,
      params: { bright: brightest, mode: candleModes.random, shine: 'off' },
    },
    {
      icon: Zap,
      text: 'CANDLE_LIGHT_FLASH',
      chosen: isFlashing,
      isResting: MODE === candleModes.random,
      params: { shine: isFlashing ? 'off' : 'on' },
    },
  ] as const
  return (
    <View style={styles.row}>
      {entries.map(({ icon: Icon, text, chosen, params, ...entry }) => {
        const isResting = 'isResting' in entry && entry.isResting
        const color = (chosen ? styles.chosenText : styles.text).color as string
        return (
          <QXTouchableOpacity
            key={text}
            accessibilityLabel={I18n.t(text)}
            aria-pressed={chosen}
            disabled={isResting}
            timeOutInterval={500}
            style={[styles.function, chosen && styles.chosen]}
            onPress={() => send(candle, params)}
          >
            <Icon size={HorizontalSize(44)} color={color} />
            <QXText role="small" numberOfLines={1} style={{ color }}>
              {I18n.t(text)}
            </QXText>
          </QXTouchableOpacity>
        )
      })}
    </View>
  )
}

export default detailScreen(CANDLE_LIGHT_PROTOCOL, function CandlePage({ thing, navigation, protocol: candle }) {
  const isOn = candle.isOn()
  const power = {
    source: Power,
    text: I18n.t('humidity_on_off'),
    chosen: isOn,
    onPress: () => void toggleThing(thing),
  }
  return (
    <LightBody
      isOn={isOn}
      {...candle.getTabs()}
      hasWheel
      shining={candle.shining}
      light={candle.shining ? undefined : candle.sceneLight}
      pace={onlyLast}
      bar={[power, ...getTimerEntries(navigation, thing)]}
    >
      <StandardColors candle={candle} />
      <Level candle={candle} />
      <Functions candle={candle} />
    </LightBody>
  )
})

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
  resting: { opacity: 0.35 },
  function: {
    flex: 1,
    alignItems: 'center',
    gap: HorizontalSize(10),
    paddingVertical: HorizontalSize(20),
    borderRadius: radius.card,
    backgroundColor: colors.veilColor,
  },
  chosen: { backgroundColor: colors.buttonBackgroundColor },
  text: { color: colors.textColor },
  chosenText: { color: colors.buttonTitleColor },
}))
