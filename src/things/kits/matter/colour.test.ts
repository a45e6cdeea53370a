/*
 * Checks the colour conversions with known hues, with a round trip from sRGB through XYZ to a
 * light's chromaticity and back, and with input outside the range of a screen.
 */
import { expect, it } from 'vitest'
import { chromaticityToRgb, FinalXYZtoXYZ, hsvToRgb, RGBtoXYZ, rgbToHsv, XYZtoFinalXYZ, XYZtoRGB } from './colour'

const red = { r: 255, g: 0, b: 0 }

it('converts hues all around the circle', () => {
  expect([hsvToRgb(0, 100), hsvToRgb(360, 100), hsvToRgb(200, 0)]).toEqual([red, red, { r: 255, g: 255, b: 255 }])
  const hues = [[255, 255, 0], [255, 0, 255], [0, 0, 0]] as const // prettier-ignore
  expect(hues.map((color) => rgbToHsv(color).h)).toEqual([60, 300, 0])
  // Black has no brightest channel to divide by, so its saturation must be 0 and not NaN.
  expect(rgbToHsv([0, 0, 0])).toEqual({ h: 0, s: 0, v: 0 })
})

it.each([
  [255, 0, 0],
  [12, 200, 90],
  [255, 235, 164],
])('brings %i, %i, %i back from a chromaticity', (r, g, b) => {
  // prettier-ignore
  const { currentX, currentY, currentZ, currentSumXYZ } = XYZtoFinalXYZ(RGBtoXYZ(r, g, b))
  const { finalX, finalY, finalZ } = FinalXYZtoXYZ(currentX, currentY, currentZ, currentSumXYZ)
  // Channels are cut to whole numbers, so each may come back one lower.
  const back = XYZtoRGB(finalX, finalY, finalZ)
  for (const [key, value] of Object.entries({ r, g, b })) expect(Math.abs(back[key as 'r'] - value)).toBeLessThan(2)
})

it('only returns colours that a screen can show', () => {
  expect(XYZtoRGB(Number.NaN, 0, 0)).toEqual({ r: 0, g: 0, b: 0 })
  // XYZ of 200 gives a linear red of about 2.41, which is capped at 255.
  expect(XYZtoRGB(200, 200, 200)).toEqual({ r: 255, g: 255, b: 255 })
  expect(Math.max(...Object.values(chromaticityToRgb(20_000, 39_000)))).toBeGreaterThan(253)
})
