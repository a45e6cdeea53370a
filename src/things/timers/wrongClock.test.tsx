/*
 * Checks that timers are judged by the cloud's clock when the phone's own clock is wrong. Each
 * case fakes the clock and feeds `learnTime` a cloud answer that sets the gap.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { learnTime } from '../../core/util/now'
import { DelayTimer } from './DelayTimer'
import { createSpanInfo } from './spans'
import { connectFarDevices, FarDevice, singleTimer } from './testing/FarDevice'

let disconnect: () => void
beforeEach(() => {
  vi.useFakeTimers()
  disconnect = connectFarDevices()
})
afterEach(() => {
  disconnect()
  vi.useRealTimers()
})

const minute = 60_000
/** Sets how far the phone's clock is ahead of the cloud's, by an answer of the cloud. */
const setPhoneAhead = (ahead: number) => learnTime(new Date(Date.now() - ahead).toUTCString(), Date.now())

it('timers follow the cloud’s clock as soon as it is known', () => {
  // The timer lies 1 minute before the phone's now, so 9 minutes ahead of the cloud's. It moves to
  // the tag only after those 9 minutes.
  setPhoneAhead(10 * minute)
  const far = new FarDevice({ timers: [singleTimer('due', -60)] }).read()
  expect(far.shown).toEqual({ device: ['due'], tag: [] })
  vi.advanceTimersByTime(9 * minute + 3000)
  expect(far.shown).toEqual({ device: [], tag: ['due'] })

  setPhoneAhead(-2 * minute)
  const delay = new DelayTimer(far.thing)
  delay.updateTime(createSpanInfo(60))
  // The phone is 2 minutes behind and the span adds 1, hence 3. `toUTCString` drops milliseconds,
  // so up to a second may be lost.
  expect(Math.abs(Date.parse(delay.at) - Date.now() - 3 * minute)).toBeLessThan(1001)
})
