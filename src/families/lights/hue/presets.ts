/*
 * Builds the table of presets for one lamp, whose own limits of white and conversions decide the
 * values.
 */
import type { Params } from '../../../things/templates/template'

/** The params that a Hue bridge gets for each preset, by the preset's key. */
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
  const createWhite = (percent: number, ct: number) => ({ bri: lamp.brToPhilipBri(percent), ct })
  // Only the hue of r, g and b is used, since sat is fixed: the pale 255, 226, 241 goes out fully
  // saturated.
  const createColor = (percent: number, r: number, g: number, b: number) => ({
    hue: lamp.rgbToPhilipHue(r, g, b),
    bri: lamp.brToPhilipBri(percent),
    sat: 254,
  })
  // Only white presets may have ct, because getRunningPreset tells the two kinds apart by it. The
  // keys bright and read are white ones, too.
  return {
    ct_bright: createWhite(100, ctMin),
    ct_read: createWhite(50, ctMax),
    ct_computer: createWhite(20, ctMin),
    ct_goodNight: createWhite(5, ctMax),
    bright: createWhite(100, ctMin),
    read: createWhite(60, ctMin),
    goodNight: createColor(25, 255, 254, 127),
    nightLight: createColor(5, 255, 242, 22),
    party: createColor(45, 255, 149, 62),
    leisure: createColor(55, 255, 226, 241),
    soft: createColor(20, 255, 232, 207),
    colorful: createColor(100, 255, 0, 0),
  }
}
