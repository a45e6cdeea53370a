import { readNumber, toList, toNumber, toRecord } from '../../../core/util/outside'
import type { Params } from '../../../things/templates/template'
import { readColors, type Triple } from '../shared/lightScenes'
import { fromHsv, hexToRgb, type Rgb, rgb2Hsv } from '../../../ui/colour/colour'

/** A colour as these lights store it in their scenes: full light, in degrees and percent. */
export interface HueColor {
  hue: number
  saturation: number
}
export const toRgb = ({ hue = 0, saturation = 100 }: Partial<HueColor>): Rgb =>
  hexToRgb(fromHsv({ h: hue, s: saturation / 100, v: 1 }))
export function toHue(color: Rgb): HueColor {
  const { h, s } = rgb2Hsv(color)
  return { hue: Math.round(h) % 360, saturation: Math.round(s * 100) }
}

const toTriple = (color: HueColor): Triple => {
  const { r, g, b } = toRgb(color)
  return [r, g, b]
}

/**
 * Converts a scene from the common form into the one that these lights store. Unchanged colours (`known`) keep their
 * stored form, because the hue of a pale colour can't be calculated exactly.
 */
export function toColorList({ rgb, ...rest }: Params, known: unknown = []): Params {
  if (!rgb) return rest
  const own = readHues(known)
  const toOwn = ([r, g, b]: Triple) =>
    own.find((one) => String(toTriple(one)) === String([r, g, b])) ?? toHue({ r, g, b })
  return { ...rest, colorList: readColors(rgb).map(toOwn) }
}
const readHues = (list: unknown): HueColor[] =>
  toList(list).flatMap((one) => {
    const { hue, saturation } = toRecord(one)
    const angle = readNumber(hue)
    return angle === undefined ? [] : { hue: angle, saturation: toNumber(saturation, 100) }
  })
/** Converts a scene from the form that these lights store into the common one. */
export const fromColorList = ({ colorList, ...rest }: Params): Params =>
  colorList ? { ...rest, rgb: readHues(colorList).map(toTriple) } : rest
