/*
 * Checks the wording of countdowns; the name's `$&`, special to `String.replace`, must appear
 * unchanged.
 */
import { expect, test } from 'vitest'
import { describeDelay } from './delay'

test.each([
  [{ outlet: 0, minutes: 5, isOn: false }, 'Off in 5 min'],
  [{ outlet: 1, minutes: 90, isOn: true }, 'Bar $&: on in 1 h 30 min'],
  [{ outlet: 255, minutes: 1, isOn: true }, 'All channels: on in 1 min'],
])('%o', (delay, text) => expect(describeDelay(delay, 'Bar $&')).toBe(text))
