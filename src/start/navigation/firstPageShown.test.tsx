/*
 * With fake timers, checks that `firstPageShown` stays pending while no page is rendered and
 * resolves once `startWithoutPage` is called.
 */
import { expect, test, vi } from 'vitest'
import { firstPageShown, startWithoutPage } from './firstPageShown'

test('what waits for the app’s first page doesn’t wait any longer when a widget starts the app without a page', async () => {
  vi.useFakeTimers()
  let isShown = false
  void firstPageShown().then(() => (isShown = true))
  await vi.advanceTimersByTimeAsync(1000)
  expect(isShown).toBe(false)
  startWithoutPage()
  // Zero milliseconds are enough: this only lets waiting promise callbacks run.
  await vi.advanceTimersByTimeAsync(0)
  expect(isShown).toBe(true)
  vi.useRealTimers()
})
