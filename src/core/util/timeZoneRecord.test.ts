/*
 * Checks the clock rules that are derived for devices against the real zones of the JavaScript
 * engine. Each zone gets its own offset reader, which takes the place of the phone's clock, so the
 * result doesn't depend on where the tests run.
 */
import { expect, test } from 'vitest'
import { getCurrentTimeZoneData } from './timeZoneRecord'

/** Returns a function that computes how many minutes the zone is ahead of UTC at a time. */
const createOffsetReader = (timeZone: string) => (time: number) => {
  // `longOffset` gives names such as "GMT-05:00", and a bare "GMT" at zero, which the fallback
  // below reads as 0.
  const format = new Intl.DateTimeFormat('en', { timeZone, timeZoneName: 'longOffset' })
  const name = format.formatToParts(time).find(({ type }) => type === 'timeZoneName')!.value
  const [, sign, hours, minutes] = /GMT([+-])(\d+):(\d+)/.exec(name) ?? ['', '+', '0', '0']
  // The sign counts for hours and minutes together: "-03:30" is -210, not -150.
  return Number(`${sign}1`) * (60 * Number(hours) + Number(minutes))
}

// Rules give the local time before the change. New York's clocks go back at 2:00 summer time,
// hence "/2". In 2026 Sydney's change on 5 April is in week 1, as 5 / 7 rounds up to 1.
test.each([
  ['America/New_York', { stdOffset: -300, dstOffset: -240, dstStartRule: 'M3.2.0/2', dstEndRule: 'M11.1.0/2' }],
  ['Europe/Berlin', { stdOffset: 60, dstOffset: 120, dstStartRule: 'M3.5.0/2', dstEndRule: 'M10.5.0/3' }],
  ['Australia/Sydney', { stdOffset: 600, dstOffset: 660, dstStartRule: 'M10.1.0/2', dstEndRule: 'M4.1.0/3' }],
  ['Asia/Kolkata', { stdOffset: 330 }],
])('the clocks of %s', (zone, record) => {
  // The fixed time in June 2026 decides the year whose changes are searched.
  expect(getCurrentTimeZoneData(createOffsetReader(zone), zone, Date.UTC(2026, 5))).toEqual({ tzName: zone, ...record })
})
