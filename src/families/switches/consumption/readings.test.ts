/*
 * Pins the text expected for a live reading at several sizes, for zero and for undefined.
 */
import { expect, test } from 'vitest'
import { toLive } from './readings'

test.each([
  [44.75, '45'],
  [9.97, '10'],
  [8.26, '8.3'],
  [0.04, '0.04'],
  [0, '0'],
  [undefined, '--'],
])('a live reading of %s stands as %s', (value, text) => expect(toLive(value)).toBe(text))
