import { colord } from 'colord'
import { clamp } from '../sliders/steps'
import { colourScale } from './scale'

export interface Rgb {
  r: number
  g: number
  b: number
}
/** `h` in degrees, `s` and `v` from 0 to 1. */
export interface Hsv {
  h: number
  s: number
  v: number
}

/** Returns the colour as "#rrggbb". */
export const fromHsv = ({ h, s, v }: Hsv): string => colord({ h, s: s * 100, v: v * 100 }).toHex()
const toHsvOf = (color: string | Rgb): Hsv => {
  const { h, s, v } = colord(color).toHsv()
  return { h, s: s / 100, v: v / 100 }
}
export const toHsv = (color: string): Hsv => toHsvOf(color)
export const rgb2Hsv = ({ r, g, b }: Rgb): Hsv => toHsvOf({ r, g, b })
export const rgbToHex = (r: number, g: number, b: number): string => colord({ r, g, b }).toHex()
export const hexToRgb = (color: string): Rgb => {
  const { r, g, b } = colord(color).toRgb()
  return { r, g, b }
}
// Screens know the same conversions by other names too.
export { fromHsv as hsv2Hex, hexToRgb as hex2Rgb, rgbToHex as rgb2Hex, toHsv as hex2Hsv }

const whites = colourScale([
  [0, '#FFB566'],
  [50, '#FFF6EC'],
  [100, '#C4DAFF'],
])

/** White light from warm (0) to cold (100) as a screen can show it. */
export function temperatureColor(percent: number): string {
  const at = clamp(percent, 0, 100)
  const from = at < 50 ? 0 : 50
  const part = (at - from) / 50
  return whites(from + 50 * part * part * (3 - 2 * part)) // eased, so that no edge shows in the middle
}

/**
 * Whether a colour is a pale tint that a lamp shows as grey. The colour wheels offer it to pages as
 * `LampColorWheelShieldBlack`. No page uses it.
 */
export const isPaleShade = (color: string): boolean => {
  const { s, v } = toHsv(color)
  return s > 0 && s <= 0.25 && v < 1
}
