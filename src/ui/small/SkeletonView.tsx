import { type ReactNode, useEffect, useState } from 'react'
import { Animated, Easing, StyleSheet, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native'
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg'
import type { Scheme } from '../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../core/look/measures'
import { nativeDriver } from './nativeDriver'

const tilt = (70 * Math.PI) / 180
const stripeScale = 1.2 // keeps the slanted ends of the stripe out of sight

/**
 * Height and path of the stripe of light: it covers the whole height, and moves from beyond one side to beyond the
 * other.
 */
export function getStripe(width: number, height: number) {
  const start = height / Math.tan(tilt) / 2
  return { height: height / Math.sin(tilt), from: -start, to: width + start / 2 }
}

interface Props {
  /** The colour scheme of the blocks. */
  context: Scheme
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** Moves a stripe of light over grey blocks, which are shown while content is loading. */
export function SkeletonView({ context, style, children }: Props) {
  const { width, height } = useWindowDimensions()
  const stripe = getStripe(width, height)
  const [progress] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const run = Animated.loop(
      Animated.timing(progress, { toValue: 1, duration: 2000, easing: Easing.linear, useNativeDriver: nativeDriver }),
    )
    run.start()
    return () => run.stop()
  }, [progress])
  const translateX = progress.interpolate({ inputRange: [0, 1], outputRange: [stripe.from, stripe.to] })
  const light = context === 'dark' ? 0.06 : 0.55
  return (
    <View accessibilityState={{ busy: true }} style={[styles.view, style]}>
      <Animated.View
        style={[
          styles.stripe,
          {
            width: HorizontalSize(100),
            height: stripe.height,
            transform: [{ translateX }, { rotate: '20deg' }, { scaleY: stripeScale }],
          },
        ]}
      >
        <Svg width="100%" height="100%">
          <Defs>
            <LinearGradient id="light" x1="0" x2="1" y1="0" y2="0">
              <Stop offset="0" stopColor="#fff" stopOpacity="0" />
              <Stop offset="0.5" stopColor="#fff" stopOpacity={light} />
              <Stop offset="1" stopColor="#fff" stopOpacity="0" />
            </LinearGradient>
          </Defs>
          <Rect width="100%" height="100%" fill="url(#light)" />
        </Svg>
      </Animated.View>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  view: { flex: 1, overflow: 'hidden' },
  stripe: { position: 'absolute', top: 0, left: 0, zIndex: 999, pointerEvents: 'none' },
})
