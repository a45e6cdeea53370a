/*
 * Wraps a `colord` value in an object whose changing methods return a new `Color`, so calls can be
 * chained and the first colour stays as it was.
 */
import { colord } from 'colord'

/** What the navigator asks of the library `color`, done by the one that the app has anyway. */
export default function Color(from: unknown) {
  // A `Color` can be passed in too, as its `toString` gives the rgb text.
  const value = colord(String(from))
  const withAlpha = (alpha: number) => Color(value.alpha(alpha).toRgbString())
  const toString = () => value.toRgbString()
  return {
    alpha: (next?: number) => (next === undefined ? value.alpha() : withAlpha(next)),
    // The part is relative: fading an alpha of 0.8 by 0.25 gives 0.6.
    fade: (part: number) => withAlpha(value.alpha() * (1 - part)),
    darken: (part: number) => {
      const { h, s, l, a } = value.toHsl()
      return Color(colord({ h, s, l: l * (1 - part), a }).toRgbString())
    },
    mix(other: unknown, part: number) {
      const [a, b] = [value.toRgb(), colord(String(other)).toRgb()]
      // A part of 0.25 between 100 and 200 gives 125.
      const between = (key: 'r' | 'g' | 'b' | 'a') => a[key] + (b[key] - a[key]) * part
      return Color(colord({ r: between('r'), g: between('g'), b: between('b'), a: between('a') }).toRgbString())
    },
    isDark: () => value.isDark(),
    isLight: () => value.isLight(),
    rgb: () => Color(toString()),
    hex: () => value.toHex(),
    string: toString,
    toString,
  }
}
