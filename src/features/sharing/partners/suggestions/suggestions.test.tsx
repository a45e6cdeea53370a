/*
 * Leads one suggestion through dismiss and reconsider, with times given as days after a fixed
 * start, so the result doesn't depend on the clock. The steps follow the order in the app: a
 * hidden suggestion is reconsidered before it can be dismissed again.
 */
import { expect, test } from 'vitest'
import { dismiss, reconsider, type Suggestion } from './suggestions'

const day = 86_400_000
/**
 * Months count from 0, so this is noon on the last of January. A month later there is no 31st,
 * which makes addMonth step back to the last of February, 28 days on.
 */
const start = new Date(2026, 0, 31, 12).getTime()
const fresh: Suggestion = {
  partner: 'hue',
  type: 'Philips Hue',
  installed: true,
  netShow: true,
  sort: 1,
  hidden: false,
  hiddenCountInMonth: 0,
}
const isHidden = (suggestion: Suggestion, days: number) => reconsider(suggestion, start + days * day).hidden

test('a dismissed suggestion comes back after a week, and one that was dismissed twice when its month is over', () => {
  const once = dismiss(fresh, start)
  expect([6.9, 7].map((days) => isHidden(once, days))).toEqual([true, false])
  // On day 15 the week since day 8 has passed, but two dismissals keep it hidden until the month
  // ends on day 28.
  const twice = dismiss(reconsider(once, start + 7 * day), start + 8 * day)
  expect([15, 27, 28].map((days) => isHidden(twice, days))).toEqual([true, true, false]) // until the last of February
  // Day 28 ends the month but is only 3 days after the second dismissal; day 32 completes the
  // week.
  const late = dismiss(reconsider(once, start + 7 * day), start + 25 * day)
  expect([28, 32].map((days) => isHidden(late, days))).toEqual([true, false])
  // The new month begins with the latest dismissal, which counts as its first.
  expect(reconsider(late, start + 32 * day)).toMatchObject({ firstHiddenTime: start + 25 * day, hiddenCountInMonth: 1 })
})
