/*
 * Checks the colour conversions by exact values, the pale-shade rule on both sides of its limits,
 * and the scale of whites at its ends and beyond.
 */
import { expect, it } from 'vitest'
import { fromHsv, hexToRgb, isPaleShade, rgb2Hsv, rgbToHex, temperatureColor, toHsv } from './colour'

it('turns colours into one another', () => {
  expect(fromHsv({ h: 120, s: 1, v: 1 })).toBe('#00ff00')
  expect(toHsv('#00ff00')).toEqual({ h: 120, s: 1, v: 1 })
  expect(rgb2Hsv({ r: 255, g: 255, b: 255 })).toEqual({ h: 0, s: 0, v: 1 })
  expect(hexToRgb('#2dadfe')).toEqual({ r: 45, g: 173, b: 254 })
  expect(rgbToHex(45, 173, 254)).toBe('#2dadfe')
})

it('says whether a colour is too pale for a symbol on it', () => {
  const pale = fromHsv({ h: 0, s: 0.2, v: 0.9 })
  // The second colour fails only by its full brightness; white and red fail by their saturation
  // too, 0 and 1.
  expect([pale, fromHsv({ h: 0, s: 0.2, v: 1 }), '#ffffff', '#ff0000'].map(isPaleShade)).toEqual([
    true,
    false,
    false,
    false,
  ])
})

it('the colour for a white goes from warm to cold, also for values beyond the scale', () => {
  expect(temperatureColor(-5)).toBe(temperatureColor(0))
  expect(temperatureColor(120)).toBe(temperatureColor(100))
  // Blue rises from 102 at the warm end to 255.
  expect(hexToRgb(temperatureColor(0)).b).toBeLessThan(hexToRgb(temperatureColor(100)).b)
})
