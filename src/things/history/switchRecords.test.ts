/*
 * Checks the texts for switches whose records list new states in `opsSwitchs`, with channels named
 * by tags or by number.
 */
import { expect, test } from 'vitest'
import { getMultiChannelActionStr, getSingleChannelActionStr } from './switchRecords'

const tags = { channelName: ['Lamp', 'Fan', 'Shelf', 'Door'].map((name) => ({ name })) }
const record = (...words: string[]) => ({
  opsSwitchs: JSON.stringify(words.map((word, outlet) => ({ outlet, switch: word }))),
})

// The device has 4 channels in each row, so three that are on get listed by name and don't count
// as "All on".
test.each([
  [
    'the channels in the state of the first one, then the others',
    record('on', 'on', 'off', 'on'),
    tags,
    'Lamp, Fan and Door on, Shelf off',
  ],
  ['all at once', record('off', 'off', 'off', 'off'), tags, 'All off'],
  ['each of some', record('on', 'on', 'on'), { channelName: [] }, 'Channel 1, Channel 2 and Channel 3 on'],
  ['nothing', record(), tags, ''],
  ['nothing of what it can’t read', { opsSwitchs: '{' }, tags, ''],
])('a record of several channels names %s', (_, entry, names, words) => {
  expect(getMultiChannelActionStr(entry, 4, names)).toBe(words)
})

test('a record of one channel has its new state and the cause', () => {
  expect(getSingleChannelActionStr({ ...record('on'), triggerType: 7 }, (type) => `by ${type}`)).toBe('On    by 7')
  // The four spaces that separate state and cause stay even if there is no cause to follow.
  expect(getSingleChannelActionStr(record('off'))).toBe('Off    ')
  expect(getSingleChannelActionStr({})).toBe('')
})
