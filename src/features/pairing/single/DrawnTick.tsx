/*
 * Draws a tick on two discs by sliding a dash along its path. The animated value runs from 0 to 1,
 * and its listener redraws the path directly, without rendering the component again.
 */
import { useEffect, useRef, useState } from 'react'
import { Animated } from 'react-native'
import Svg, { Circle, Path } from 'react-native-svg'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { redraw } from '../../../ui/sliders/direct'

/**
 * Must be at least the length of the path, or part of the tick would show too early. The strokes
 * measure about 11.3 and 21.9, so 33.2 in all: an offset of 40 hides the tick, 20 shows its first
 * 20 units, and 0 shows it whole.
 */
const length = 40
const duration = 450
const delay = 150

/** A tick that draws itself, once. */
export function DrawnTick({ size }: { size: number }) {
  const colors = getThemeColor(useQXColorScheme())
  const tick = useRef<Path>(null)
  const [drawn] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const listener = drawn.addListener(({ value }) => redraw(tick.current, { strokeDashoffset: length * (1 - value) }))
    Animated.timing(drawn, { toValue: 1, duration, delay, useNativeDriver: false }).start()
    return () => {
      drawn.removeListener(listener)
      drawn.stopAnimation()
    }
  }, [drawn])
  return (
    <Svg width={size} height={size} viewBox="0 0 64 64" aria-hidden>
      <Circle cx={32} cy={32} r={32} fill={colors.secondaryButtonBackgroundColor} />
      <Circle cx={32} cy={32} r={24} fill={colors.buttonBackgroundColor} />
      <Path
        ref={tick}
        d="M21 33L29 41L44 25"
        fill="none"
        stroke={colors.buttonTitleColor}
        strokeWidth={5}
        strokeLinecap="round"
        strokeLinejoin="round"
        strokeDasharray={[length, length]}
        strokeDashoffset={length}
      />
    </Svg>
  )
}
