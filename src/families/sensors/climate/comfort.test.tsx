/*
 * Checks how limits are converted between storage and fields, and which ranges count as invalid.
 */
import { expect, test } from 'vitest'
import { fromField, isCrossed, toField } from './comfort'

// Celsius is cut toward zero: -555 / 10 is -55.5, cut to -55 and shown as -5.5.
test.each([
  [2600, true, 78.8],
  [2550, false, 25.5],
  [2559, false, 25.5], // cut, not rounded
  [-555, false, -5.5],
  [undefined, true, undefined],
])('%s is shown as %s ℉: %s', (held, isFahrenheit, shown) => expect(toField(held, isFahrenheit)).toBe(shown))

test('the lower limit must be below the upper one, but a range may stay empty', () => {
  const warm = { tempComfortLower: 2000, tempComfortUpper: 2600 }
  // Humidity is missing on both sides, so that pair is skipped. A single limit isn't enough: 4000
  // < undefined is false.
  expect(isCrossed(warm, {})).toBe(false)
  expect(isCrossed({ ...warm, humiComfortLower: 4000 }, {})).toBe(true)
  expect(isCrossed({}, warm)).toBe(true) // both were cleared
  expect(isCrossed({ tempComfortLower: 2600, tempComfortUpper: 2600 }, {})).toBe(true)
})

test('a typed limit is stored in whole hundredths of a degree', () => {
  expect([fromField(25, false), fromField(25.5, false), fromField(80.6, true), fromField(undefined, true)]).toEqual([
    2500,
    2550,
    2700,
    undefined,
  ])
  // The half degrees from 0 to 49.5 °C must survive the trip through Fahrenheit.
  const everyHalf = Array.from({ length: 100 }, (_, half) => half * 50)
  expect(everyHalf.filter((held) => fromField(toField(held, true), true) !== held)).toEqual([])
})
