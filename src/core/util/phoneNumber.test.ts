/*
 * Checks how typed and copied phone numbers become a dialling code and plain digits. The tests go
 * through `tidyNumber`, which cleans while typing, and `readPhoneNumber`, which builds on it and
 * is awaited because it loads the table of countries on demand.
 */
import { expect, test } from 'vitest'
import { readPhoneNumber, tidyNumber } from './phoneNumber'

test.each([
  '9171234567',
  '09171234567',
  '639171234567',
  '+639171234567',
  '00 63 917 123 4567',
  '+63 (0)917-123 45 67',
  '٠٩١٧١٢٣٤٥٦٧',
  '۹۱۷۱۲۳۴۵۶۷',
  '\u202a+63\u00a0917\u2011123\u20114567\u202c ',
])('%s is one number in the Philippines', async (text) => {
  // Each spelling must give exactly this pair, as the cloud gets both parts separately.
  expect(await readPhoneNumber(text, '+63')).toEqual({ countryCode: '+63', number: '9171234567' })
})

test('typed digits become plain ones, unless the text may become an e-mail address', () => {
  // Signs are ignored for the check but stay in the result, so "+63 917-1" loses only its blank.
  // One letter or "@" returns the whole text untouched, with its Arabic digit.
  expect(['٠٩١٧ ', '+63 917-1', '7.', 'me 7', '٧@a.b'].map(tidyNumber)).toEqual([
    '0917',
    '+63917-1',
    '7.',
    'me 7',
    '٧@a.b',
  ])
})

test('a number with a dialling code keeps it; unknown numbers stay as they are', async () => {
  expect(await readPhoneNumber('+63 917 123 4567', '+1')).toEqual({ countryCode: '+63', number: '9171234567' })
  // "0555" is too short to be possible there, so it comes back with its zero and the given
  // country.
  expect(await readPhoneNumber('0555', '+63')).toEqual({ countryCode: '+63', number: '0555' })
  // A "+" needs at least one digit after it.
  expect(await Promise.all(['me@a.b', '', '12a', '+'].map((text) => readPhoneNumber(text, '+63')))).toEqual([
    undefined,
    undefined,
    undefined,
    undefined,
  ])
})
