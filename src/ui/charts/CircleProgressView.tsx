import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react'
import { Animated, StyleSheet, View } from 'react-native'
import Svg, { Circle } from 'react-native-svg'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { redraw } from '../sliders/direct'

export interface CircleProgressViewHandle {
  /** From 0, an empty ring, to 10, a full one. */
  setProgress(value: number): void
}

interface Props {
  ref?: Ref<CircleProgressViewHandle>
  /** In points, to the outer edge of the ring. */
  radius: number
  /** Of the filled part of the ring. */
  circleWidth?: number
  circleColor?: string
  /** Of the whole ring behind it. */
  backCircleWidth?: number
  backCircleColor?: string
  /** Colour of the disk inside the ring. */
  fillColor?: string
  /** How long the ring moves to a new value, in ms. */
  duration?: number
  isClockwise?: boolean
  children?: ReactNode
}

const full = 10

/** A ring that fills with the progress. `children` are shown in its middle. */
export function CircleProgressView(props: Props) {
  const { radius, circleWidth = 8, backCircleWidth = circleWidth, duration = 1000, isClockwise = true } = props
  const colors = getThemeColor(useQXColorScheme())
  const ring = useRef<Circle>(null)
  const r = radius - Math.max(circleWidth, backCircleWidth) / 2
  const length = 2 * Math.PI * r
  const [progress] = useState(() => new Animated.Value(0))

  useEffect(() => {
    const show = ({ value }: { value: number }) =>
      redraw(ring.current, { strokeDashoffset: length * (1 - value / full), opacity: value > 0 ? 1 : 0 })
    const listener = progress.addListener(show)
    progress.stopAnimation((value) => show({ value }))
    return () => progress.removeListener(listener)
  }, [progress, length])
  useEffect(() => () => progress.stopAnimation(), [progress])
  useImperativeHandle(
    props.ref,
    () => ({
      setProgress(value) {
        const toValue = Math.min(Math.max(value, 0), full)
        Animated.timing(progress, { toValue, duration, useNativeDriver: false }).start()
      },
    }),
    [progress, duration],
  )
  const size = 2 * radius
  const circle = { cx: radius, cy: radius, r }
  return (
    <View style={{ width: size, height: size }}>
      <Svg width={size} height={size} style={{ transform: [{ rotate: '-90deg' }, { scaleY: isClockwise ? 1 : -1 }] }}>
        <Circle
          {...circle}
          fill={props.fillColor ?? 'none'}
          stroke={props.backCircleColor ?? colors.circleBackColor}
          strokeWidth={backCircleWidth}
        />
        <Circle
          {...circle}
          ref={ring}
          fill="none"
          stroke={props.circleColor ?? colors.highLightTextColor}
          strokeWidth={circleWidth}
          strokeLinecap="round"
          strokeDasharray={[length, length]}
          strokeDashoffset={length}
          opacity={0}
        />
      </Svg>
      <View style={styles.centre}>{props.children}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  centre: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
})
