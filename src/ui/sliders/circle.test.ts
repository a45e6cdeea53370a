/*
 * Checks the conversion between values and angles on a ring that is open at the bottom.
 */
import { expect, it } from 'vitest'
import { angleOf, valueOn } from './circle'

const dial = { gap: 36, min: 16, max: 30, step: 0.5 }

it('turns a value into an angle and back, and takes the nearer end in the gap', () => {
  for (const value of [16, 16.5, 23, 29.5, 30]) expect(valueOn(angleOf(value, dial), dial)).toBe(value)
  expect(angleOf(23, dial) % 360).toBe(0)
  // The gap runs from 162 to 198 degrees, so 175 is nearer to the right end and 185 to the left.
  expect(valueOn(175, dial)).toBe(30)
  expect(valueOn(185, dial)).toBe(16)
})
