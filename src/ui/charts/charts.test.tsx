/*
 * Checks the way of daily values through the charts: `toMonths` sorts them, `monthPeriod` and
 * `yearPeriod` make periods of them, and components draw such periods and plans. Some tests call
 * the plain functions; others render components and look for texts, roles and SVG shapes. Tests
 * that change the clock or the language set it back when they end, since both are shared.
 */
import { createEvent, fireEvent, render, screen } from '@testing-library/react'
import { expect, it, onTestFinished, vi } from 'vitest'
import { I18n } from '../../core/texts/I18n'
import { ChartCard } from './ChartCard'
import { ChartView } from './ChartView'
import { listMonths, monthPeriod, toChartsObj, toMonths, yearPeriod } from './months'
import { PeriodChart } from './PeriodChart'
import { findTicks } from './plan'

const days = (count: number) => Array.from({ length: count }, () => 0.1)

// Values count back from today, so the first length is the day of the month: on 3 March, 180
// values fill 3 + 28 + 31 + 31 + 30 + 31 = 154 days, and 26 remain for September. The times just
// after and before midnight must not move a value to a neighbouring day.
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
  // 1 and 2 belong to 2 and 1 January, 3 and 4 to 31 and 30 December, hence the sums 3 and 7
  // below.
  const months = toMonths([1, 2, 3, 4], new Date('2026-01-02T12:00'))
  expect(monthPeriod(months[1]!).columns).toEqual([
    { label: '12/30', value: 4 },
    { label: '12/31', value: 3 },
  ])
  expect(listMonths(toChartsObj(months)).map(({ year, month }) => [year, month])).toEqual([
    [2026, 1],
    [2025, 12],
  ])
  expect(yearPeriod(months).columns).toEqual([
    { label: '25/12', value: 7 },
    { label: '26/01', value: 3 },
  ])
})

it('“Earlier” leads back to the oldest period and no further; each length of period keeps its place', () => {
  vi.setSystemTime(new Date('2026-01-02T12:00')) // days of other years are shown with their year
  onTestFinished(() => void vi.useRealTimers())
  const periods = toMonths([1, 2, 3, 4], new Date()).map(monthPeriod)
  const kinds = [
    { kind: 'month', name: 'SHOW_TYPE_MONTH', periods },
    { kind: 'year', name: 'SHOW_TYPE_YEAR', periods: periods.slice(0, 1) },
  ] as const
  render(<PeriodChart title="Energy" kinds={kinds} />)
  const arrow = (name: string) => screen.getByRole('button', { name })
  const isOff = (name: string) => arrow(name).getAttribute('aria-disabled') === 'true'
  // `getByText` throws when nothing matches, so `expect.anything()` merely fills its place beside
  // the two states.
  expect([screen.getByText('2 Jan'), isOff('Later'), isOff('Earlier')]).toEqual([expect.anything(), true, false])
  fireEvent.click(arrow('Earlier'))
  expect([screen.getByText('31 Dec 2025'), isOff('Later'), isOff('Earlier')]).toEqual([expect.anything(), false, true])
  fireEvent.click(screen.getByText('Year'))
  fireEvent.click(screen.getByText('Month'))
  // Going to Year and back must not reset the months to the newest one.
  screen.getByText('31 Dec 2025')
})

// One value of 22 would give an empty range, so the top is raised to 23. The range from -3.2 to
// 24.9 widens to -10 to 30 in steps of 10. Amounts begin at 0, and a highest amount of 0 is
// replaced by 1.
it.each([
  ['readings', [22.3, 22.7], false, [22, 22.2, 22.4, 22.6, 22.8, 23]],
  ['one value', [22], false, [22, 22.2, 22.4, 22.6, 22.8, 23]],
  ['wide readings', [-3.2, null, 24.9], false, [-10, 0, 10, 20, 30]],
  ['amounts', [1.2, 3.4], true, [0, 1, 2, 3, 4]],
  ['nothing used', [0], true, [0, 0.2, 0.4, 0.6, 0.8, 1]],
])('the steps of %s are round', (_, values, isColumns, ticks) =>
  expect(findTicks({ lines: [{ values }], isColumns })).toEqual(ticks),
)

it.each([
  [120, 1],
  [600, 0],
])('a touch of %i ms opens the whole history %i times, however busy the phone is', (stay, opened) => {
  const tapped = vi.fn()
  const labels = ['1', '2']
  const data = [labels.map((label) => ({ label, value: 1 }))]
  render(
    <ChartView
      size={[300, 200]}
      xAxis={{ labels }}
      yAxis={{ labels: [0, 1] }}
      data={data}
      touchesCallback={{ tapped }}
    />,
  )
  const finger = { identifier: 1, clientX: 100, clientY: 50, pageX: 100, pageY: 50 }
  const touch = (how: 'touchStart' | 'touchEnd', at: number) => {
    const event = createEvent[how](screen.getByRole('slider'), { changedTouches: [finger], touches: [finger] })
    // An event's `timeStamp` has no setter, so a plain assignment wouldn't change it.
    Object.defineProperty(event, 'timeStamp', { value: at })
    fireEvent(screen.getByRole('slider'), event)
  }
  touch('touchStart', 1000)
  // The clock jumps five seconds ahead between the two events, so a duration taken from it would
  // turn the tap of 120 ms into a long touch.
  const heardAt = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 5000)
  touch('touchEnd', 1000 + stay)
  heardAt.mockRestore()
  expect(tapped).toHaveBeenCalledTimes(opened)
})

it('has the decimal sign of the language at its axis, above it and for screen readers', () => {
  I18n.setLanguage('de')
  onTestFinished(() => I18n.setLanguage('en'))
  const plan = { labels: ['1', '2'], lines: [{ values: [22.3, 22.7] }] }
  render(<ChartCard label="Temperatur" unit="℃" plan={plan} />)
  expect(screen.getByText('22,4')).toBeTruthy()
  expect(screen.getByText('22,7')).toBeTruthy()
  expect(screen.getByLabelText('Temperatur 22,7 ℃')).toBeTruthy()
  expect(screen.getByRole('slider').getAttribute('aria-valuetext')).toBe('2, 22,7 ℃')
})

it('names units as the language writes them', () => {
  I18n.setLanguage('uk')
  onTestFinished(() => I18n.setLanguage('en'))
  render(<ChartCard label="Енергія" unit="kWh" plan={{ labels: ['1'], lines: [{ values: [12] }] }} />)
  expect(screen.getByText('кВт·год')).toBeTruthy()
  expect(screen.getByLabelText('Енергія 12 кВт·год')).toBeTruthy()
})

it('draws the line for comparison dashed', () => {
  const lines = [
    { values: [1, 2], name: 'Now' },
    { values: [2, 3], name: 'Before', isDashed: true },
  ]
  const { container } = render(<ChartCard label="Energy" unit="kWh" plan={{ labels: ['1', '2'], lines }} />)
  // `Lines` sets a stroke join on its paths, which tells them from the lines of the axes; they
  // come in the order of the series.
  const drawn = [...container.querySelectorAll('path[stroke-linejoin]')]
  expect(drawn.map((path) => path.hasAttribute('stroke-dasharray'))).toEqual([false, true])
})

it('draws a value without neighbours as a dot, such as that of a month’s first day', () => {
  const lines = [{ values: [5, null, null] }, { values: [1, 2, 3] }]
  const { container } = render(<ChartCard label="Energy" unit="kWh" plan={{ labels: ['1', '2', '3'], lines }} />)
  // 5 has no neighbour on either side, while 1, 2 and 3 form a line, so one circle is expected.
  expect(container.querySelectorAll('path[stroke-linejoin] ~ circle')).toHaveLength(1)
})
