/*
 * Sends bursts of a thousand changes through the scheduler and counts how often a reaction runs,
 * first with frames run by hand, then with none.
 */
import { configure, observable, reaction, runInAction } from 'mobx'
import { afterEach, expect, test, vi } from 'vitest'
import { createReactionScheduler } from './reactionScheduler'

afterEach(() => {
  // The setting is global to MobX, so reactions must run directly again afterwards.
  configure({ reactionScheduler: (react) => react() })
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('a change shows at once, a burst of them with the next frame, also where nobody draws frames', () => {
  vi.useFakeTimers()
  const frames: (() => void)[] = []
  vi.stubGlobal('requestAnimationFrame', (work: () => void) => frames.push(work))
  vi.stubGlobal('cancelAnimationFrame', () => undefined)
  configure({ reactionScheduler: createReactionScheduler() })
  const lamp = observable({ power: 0 })
  const seen: number[] = []
  const stop = reaction(
    () => lamp.power,
    (power) => seen.push(power),
  )
  const burst = (from: number) => {
    for (let power = from; power < from + 1000; power++) runInAction(() => (lamp.power = power))
  }
  burst(1)
  // At most eight runs happen at once, so the last value seen can't be above 8.
  expect([seen[0], seen.at(-1)! < 10]).toEqual([1, true])
  frames.shift()!()
  expect(seen.at(-1)).toBe(1000)
  burst(2001)
  // No frame is run this time; the timeout of 100 ms delivers the last value.
  vi.advanceTimersByTime(100)
  expect(seen.at(-1)).toBe(3000)
  // At most 8 + 1 runs for each burst, 18 in all.
  expect(seen.length).toBeLessThan(20)
  stop()
})
