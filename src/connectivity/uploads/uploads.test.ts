/*
 * Checks with a faked clock that a pending upload is given up at the time limit of 180 seconds.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { postForm } from './uploads'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('an upload times out if the storage doesn’t answer', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', () => new Promise(() => undefined))
  const outcome = postForm('https://storage.test', {}, 'text').catch(() => 'failed')
  await vi.advanceTimersByTimeAsync(180_000)
  // `'waits'` wins the race only if the upload is still pending.
  expect(await Promise.race([outcome, 'waits'])).toBe('failed')
})
