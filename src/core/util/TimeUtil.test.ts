import { afterEach, expect, test, vi } from 'vitest'
import { I18n } from '../texts/I18n'
import { readMoment, TimeUtil } from './TimeUtil'

afterEach(() => I18n.setLanguage('en'))

test('weekdays are a list, but a single text in Chinese', () => {
  expect(TimeUtil.getWeekString([0, '1'])).toEqual(['Sunday', 'Monday'])
  expect([0, 6, 7].map(TimeUtil.getWeekName)).toEqual(['Sun', 'Sat', ''])
  I18n.translations['zh-Hans'] = I18n.translations['zh']!
  I18n.setLanguage('zh-Hans')
  expect(TimeUtil.getWeekString(['0', '1'])).toBe('周一,日')
  expect(TimeUtil.getWeekString([0, 1])).toBe('周日,一')
  delete I18n.translations['zh-Hans']
})

test('a time may come as a number, digits or a date; the day is only written if it isn’t today', () => {
  const moment = new Date(2026, 4, 3, 8, 5, 9).getTime()
  const forms = [moment, String(moment), new Date(moment).toISOString()]
  expect(forms.map(readMoment)).toEqual([moment, moment, moment])
  expect([0, '0', '', 'soon', null, -1, 1e20].map(readMoment)).toEqual(Array(7).fill(undefined))
  vi.useFakeTimers({ now: moment + 3_600_000, toFake: ['Date'] })
  expect(TimeUtil.getLastTime(moment)).toBe('08:05')
  vi.setSystemTime(moment + 86_400_000 * 9)
  expect(TimeUtil.getLastTime(moment)).toBe('Sun 3 May, 08:05')
  vi.useRealTimers()
})
