/*
 * Draws the panel's wallpapers as vector pictures from a small table of colours, so a number is
 * all that is needed to show one.
 */
import { useId } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { Circle, Defs, LinearGradient, Path, Rect, Stop } from 'react-native-svg'

/** The panel's own pictures, by its numbers from 1. Each is a sky, its light, and hills. */
const looks = [
  { sky: ['#16324f', '#2a6f97'], light: '#a9d6e5', hill: '#013a63' },
  { sky: ['#f4a261', '#e76f51'], light: '#ffe8c2', hill: '#7f3b2c' },
  { sky: ['#1b4332', '#52b788'], light: '#d8f3dc', hill: '#081c15' },
  { sky: ['#3c2a5d', '#9d6bb5'], light: '#f3d9fa', hill: '#22143b' },
  { sky: ['#22262b', '#495057'], light: '#adb5bd', hill: '#121416' },
  { sky: ['#0b7285', '#66d9e8'], light: '#fff3bf', hill: '#0b4f5e' },
] as const
/**
 * The places 0 to 5 become the numbers 1 to 6. The order of `looks` therefore matters: inserting a
 * picture in the middle would renumber those after it.
 */
export const wallpaperIds = looks.map((_, place) => place + 1)

/** One of the panel's wallpapers. It fills its parent. */
export function Wallpaper({ id }: { id: number }) {
  // Number 3 reads `looks[2]`. A number outside the table, such as 0 or 7, shows the first
  // picture.
  const { sky, light, hill } = looks[id - 1] ?? looks[0]
  // Several wallpapers can be on one page, and each must refer to its own gradient.
  const gradient = useId()
  return (
    <View aria-hidden style={StyleSheet.absoluteFill}>
      <Svg width="100%" height="100%" viewBox="0 0 300 200" preserveAspectRatio="xMidYMid slice">
        <Defs>
          <LinearGradient id={gradient} x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0" stopColor={sky[0]} />
            <Stop offset="1" stopColor={sky[1]} />
          </LinearGradient>
        </Defs>
        <Rect width="300" height="200" fill={`url(#${gradient})`} />
        <Circle cx="226" cy="58" r="22" fill={light} fillOpacity="0.85" />
        <Path d="M0 160 C60 118 104 132 150 152 S250 176 300 138 V200 H0 Z" fill={hill} fillOpacity="0.55" />
        <Path d="M0 182 C72 152 140 176 196 180 S270 176 300 166 V200 H0 Z" fill={hill} />
      </Svg>
    </View>
  )
}
