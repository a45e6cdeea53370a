/*
 * Draws a flame or a snowflake inside a turning ring, with a caption below. The caller decides
 * whether the thermostat is at work; the type only selects the icon, the colour and the text.
 */
import { observer } from 'mobx-react-lite'
import { Animated, View } from 'react-native'
import Svg, { Circle } from 'react-native-svg'
import { getThemeColor, useQXColorScheme } from '../../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { useMotion } from '../../../../things/kits/appliance/useMotion'
import { readingColors } from '../../../../things/kits/readings/format'
import { Flame, Snowflake } from '../../../../ui/icons'
import { useLoop } from '../../../../ui/small/useLoop'
import { QXText } from '../../../../ui/text/QXText'
import { TempControlType, type Thermostat } from './record'

/**
 * In ms, for one full turn.
 */
const turnTime = 3000

/** A turning ring while the thermostat heats or cools; otherwise an empty space of the same height. */
export const StatusBadge = observer(function StatusBadge({ type, isOn }: Pick<Thermostat, 'type'> & { isOn: boolean }) {
  const styles = badgeStyles.use()
  const colors = getThemeColor(useQXColorScheme())
  // The loop's value from 0 to 1 becomes an angle, so 0.25 is 90°. As 0° and 360° look alike, the
  // restart isn't seen. useMotion() has to stand before isOn: behind it, the hook would be skipped
  // on some renders, which React doesn't allow.
  const turn = useLoop(useMotion() && isOn, turnTime).interpolate({
    inputRange: [0, 1],
    outputRange: ['0deg', '360deg'],
  })
  // Comes after the hooks, so that their order is the same whether or not the ring is shown.
  if (!isOn) return <View style={styles.badge} />
  const isHeater = type === TempControlType.TempControlTypeHeat
  const Icon = isHeater ? Flame : Snowflake
  const color = colors[readingColors[isHeater ? 'temperature' : 'humidity']]
  const size = Size(104)
  // Leaves room for the stroke, half of which lies outside the radius: with a size of 104 the
  // radius is 50, and the stroke ends at 51.5, inside the 52 available.
  const radius = size / 2 - 2
  // The coloured circle shows a single arc. Its dash is 1.6 radii long, about a quarter of the
  // circumference of 6.28 radii, and the gap of 5 radii is longer than the 4.68 that remain, so no
  // second dash begins.
  return (
    <View style={styles.badge}>
      <View style={{ width: size, height: size, alignItems: 'center', justifyContent: 'center' }}>
        <Animated.View style={[styles.ring, { transform: [{ rotate: turn }] }]}>
          <Svg width={size} height={size}>
            <Circle cx={size / 2} cy={size / 2} r={radius} fill="none" stroke={styles.track.color} strokeWidth={3} />
            <Circle
              cx={size / 2}
              cy={size / 2}
              r={radius}
              fill="none"
              stroke={color}
              strokeWidth={3}
              strokeLinecap="round"
              strokeDasharray={[radius * 1.6, radius * 5]}
            />
          </Svg>
        </Animated.View>
        <Icon size={HorizontalSize(48)} color={color} />
      </View>
      <QXText role="note">{I18n.t(isHeater ? 'TEMP_HEATLING' : 'TEMP_COOLING')}</QXText>
    </View>
  )
})

/**
 * The ring is taken out of the layout, so the icon is centred in the same box as if it were alone.
 */
const badgeStyles = createStyles((colors) => ({
  badge: { height: Size(160), alignItems: 'center', gap: Size(12), marginBottom: Size(24) },
  ring: { position: 'absolute' },
  track: { color: colors.separatorColor },
}))
