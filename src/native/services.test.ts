/*
 * Checks that two overlapping holds switch the screen on once and off once.
 */
import { NativeModules } from 'react-native'
import { expect, test, vi } from 'vitest'
import { keepAwake } from './services'

test('the screen stays on until nothing needs it any more', () => {
  const keepScreenAwake = vi.spyOn(NativeModules['PhoneModule'], 'keepScreenAwake').mockImplementation(() => undefined)
  const ends = [keepAwake(), keepAwake()]
  ends[0]!()
  // Ending the same hold twice must not use up the other one.
  ends[0]!()
  expect(keepScreenAwake.mock.calls).toEqual([[true]])
  ends[1]!()
  expect(keepScreenAwake.mock.calls).toEqual([[true], [false]])
})
