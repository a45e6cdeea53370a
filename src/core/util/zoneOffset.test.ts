/*
 * Checks offsets at times with odd seconds and across midnight.
 */
import { expect, it } from 'vitest'
import { getZoneOffset } from './zoneOffset'

// Seconds are cut from both sides before they are compared. In Kathmandu 18:20 UTC is already
// 00:05 of the next day, in St John's 03:00 is still 23:30 of the day before, so the date must
// count too.
it.each([
  ['Europe/Berlin', '2026-01-15T12:00:45.500Z', 60],
  ['Europe/Berlin', '2026-07-15T23:59:59.999Z', 120],
  ['UTC', '2026-01-15T00:00:47Z', 0],
  ['Asia/Kathmandu', '2026-01-15T18:20:31Z', 345],
  ['America/St_Johns', '2026-01-15T03:00:45Z', -210],
])('the distance of %s from UTC is a whole number of minutes, at any second', (zone, time, offset) => {
  expect(getZoneOffset(zone, Date.parse(time))).toBe(offset)
})
