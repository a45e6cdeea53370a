/*
 * Checks that `attempt` turns a synchronous throw, a rejection and a timeout into undefined.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { attempt } from './attempt'

afterEach(() => vi.useRealTimers())

test('work that fails or never ends doesn’t stop its caller', async () => {
  vi.useFakeTimers()
  const fails = () => {
    throw new Error('broken')
  }
  expect(
    await Promise.all([attempt('one', fails), attempt('two', async () => fails()), attempt('three', () => 3)]),
  ).toEqual([undefined, undefined, 3])
  // This promise never settles, so only the timer of 3000 ms can end the wait.
  const waiting = attempt('four', () => new Promise(() => {}), 3000)
  await vi.advanceTimersByTimeAsync(3000)
  expect(await waiting).toBeUndefined()
})
