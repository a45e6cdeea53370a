import { I18n, type TextKey } from '../../core/texts/I18n'
import { toHsv } from './colour'

/** The names of hues, each up to this degree of the colour wheel. */
const hues: readonly (readonly [to: number, name: TextKey])[] = [
  [14, 'RGB_RED'],
  [42, 'COLOUR_ORANGE'],
  [70, 'COLOUR_YELLOW'],
  [165, 'RGB_GREEN'],
  [195, 'COLOUR_TURQUOISE'],
  [256, 'RGB_BLUE'],
  [290, 'COLOUR_PURPLE'],
  [345, 'COLOUR_PINK'],
  [360, 'RGB_RED'],
]
/** Colours with less saturation are called white. Pale orange and blue are warm and cool white, as lamps show them. */
const maxWhiteSaturation = 0.08
const isWarmWhite = (h: number, s: number): boolean => h >= 20 && h <= 50 && s < 0.62
const isCoolWhite = (h: number, s: number): boolean => h >= 200 && h <= 240 && s < 0.35

/** The everyday name of a colour, for screen readers. */
export function nameColour(color: string): string {
  const { h, s } = toHsv(color)
  if (s < maxWhiteSaturation) return I18n.t('COLOUR_WHITE')
  if (isWarmWhite(h, s)) return I18n.t('COLOUR_WARM_WHITE')
  if (isCoolWhite(h, s)) return I18n.t('COLOUR_COOL_WHITE')
  return I18n.t(hues.find(([to]) => h <= to)![1])
}
