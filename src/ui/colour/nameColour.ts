import { I18n, type TextKey } from '../../core/texts/I18n'
import { toHsv } from './colour'

/** Up to which degree of the colour wheel a name holds. */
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
/** Lamps show these as white, warmer or cooler. */
const whitest = 0.08
const isWarm = (h: number, s: number): boolean => h >= 20 && h <= 50 && s < 0.62
const isCool = (h: number, s: number): boolean => h >= 200 && h <= 240 && s < 0.35

/** The everyday name of a colour, for screen readers. */
export function nameColour(color: string): string {
  const { h, s } = toHsv(color)
  if (s < whitest) return I18n.t('COLOUR_WHITE')
  if (isWarm(h, s)) return I18n.t('COLOUR_WARM_WHITE')
  if (isCool(h, s)) return I18n.t('COLOUR_COOL_WHITE')
  return I18n.t(hues.find(([to]) => h <= to)![1])
}
