/*
 * Checks the order that `SortableRows` gives for drags, steps and changed rows, without drawing
 * anything.
 */
import { expect, test } from 'vitest'
import { SortableRows } from './SortableRows'

const rowsOf = (text: string, height = 10) => new SortableRows([...text], height)
const order = (rows: SortableRows) => rows.keys.join('')

// Without c, the middles of a, b, d, e lie at 5, 15, 25, 35. The row goes before the first middle
// at or below its top edge: 24 stops at d, 26 at e.
test.each([
  ['rests in its own place', 20, 'abcde'],
  ['keeps its place until it covers half of the next row', 24, 'abcde'],
  ['passes the next row', 26, 'abdce'],
  ['passes the one before', 14, 'acbde'],
  ['goes to the top', -30, 'cabde'],
  ['goes to the end', 400, 'abdec'],
])('a lifted row %s', (_name, top, expected) => {
  const rows = rowsOf('abcde')
  rows.lift('c')
  rows.carryTo(top)
  expect(order(rows)).toBe(expected)
  expect(rows.drop()).toBe(expected !== 'abcde')
})

test('rows of different heights', () => {
  const rows = rowsOf('abc')
  rows.measure('b', 100)
  expect([...rows.tops.values()]).toEqual([0, 10, 110, 120])
  rows.lift('a')
  // Without a, the middle of b is at 50, so 40 stays above it and 60 passes it.
  rows.carryTo(40)
  expect(order(rows)).toBe('abc')
  rows.carryTo(60)
  expect(order(rows)).toBe('bac')
})

test('rows that are added or removed while one is dragged don’t change the new order; Escape restores the old one', () => {
  const rows = rowsOf('abcd')
  rows.lift('d')
  rows.step(-1)
  rows.step(-1)
  rows.show([...'abde'])
  expect(order(rows)).toBe('adbe')
  rows.cancel()
  expect(order(rows)).toBe('abcd')
})
