/*
 * Checks how places on a straight track become values and back, in both directions of writing, and
 * how keys move a value by steps. The lengths with fractions matter, as steps then fall between
 * whole points.
 */
import { describe, expect, it } from 'vitest'
import { stepFrom } from './steps'
import { offsetOf, snap, type Track, valueAt } from './track'

const track: Track = { min: 1, max: 100, step: 1, length: 300 }

describe('a straight track', () => {
  // A step is 300 / 99, about 3.03 points. The offset is first rounded to a whole point: 1.4
  // becomes 1, below half a step, and 1.6 becomes 2, above it.
  it('snaps to the nearest step', () => {
    expect(snap(1.4, track)).toBe(0)
    expect(snap(1.6, track)).toBeCloseTo(300 / 99)
  })

  it('shows each value where a touch gives it again, in both directions', () => {
    for (const isRTL of [false, true])
      for (const length of [130.7, 250.4, 342])
        for (let value = 1; value <= 100; value++)
          expect(valueAt(offsetOf(value, { ...track, isRTL, length }), { ...track, isRTL, length })).toBeCloseTo(value)
  })

  it('ends where the range ends: with many steps to a point, and with a last step cut short', () => {
    const film = { min: 0, max: 7200, step: 1, length: 250.4 }
    expect([-9, 250.4, 400].map((x) => valueAt(x, film))).toEqual([0, 7200, 7200])
    const uneven = { min: 10, max: 100, step: 20, length: 90 }
    // Steps of 20 points: 39 snaps to 40 and gives 50. The end gives 100, although the last full
    // step is at 90.
    expect([0, 39, 90].map((x) => valueAt(x, uneven))).toEqual([10, 50, 100])
    expect(valueAt(89, uneven)).toBeLessThanOrEqual(100)
  })

  it('mirrors the value for languages written from right to left', () => {
    expect(valueAt(0, { ...track, isRTL: true })).toBe(100)
    expect(offsetOf(100, { ...track, isRTL: true })).toBe(0)
  })
})

it('moves by keys from step to step, to the ends and back onto a step', () => {
  expect(stepFrom(37, 1, 1, 100, 1)).toBe(38)
  // Three steps plus one give 0.4, free of the error that 0.3 / 0.1 brings in.
  expect(stepFrom(0.3, 1, 0, 0.7, 0.1)).toBe(0.4)
  expect(stepFrom(100, 1, 1, 100, 1)).toBe(100)
  // An infinite number of steps goes straight to the end of the range.
  expect(stepFrom(50, -Infinity, 1, 100, 1)).toBe(1)
})
