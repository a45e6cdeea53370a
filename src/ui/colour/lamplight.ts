import { colord } from 'colord'
import type { Rgb } from './colour'
import { colourScale } from './scale'

/** The least saturation of a glow in percent: a paler one couldn't be seen on a bright page. */
const minSaturation = 48
/** Whites from warm to cold, by how much more blue they have than red. */
const whiteGlow = colourScale([
  [-150, '#FFB657'],
  [-20, '#FFDC93'],
  [2, '#FFEBBB'],
  [8, '#D6E6FF'],
  [60, '#A9CCFF'],
])
const isWhite = ({ h, s }: { h: number; s: number }): boolean =>
  s < 6 || (s < 62 && ((h >= 20 && h <= 50) || (h >= 200 && h <= 240)))

/** The colour of the glow that a lamp of this colour throws on what is around it. */
export function glowColor(color: string): string {
  const { h, s } = colord(color).toHsv()
  const { r, b } = colord(color).toRgb()
  if (isWhite({ h, s })) return colord(whiteGlow(b - r)).toHex()
  return colord({ h, s: Math.max(s, minSaturation), v: 100 }).toHex()
}

/** A dark or a white colour for text and icons that can be read on this background. */
export const textColorOn = (color: string): string => (colord(color).brightness() > 0.55 ? '#17211E' : '#FFFFFF')

export const isSameColor = (a: Rgb, b: Rgb): boolean => a.r === b.r && a.g === b.g && a.b === b.b
