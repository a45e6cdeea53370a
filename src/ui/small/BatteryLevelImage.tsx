/*
 * Draws the charge of a battery as a partly filled outline with a word under it. `getBatteryLevel`
 * turns a percentage into a row of the `levels` table, and `BatteryLevelImage` takes fill, word
 * and colour from that row. If there is no row, it shows a warning sign with its own text and
 * `descColor` instead.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native'
import Svg, { Rect } from 'react-native-svg'
import { getThemeColor, type ThemeColors, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { TriangleAlert } from '../icons'
import { QXText } from '../text/QXText'

interface Level {
  /** How many fifths of the battery are drawn full. */
  fifths: number
  text: TextKey
  /**
   * A key and not a colour, so that the table can stand outside the components; the colour is
   * looked up for the present scheme at each rendering.
   */
  color: keyof ThemeColors
}

/**
 * Must stay sorted from high to low, as the first row whose `above` is exceeded wins. The bound
 * itself belongs to the row below: 80 gives 4 fifths, 81 gives 5. `-Infinity` catches the rest,
 * down to 0.
 */
const levels: readonly (Level & { above: number })[] = [
  { above: 80, fifths: 5, text: 'FULLY_BATTERY_POWER', color: 'highLightTextColor' },
  { above: 60, fifths: 4, text: 'FULLY_BATTERY_POWER', color: 'highLightTextColor' },
  { above: 40, fifths: 3, text: 'FULLY_BATTERY_POWER', color: 'highLightTextColor' },
  { above: 20, fifths: 2, text: 'MEDIUM_BATTERY_POWER', color: 'tipsTextColor' },
  { above: 10, fifths: 1, text: 'MEDIUM_BATTERY_POWER', color: 'tipsTextColor' },
  { above: -Infinity, fifths: 0.5, text: 'LOW_BATTERY_POWER', color: 'errorTextColor' },
]

/** How to show the charge of a battery, given in percent; undefined for any other value. */
export const getBatteryLevel = (battery: unknown): Level | undefined =>
  typeof battery === 'number' && battery >= 0 && battery <= 100
    ? levels.find(({ above }) => battery > above)
    : undefined

/**
 * The filling is 38 units wide at 5 fifths and 3.8 at 0.5, so even an empty battery keeps a
 * visible strip.
 */
const Battery = ({ fifths, color }: { fifths: number; color: string }) => (
  <Svg width={HorizontalSize(56)} height={VerticalSize(26)} viewBox="0 0 56 26">
    <Rect
      x="1.5"
      y="1.5"
      width="47"
      height="23"
      rx="6"
      fill="none"
      stroke={color}
      strokeWidth="3"
      strokeOpacity="0.45"
    />
    <Rect x="51" y="8" width="4" height="10" rx="2" fill={color} fillOpacity="0.45" />
    <Rect x="6" y="6" width={38 * (fifths / 5)} height="14" rx="2.5" fill={color} />
  </Svg>
)

/** A battery with a word for its charge; a warning sign if the charge isn't known. */
export function BatteryLevelImage({ battery, customStyle }: { battery?: number; customStyle?: StyleProp<ViewStyle> }) {
  const colors = getThemeColor(useQXColorScheme())
  const level = getBatteryLevel(battery)
  const text = I18n.t(level?.text ?? 'BATTERY_UNAVAILABLE')
  const color = colors[level?.color ?? 'descColor']
  return (
    <View
      accessible
      accessibilityLabel={text}
      style={customStyle ?? { alignItems: 'center', justifyContent: 'center' }}
    >
      {level ? <Battery {...level} color={color} /> : <TriangleAlert size={HorizontalSize(30)} color={color} />}
      <QXText role="small" digits style={{ color, marginTop: VerticalSize(8) }}>
        {text}
      </QXText>
    </View>
  )
}
