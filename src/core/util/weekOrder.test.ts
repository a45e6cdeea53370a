/*
 * Checks that the week starts on the day usual for the language and still holds each weekday once.
 */
import { afterEach, expect, test } from 'vitest'
import { I18n } from '../texts/I18n'
import { getWeekOrder } from './weekOrder'

// The language is shared by all tests, so it is set back after each.
afterEach(() => I18n.setLanguage('en'))

test.each([
  ['en', 0],
  ['de', 1],
  ['zh', 1],
  ['zh-Hant', 0],
  ['ar', 6],
])('a week in %s begins with day %i', (language, first) => {
  I18n.setLanguage(language)
  const days = getWeekOrder()
  // Sorting a copy shows that no day is missing or doubled: Arabic gives 6, 0, 1, 2, 3, 4, 5.
  expect([days[0], [...days].sort()]).toEqual([first, [0, 1, 2, 3, 4, 5, 6]])
})
