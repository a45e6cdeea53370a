import type { Params } from '../../../things/templates/template'
import { fromHsv, hexToRgb, type Rgb, rgb2Hsv } from '../../../ui/colour/colour'

/** A colour as these lights store it in their scenes: full light, in degrees and percent. */
export interface HueColor {
  hue: number
  saturation: number
}
type Triple = readonly [r: number, g: number, b: number]

export const toRgb = ({ hue = 0, saturation = 100 }: Partial<HueColor>): Rgb =>
  hexToRgb(fromHsv({ h: hue, s: saturation / 100, v: 1 }))
export function toHue(color: Rgb): HueColor {
  const { h, s } = rgb2Hsv(color)
  return { hue: Math.round(h) % 360, saturation: Math.round(s * 100) }
}

/** Scenes are shown and edited like those of all lights, and stored in these lights' own words. */
export const toColorList = ({ rgb, ...rest }: Params): Params =>
  rgb ? { ...rest, colorList: rgb.map(([r, g, b]: Triple) => toHue({ r, g, b })) } : rest
export function fromColorList({ colorList, ...rest }: Params): Params {
  const toTriple = (color: HueColor): Triple => {
    const { r, g, b } = toRgb(color)
    return [r, g, b]
  }
  return colorList ? { ...rest, rgb: colorList.map(toTriple) } : rest
}
