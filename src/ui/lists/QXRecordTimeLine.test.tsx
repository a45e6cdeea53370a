/*
 * Tests the time line as a reader sees it: records grouped under days, their times, presses and
 * the closing line. The second test moves the clock past midnight and expects the day's name to
 * follow.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { AppStateStore } from '../../core/session/AppStateStore'
import { QXRecordTimeLine } from './QXRecordTimeLine'

/** The list draws what has room, and nothing has a size here. */
beforeEach(() => {
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(0, 0, 390, 200))
})
afterEach(() => void vi.restoreAllMocks())

test('records stand under their day, with the time in ms or as a text', async () => {
  const onPressItem = vi.fn()
  // Months count from 0, so this is 5 March. All dates are built in local time, which makes
  // “09:07” hold in any time zone.
  const time = new Date(2026, 2, 5, 9, 7, 3)
  const data = [
    { UTC: time.getTime(), bottomText: 'Opened' },
    { UTC: new Date(2026, 2, 5, 8).toISOString(), rightText: 'By hand', bottomText: 'Closed' },
    { UTC: new Date(2026, 2, 4, 23, 59).getTime(), bottomText: 'Rang' },
  ]
  render(<QXRecordTimeLine data={data} onPressItem={onPressItem} listFooterType="bottomLine" />)
  fireEvent.click(await screen.findByText('Rang'))
  // The index counts through all of `data`, although “Rang” is the first record under its day.
  expect(onPressItem).toHaveBeenCalledWith({ item: data[2], index: 2 })
  expect(screen.getAllByRole('heading')).toHaveLength(2)
  expect(screen.getByText('09:07')).toBeTruthy()
  expect(screen.getByLabelText('That’s everything')).toBeTruthy()
})

test('a page that stays open over night calls the evening “Yesterday” in the morning', async () => {
  // Only `Date` is faked: `findByText` waits with timers, which have to keep running.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 5, 23) })
  const list = (footer: 'loading' | 'bottomLine') => <QXRecordTimeLine data={data} listFooterType={footer} />
  const data = [{ UTC: Date.now(), bottomText: 'Rang' }]
  const { rerender } = render(list('loading'))
  rerender(list('bottomLine'))
  await screen.findByText('Today')
  act(() => AppStateStore._appStateChange('background'))
  vi.setSystemTime(new Date(2026, 2, 6, 8))
  // Changing the clock renders nothing by itself; the return to the foreground is what brings the
  // new day in.
  act(() => AppStateStore._appStateChange('active'))
  await screen.findByText('Yesterday')
  vi.useRealTimers()
})
