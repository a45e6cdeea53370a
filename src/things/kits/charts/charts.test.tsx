/*
 * Checks how a daily history, newest value first, is cut into calendar months and turned into
 * chart columns, oldest first. The first two tests use the plain functions with a fixed `now`; the
 * last renders `PeriodChart` and pages through it.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it } from 'vitest'
import { listMonths, monthPeriod, toChartsObj, toMonths, yearPeriod } from './months'
import { PeriodChart } from './PeriodChart'

/**
 * Repeated sums of 0.1 drift in floating point, so equal values also test the rounding of
 * `monthSumNum`.
 */
const days = (count: number) => Array.from({ length: count }, () => 0.1)

// The lengths add up to the count: 3 + 28 + 31 + 31 + 30 + 31 leaves 26 of 180 days for September.
it.each([
  ['2026-03-03T10:00', 180, [3, 28, 31, 31, 30, 31, 26]],
  ['2026-08-01T00:10', 34, [1, 31, 2]],
  ['2026-07-31T23:50', 31, [31]],
])('cuts the days before %s into the months of the calendar', (now, count, lengths) => {
  const months = toMonths(days(count), new Date(now))
  expect(months.map((month) => monthPeriod(month).columns.length)).toEqual(lengths)
  expect(months.map(({ monthSumNum }) => monthSumNum)).toEqual(lengths.map((length) => Math.round(length * 10) / 100))
})

it('keeps the latest days of the oldest month, and the order of the months over a new year', () => {
  const months = toMonths([1, 2, 3, 4], new Date('2026-01-02T12:00'))
  expect(monthPeriod(months[1]!).columns).toEqual([
    { label: '12/30', value: 4 },
    { label: '12/31', value: 3 },
  ])
  // January 2026 must precede December 2025, so the year has to be compared before the month.
  expect(listMonths(toChartsObj(months)).map(({ year, month }) => [year, month])).toEqual([
    [2026, 1],
    [2025, 12],
  ])
  expect(yearPeriod(months).columns).toEqual([
    { label: '25/12', value: 7 },
    { label: '26/01', value: 3 },
  ])
})

it('pages back to the oldest period and no further', () => {
  const periods = toMonths([1, 2, 3, 4], new Date('2026-01-02T12:00')).map(monthPeriod)
  render(<PeriodChart kinds={[{ kind: 'month', name: 'SHOW_TYPE_MONTH', label: 'ZFEM8_DATE', periods }]} />)
  const arrow = (name: string) => screen.getByRole('button', { name })
  const isOff = (name: string) => arrow(name).getAttribute('aria-disabled') === 'true'
  // `getByText` throws when the text is missing, so `expect.anything()` only fills its place.
  expect([screen.getByText('Date 01/02'), isOff('Later'), isOff('Earlier')]).toEqual([expect.anything(), true, false])
  fireEvent.click(arrow('Earlier'))
  expect([screen.getByText('Date 12/31'), isOff('Later'), isOff('Earlier')]).toEqual([expect.anything(), false, true])
})
