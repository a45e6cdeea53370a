import { expect, test, vi } from 'vitest'
import { firstPageShown, startWithoutPage } from './firstPageShown'

test('a press on a widget doesn’t wait for the first page, which isn’t opened then', async () => {
  vi.useFakeTimers()
  let isShown = false
  void firstPageShown().then(() => (isShown = true))
  await vi.advanceTimersByTimeAsync(1000)
  expect(isShown).toBe(false)
  startWithoutPage()
  await vi.advanceTimersByTimeAsync(0)
  expect(isShown).toBe(true)
  vi.useRealTimers()
})
