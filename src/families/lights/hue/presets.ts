import type { Params } from '../../../things/templates/template'

/** The bridge's params for each preset, by the preset's key. */
export type Presets = Record<string, Params>

interface Scales {
  ctMin: number
  ctMax: number
  brToPhilipBri(percent: number): number
  rgbToPhilipHue(r: number, g: number, b: number): number
}

/** The presets, in the bridge's units. */
export function createPresets(lamp: Scales): Presets {
  const { ctMin, ctMax } = lamp
  const white = (percent: number, ct: number) => ({ bri: lamp.brToPhilipBri(percent), ct })
  const color = (percent: number, r: number, g: number, b: number) => ({
    hue: lamp.rgbToPhilipHue(r, g, b),
    bri: lamp.brToPhilipBri(percent),
    sat: 254,
  })
  return {
    ct_bright: white(100, ctMin),
    ct_read: white(50, ctMax),
    ct_computer: white(20, ctMin),
    ct_goodNight: white(5, ctMax),
    bright: white(100, ctMin),
    read: white(60, ctMin),
    goodNight: color(25, 255, 254, 127),
    nightLight: color(5, 255, 242, 22),
    party: color(45, 255, 149, 62),
    leisure: color(55, 255, 226, 241),
    soft: color(20, 255, 232, 207),
    colorful: color(100, 255, 0, 0),
  }
}
