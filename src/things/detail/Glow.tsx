/*
 * Draws a round light from a radial gradient that fades with `isOn`. Negative margins of half the
 * size keep it centred even when it is larger than its container: a size of 720 gives margins of
 * -360. Touches pass through it.
 */
import { useId } from 'react'
import { Animated } from 'react-native'
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg'
import { useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { useFade } from '../../ui/small/useFade'

const lampLight = '#FFC65C'
const strength = { light: 0.44, dark: 0.32 }

/** Places a square in the middle of its container. */
const centre = (size: number) =>
  ({
    position: 'absolute',
    top: '50%',
    left: '50%',
    width: size,
    height: size,
    marginTop: -size / 2,
    marginLeft: -size / 2,
    pointerEvents: 'none',
  }) as const

/** The soft light behind a device that is on. It may be larger than its container. */
export function Glow({ isOn, color = lampLight, size }: { isOn: boolean; color?: string; size: number }) {
  // Gives each light its own gradient id, so that several on one page don't pick up each other's
  // colours.
  const id = useId()
  const opacity = useFade(isOn, 220)
  // The opacity in the middle. In the light scheme the stops run from 0.44 through about 0.26 and
  // 0.08 to 0.
  const maxOpacity = strength[useQXColorScheme()]
  return (
    <Animated.View aria-hidden style={{ ...centre(size), opacity }}>
      <Svg width={size} height={size} viewBox="0 0 100 100">
        <Defs>
          <RadialGradient id={id} cx="50%" cy="50%" r="50%">
            <Stop offset="0" stopColor={color} stopOpacity={maxOpacity} />
            <Stop offset="0.4" stopColor={color} stopOpacity={maxOpacity * 0.6} />
            <Stop offset="0.7" stopColor={color} stopOpacity={maxOpacity * 0.18} />
            <Stop offset="1" stopColor={color} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Circle cx={50} cy={50} r={50} fill={`url(#${id})`} />
      </Svg>
    </Animated.View>
  )
}
