/*
 * Counts how often a MobX reaction runs when `Bursts` gets a thousand changes in a row.
 */
import { observable, reaction } from 'mobx'
import { afterEach, expect, test, vi } from 'vitest'
import { Bursts } from './Bursts'

afterEach(() => void vi.useRealTimers())

test('a few changes run at once, the rest together in the next frame', () => {
  vi.useFakeTimers()
  const bursts = new Bursts()
  const lamp = observable({ power: 0 })
  const seen: number[] = []
  const stop = reaction(
    () => lamp.power,
    (power) => seen.push(power),
  )
  const burst = (from: number) => {
    for (let power = from; power < from + 1000; power++) bursts.take(() => (lamp.power = power))
  }
  burst(1)
  // Eight changes ran at once, so the last value seen is 8; the other 992 wait.
  expect([seen[0], seen.at(-1)! < 10]).toEqual([1, true])
  vi.advanceTimersByTime(16)
  expect(seen.at(-1)).toBe(1000)
  burst(4001)
  bursts.flush()
  expect(seen.at(-1)).toBe(5000)
  // Each burst causes eight single reactions and one for the batch, 18 in all.
  expect(seen.length).toBeLessThan(30)
  stop()
})
