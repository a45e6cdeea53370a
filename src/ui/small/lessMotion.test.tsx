/*
 * Checks the duration that reaches the real `Animated.timing` before, during and after reduced
 * motion.
 */
import { AccessibilityInfo, Animated } from 'react-native'
import { expect, test, vi } from 'vitest'
import { followLessMotion } from './lessMotion.ts'

test('animations end at once while the phone is set to reduce motion', () => {
  vi.spyOn(AccessibilityInfo, 'isReduceMotionEnabled').mockResolvedValue(false)
  const listen = vi.spyOn(AccessibilityInfo, 'addEventListener').mockReturnValue({ remove: () => undefined } as never)
  // Must come before `followLessMotion`, which keeps the `timing` it finds and passes calls on to
  // it.
  const timing = vi.spyOn(Animated, 'timing')
  const stop = followLessMotion()
  // Looks up `Animated.timing` anew at each call, so it meets the replacement.
  const slide = () => Animated.timing(new Animated.Value(0), { toValue: 1, duration: 200, useNativeDriver: false })
  slide()
  ;(listen.mock.calls[0]![1] as unknown as (isWanted: boolean) => void)(true)
  slide()
  stop()
  slide()
  expect(timing.mock.calls.map(([, { duration }]) => duration)).toEqual([200, 0, 200])
})
