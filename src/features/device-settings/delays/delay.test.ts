import { expect, test } from 'vitest'
import { describeDelay } from './delay'

test.each([
  [{ outlet: 0, minutes: 5, isOn: false }, 'In 5 min: off'],
  [{ outlet: 1, minutes: 90, isOn: true }, 'In 1 h 30 min: Bar $& on'],
  [{ outlet: 255, minutes: 1, isOn: true }, 'In 1 min: all channels on'],
])('%o', (delay, text) => expect(describeDelay(delay, 'Bar $&')).toBe(text))
