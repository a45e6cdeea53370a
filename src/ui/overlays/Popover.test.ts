/*
 * Checks the arithmetic of `placePopover` without rendering: the choice of side, the limits at the
 * window's edges, the alignment and its mirroring. The control is 40 by 40 and the gap 0.
 */
import { afterEach, expect, test } from 'vitest'
import { I18n } from '../../core/texts/I18n'
import { placePopover } from './Popover'

const app = { x: 0, y: 0, width: 400, height: 800 }
const size = { width: 200, height: 100 }
/** Where the popover of a control at this place opens. */
const place = (x: number, y: number, options: object = {}) =>
  placePopover({ from: { x, y, width: 40, height: 40 }, size, app, directionInsets: 0, ...options })

// The language is shared state, so the Arabic set below must not outlast its test.
afterEach(() => I18n.setLanguage('en'))

// At x 370 the centred popover wants left 290 but is held at 400 - 12 - 200 = 188. At y 700 only
// 800 - 12 - 740 = 48 remain below, too little for a height of 100, so it opens above.
test.each([
  ['below the control and centred on it', place(180, 300), { side: 'down', top: 340, left: 100 }],
  ['inside the window', place(370, 300), { left: 188 }],
  ['above when it would leave the window below', place(180, 700), { side: 'up', top: 600 }],
  ['below when it would leave the window above', place(180, 50, { direction: 'up' }), { side: 'down', top: 90 }],
  ['from the start edge', place(100, 300, { align: 'start' }), { left: 100 }],
  ['in a column of a wide window', place(1180, 300, { app: { ...app, x: 1000 } }), { left: 100 }],
  ['to the end edge', place(300, 300, { align: 'end' }), { left: 140 }],
])('a popover stands %s', (_, placed, expected) => expect(placed).toMatchObject(expected))

test('start and end change places in languages that are read from right to left', () => {
  I18n.setLanguage('ar')
  // `start` now means the right edges: 300 + 40 - 200 = 140.
  expect([place(300, 300, { align: 'start' }).left, place(100, 300, { align: 'end' }).left]).toEqual([140, 100])
})
