/*
 * Checks the wording of dates, times, lengths, readings and lists in several languages. Clock,
 * language and spies are global state, which the tests change and the hook below restores after
 * each of them.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { I18n } from '../texts/I18n'
import { LanguageManager } from '../texts/LanguageManager'
import { writeDate, writeDay, writeLength, writeList, writeMoment, writeMonth, writeReading, writeTime } from './words'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  I18n.setLanguage('en')
})

test('near days have names, and dates in another year have that year', () => {
  // Two days before the new year, so that one set of days covers both years.
  vi.useFakeTimers({ now: new Date(2026, 11, 30, 12) })
  // Days beyond 31 run on into January: 32 is 1 January 2027.
  const at = (day: number, hour = 0) => new Date(2026, 11, day, hour, 5)
  // At 23:05 a day still counts by its calendar date, not by the hours between.
  expect([29, 30, 31].map((day) => writeDay(at(day, 23)))).toEqual(['Yesterday', 'Today', 'Tomorrow'])
  expect(writeMoment(at(24, 7))).toBe('Thu 24 Dec, 07:05')
  expect([at(32), at(24)].map(writeDate)).toEqual(['1 Jan 2027', '24 Dec'])
  expect([writeMonth(at(32)), writeMonth(at(24)), writeMonth(at(32), true)]).toEqual([
    'January 2027',
    'December',
    'Jan',
  ])
  I18n.setLanguage('ar')
  expect(writeMoment(at(30, 7))).toBe('اليوم، 07:05')
  // Only the tag becomes Greek, which is what date formats go by. December is formatted with its
  // year, which is then cut off, to get the nominative.
  vi.spyOn(LanguageManager, 'getLanguageTag').mockReturnValue('el')
  expect([24, 32].map((day) => writeMonth(at(day)))).toEqual(['Δεκέμβριος', 'Ιανουάριος 2027'])
})

test('an invalid time is shown as “--”', () => {
  // 1e21 milliseconds is beyond the range of a JavaScript date.
  expect([writeDay, writeDate, writeTime, writeMoment].map((write) => write(1e21))).toEqual(Array(4).fill('--'))
})

test('dates have the same digits as times, also on phones that write others', () => {
  // `format` is a getter that returns a function, so the spy replaces the getter and hands out a
  // function with Arabic digits.
  vi.spyOn(Intl.DateTimeFormat.prototype as { format: unknown }, 'format', 'get').mockReturnValueOnce(() => '٢٤ ديسمبر')
  expect(writeDate(new Date(2026, 11, 24))).toBe('24 ديسمبر')
})

// 60.1 % 60 is slightly more than 0.1, so seconds are rounded to thousandths. Parts that are zero
// are left out, but 0 itself keeps its minutes.
test.each([
  [5400, '1 h 30 min'],
  [0.5, '0.5 s'],
  [90, '1 min 30 s'],
  [60.1, '1 min 0.1 s'],
  [0, '0 min'],
])('%d seconds are %s', (seconds, text) => expect(writeLength(seconds)).toBe(text))

test('readings are written with their unit, lists with “and”', () => {
  expect([writeReading(21.5, '℃'), writeReading(45, '%'), writeReading(undefined, '℃')]).toEqual([
    '21.5 ℃',
    '45%',
    '--',
  ])
  const rooms = ['Hall', 'Kitchen', 'Porch']
  expect([0, 1, 2, 3].map((count) => writeList(rooms.slice(0, count)))).toEqual([
    '',
    'Hall',
    'Hall and Kitchen',
    'Hall, Kitchen and Porch',
  ])
  I18n.setLanguage('zh')
  expect(writeList(rooms)).toBe('Hall、Kitchen和Porch')
})

test('Spanish changes its "and" before a word with the same sound', () => {
  I18n.setLanguage('es')
  // The pattern replaces every text, so the test depends on the rule for "y" alone. "Hielera"
  // keeps "y", because "hie" doesn't begin with a plain "i" sound.
  vi.spyOn(I18n, 't').mockReturnValue('{{others}} y {{last}}')
  const join = (last: string) => writeList(['Lámpara', last])
  expect(['Interruptor', 'Hielera', 'Mesa'].map(join)).toEqual([
    'Lámpara e Interruptor',
    'Lámpara y Hielera',
    'Lámpara y Mesa',
  ])
})
