import { reaction } from 'mobx'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { AppStateStore } from '../session/AppStateStore'
import { learnTime, nextFullHour, now } from './now'
import { startOfMinute, startOfToday } from './today'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 4, 4, 23, 59) }))
afterEach(() => void vi.useRealTimers())

const second = 1000
/** Receives an answer from a cloud whose clock is `behind` the phone's; it was requested `lag` ms ago. */
const learnFrom = (behind: number, lag = 200) =>
  learnTime(new Date(Date.now() - lag / 2 - behind).toUTCString(), Date.now() - lag)

test('a phone with the right time keeps it; one with a wrong clock takes the cloud’s', () => {
  for (const lag of [0, 50, 20_000]) learnFrom(0, lag)
  expect(now()).toBe(Date.now())
  for (const behind of [600, -600].map((seconds) => seconds * second)) {
    learnFrom(behind)
    expect(Math.abs(now() - Date.now() + behind)).toBeLessThan(1.2 * second)
  }
  const learnt = now()
  learnTime('no date', 0)
  learnTime(null, 0)
  learnTime(new Date(0).toUTCString(), Date.now() + 1) // the clock was set back while the answer was on its way
  expect(now()).toBe(learnt)
  learnFrom(0)
})

test('pages that show the day change at midnight', () => {
  const seen = vi.fn()
  const stop = reaction(() => startOfToday(), seen)
  vi.advanceTimersByTime(50 * second)
  expect(seen).not.toHaveBeenCalled()
  vi.advanceTimersByTime(15 * second)
  expect(seen).toHaveBeenCalledTimes(1)
  stop()
  expect(vi.getTimerCount()).toBe(0)
})

test('a phone that has slept shows the new day as soon as the app is opened', () => {
  const seen = vi.fn()
  const stops = [startOfToday, startOfMinute].map((read) => reaction(read, seen))
  AppStateStore._appStateChange('background')
  vi.setSystemTime(new Date(2026, 4, 5, 7, 30)) // its timers stood still
  expect(seen).not.toHaveBeenCalled()
  AppStateStore._appStateChange('active')
  expect(seen.mock.calls.map(([time]) => time)).toEqual([+new Date(2026, 4, 5), +new Date(2026, 4, 5, 7, 30)])
  vi.advanceTimersByTime(60 * second)
  expect(seen).toHaveBeenCalledTimes(3)
  for (const stop of stops) stop()
  expect(vi.getTimerCount()).toBe(0)
})

test('the next full hour may be tomorrow', () => {
  expect(new Date(nextFullHour())).toEqual(new Date(2026, 4, 5))
})
