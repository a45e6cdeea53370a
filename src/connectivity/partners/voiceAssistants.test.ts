/*
 * Checks the order in which platforms are listed for a region and country, and how a manual's
 * address is changed to the user's language.
 */
import { expect, test, vi } from 'vitest'
import { LanguageManager } from '../../core/texts/LanguageManager'
import { convertToCurrentLanguageUrl } from '../content/convertToCurrentLanguageUrl'
import { sortPlatforms } from './voiceAssistants'

test('platforms are sorted by region, but some come first in their own country', () => {
  const corpus = {
    alexa: { name: 'Alexa', orderEU: 2 },
    unsorted: { name: 'New' },
    google: { name: 'Google', orderEU: 1 },
    alice: { name: 'Alice', orderEU: 9, specialRule: { alwaysFirstInConutryList: ['+7'] } },
  }
  const order = (countryCode: string) => sortPlatforms(corpus, 'eu', countryCode).map(({ platform }) => platform)
  // Sorted by orderEU as 1, 2, 9; the platform without a number comes last.
  expect(order('+49')).toEqual(['google', 'alexa', 'alice', 'unsorted'])
  // The special rule for +7 outweighs Alice's 9, and the others keep their order.
  expect(order('+7')).toEqual(['alice', 'google', 'alexa', 'unsorted'])
})

// Only a whole path segment counts as the language: the en in /ten/ stays. French isn't among the
// offered languages, so that address stays as it is.
test.each([
  ['zh', 'https://a.test/en/manual.html', 'https://a.test/zh/manual.html'],
  ['zh', 'https://a.test/ten/open', 'https://a.test/ten/open'],
  ['fr', 'https://a.test/en/manual.html', 'https://a.test/en/manual.html'],
])('in %s the manual at %s is read at %s', (tag, url, expected) => {
  vi.spyOn(LanguageManager, 'getLanguageTag').mockReturnValue(tag)
  expect(convertToCurrentLanguageUrl(url, 'en', ['en', 'zh'])).toBe(expected)
})
