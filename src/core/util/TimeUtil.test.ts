import { afterEach, expect, test } from 'vitest'
import { I18n } from '../texts/I18n'
import { TimeUtil } from './TimeUtil'

afterEach(() => I18n.setLanguage('en'))

test('weekdays are a list, and one text in Chinese', () => {
  expect(TimeUtil.getWeekString([0, '1'])).toEqual(['Sunday', 'Monday'])
  expect([0, 6, 7].map(TimeUtil.getWeekName)).toEqual(['Sun', 'Sat', ''])
  I18n.translations['zh-Hans'] = I18n.translations['zh']!
  I18n.setLanguage('zh-Hans')
  expect(TimeUtil.getWeekString(['0', '1'])).toBe('周一,日')
  expect(TimeUtil.getWeekString([0, 1])).toBe('周日,一')
  delete I18n.translations['zh-Hans']
})
