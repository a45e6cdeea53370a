import { expect, test, vi } from 'vitest'
import { firstPageShown, startWithoutPage } from './firstPageShown'

test('who has touched a widget doesn’t wait for a page that nobody opens', async () => {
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
