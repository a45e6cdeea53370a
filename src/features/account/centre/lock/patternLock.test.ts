/*
 * Checks the stored side of the lock: how a pattern is kept, replaced, counted against and
 * forgotten. The tests use the real user store and fake only the date, so a lock-out can pass
 * without waiting.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { secureStorage } from '../../../../core/storage/secureStorage'
import { addDot } from './dots'
import { patternLock } from './patternLock'

const { PASSWORD, PASSWORD_SWITCH, FORGET_PASSWORD } = currentUserStore.GESTURE_MAP

beforeEach(() => {
  // Timers stay real, so that asynchronous storage work isn't held up.
  vi.useFakeTimers({ toFake: ['Date'], now: 1_700_000_000_000 })
  currentUserStore.email = 'me@a.b'
})
afterEach(async () => {
  vi.useRealTimers()
  await currentUserStore.clear()
})

test('the pattern itself is never stored; one that an older version has stored is replaced', async () => {
  // Writes the plain pattern past patternLock, as the older version left it. The isOn call below
  // is enough to have it replaced.
  await currentUserStore.setGestureParams('12357896', PASSWORD)
  await currentUserStore.setGestureParams(true, PASSWORD_SWITCH)
  expect(await patternLock.isOn()).toBe(true)
  expect(JSON.stringify(await currentUserStore.getGestureParams(PASSWORD))).not.toContain('12357896')
  expect(await patternLock.check('12357896')).toBe(true)

  await expect(patternLock.set('7896')).rejects.toThrow() // the old one wasn't drawn before
  patternLock.allowChange(true)
  await patternLock.set('7896')
  patternLock.allowChange(false)
  // Five tries less this one leave 4.
  expect(await patternLock.check('12357896')).toBe(4)
  expect(await patternLock.check('7896')).toBe(true)
})

test('after five wrong patterns none is accepted for 30 s, not even the right one', async () => {
  await patternLock.set('1235')
  for (const left of [4, 3, 2, 1, 0]) expect(await patternLock.check('9999')).toBe(left)
  const end = Date.now() + 30_000
  // The right pattern gets 0 as well, and trying it doesn't move the end.
  expect([await patternLock.getLockOutEnd(), await patternLock.check('1235')]).toEqual([end, 0])
  // The end itself no longer belongs to the lock-out, and the count starts afresh from there.
  vi.setSystemTime(end)
  expect(await patternLock.getLockOutEnd()).toBe(0)
  expect(await patternLock.check('9999')).toBe(4)
  expect(await patternLock.check('1235')).toBe(true)
  // Again 4 and not 3, since the right pattern has reset the count.
  expect(await patternLock.check('9999')).toBe(4)
})

test('forgetting the pattern turns the lock off, and the next sign-in asks for a new one', async () => {
  await patternLock.set('1235')
  await patternLock.forget()
  expect([await patternLock.isOn(), await currentUserStore.getGestureParams(FORGET_PASSWORD)]).toEqual([false, true])
})

test('if the stored pattern can’t be read, the lock doesn’t count as off', async () => {
  await patternLock.set('1235')
  const read = vi.spyOn(secureStorage, 'getItem').mockRejectedValue(new Error('locked'))
  // The error has to reach the caller: an answer of false would open the app.
  await expect(patternLock.isOn()).rejects.toThrow('locked')
  read.mockRestore()
  expect(await patternLock.isOn()).toBe(true)
})

// From 1 to 3, 3 to 9 and 9 to 7 the line crosses 2, 6 and 8. In the second row 2 is already used.
// From 1 to 6 the midpoint is 150,100, which is 50 from the nearest dots and beyond their reach of
// 34, so nothing is added.
test.each([
  [[1, 3, 9, 7], '1236987'],
  [[2, 1, 3], '213'],
  [[1, 6, 1, 8], '168'],
])('drawing over the dots %j gives the pattern %s', (touched, pattern) => {
  expect(touched.reduce<readonly number[]>(addDot, []).join('')).toBe(pattern)
})
