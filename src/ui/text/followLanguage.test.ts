/*
 * Checks which direction and alignment a text gets, in English and then in Arabic, depending on
 * its letters and its given alignment.
 */
import { afterEach, expect, test } from 'vitest'
import { I18n } from '../../core/texts/I18n'
import { followLanguage } from './followLanguage'

// The language is shared by all users of `I18n`, so it is set back for the next test.
afterEach(() => I18n.setLanguage('en'))

test('in Arabic, a name in another script is still written from left to right, but aligned like the texts around it', () => {
  expect(followLanguage('Lamp', { textAlign: 'right' })).toBeUndefined()
  I18n.setLanguage('ar')
  const ownOrder = { writingDirection: 'ltr' }
  expect(followLanguage('2 lamps', undefined)).toEqual({ ...ownOrder, textAlign: 'right' })
  expect(followLanguage('客厅', { textAlign: 'center' })).toEqual({ ...ownOrder, textAlign: 'center' })
  expect(followLanguage('Lamp', { textAlign: 'right' })).toEqual({ ...ownOrder, textAlign: 'left' })
  expect(followLanguage('\u2068Lamp\u2069', undefined)).toEqual({ ...ownOrder, textAlign: 'right' })
  // Without the isolated name only Arabic letters remain, so the sentence runs from right to left.
  expect(followLanguage('\u2068Lamp\u2069: مصباح', undefined)).toEqual({ writingDirection: 'rtl' })
  for (const text of ['2 مصباح', '\u200fLamp مصباح', '--', undefined])
    expect(followLanguage(text, undefined)).toEqual({})
})
