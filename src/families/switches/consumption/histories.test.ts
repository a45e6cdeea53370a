/*
 * Tests how the texts of histories become numbers, days and the rows of an export. Dates are
 * passed in, without a time zone, so the results are the same wherever the tests run.
 */
import { expect, it, test } from 'vitest'
import { addDays, histories, nameExport, readHistory, toDays, toRows } from './histories'

const { h186Days, outlet, hours, longHours } = histories

// F 99 is 15 + 0.99. In the six-character layout FF 99 99 is 255.9999 and rounds up to 256, while
// 00 00 01 rounds down to 0.
test.each([
  [hours, 'F99000', [15.99, 0]],
  [longHours, 'FF990105', [255.99, 1.05]],
  [h186Days, '0A0507FF9999000001'.padEnd(1116, '0'), [10.05, 256, 0]],
  [outlet, '0A05ff99'.padEnd(720, '0'), [10.05, 255.99]],
])('a valid history is read (%#)', (layout, text, first) => {
  expect(readHistory(text, layout).slice(0, first.length)).toEqual(first)
})

// 1110 characters split evenly but give only 185 days, so the count refuses them; 1115 and 1117
// leave a rest. Layouts without a fixed length still need at least one entry.
test.each([
  [h186Days, '0'.repeat(1115)],
  [h186Days, '0'.repeat(1117)],
  [h186Days, '0'.repeat(1110)],
  [outlet, '0'.repeat(719)],
  [outlet, '00Zz'.padEnd(720, '0')],
  [hours, '0000'],
  [longHours, ''],
  [longHours, undefined],
])('an invalid history is refused (%#)', (layout, text) => {
  expect(() => readHistory(text, layout)).toThrow('a history')
})

it('outlets are added up; one without a history counts as 0', () => {
  expect(addDays([[1.1, 1], [2.25, 0.1], [0.05, 0.2], []])).toEqual([3.4, 1.3])
  expect(addDays([])).toEqual([])
})

// At 00:30 only the first hour of today is running, so 30 values split into 1, 24 and the 5 latest
// hours of the oldest day.
it('today ends with the current hour', () => {
  const values = Array.from({ length: 30 }, (_, index) => index)
  const getHours = (now: string) =>
    toDays(values, new Date(now)).map((day) => [day[0]!.hour, day.at(-1)!.hour, day.length])
  expect(getHours('2026-07-21T00:30')).toEqual([
    ['01:00', '01:00', 1],
    ['01:00', '24:00', 24],
    ['20:00', '24:00', 5],
  ])
  expect(getHours('2026-07-21T23:30')[0]).toEqual(['01:00', '24:00', 24])
})

it('the exported table begins with the oldest hour', () => {
  const now = new Date('2026-07-01T01:10')
  // At 01:10 today has two hours, 0.5 and 0.25; the third value is yesterday's last hour.
  const rows = toRows(toDays([0.5, 0.25, 1], now), now)
  expect(rows).toEqual([
    { data: '2026/6/30', time: '23:00-24:00', 'consumption/KWh': 1 },
    { data: '2026/7/1', time: '00:00-01:00', 'consumption/KWh': 0.25 },
    { data: '2026/7/1', time: '01:00-02:00', 'consumption/KWh': 0.5 },
  ])
})

test.each([
  [8, 'UTC +8'],
  [-5, 'UTC -5'],
  [0, 'UTC 0'],
  ['../../x', 'UTC'],
  [undefined, 'UTC'],
])('the name of the exported table contains the time zone %s', (zone, end) => {
  expect(nameExport(2, zone, new Date('2026-07-01T12:00'))).toBe(`History_2026.06.30-2026.07.01_${end}`)
})
