import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { learnTime } from '../../core/util/now'
import { DelayTimer } from './DelayTimer'
import { createSpanInfo } from './spans'
import { connectFarDevices, FarDevice, once, record } from './testing/FarDevice'
import { TimerManager } from './TimerManager'
import { tidyTimers } from './timerSync'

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
/** What the cloud's clock says while the phone's is this much ahead of it. */
const hear = (ahead: number) => learnTime(new Date(Date.now() - ahead).toUTCString(), Date.now())

async function switchOther(far: FarDevice): Promise<void> {
  const copy = far.thing.timerData.enableTimerList.find(({ mId }) => mId === 'other')!.cloneTimer(far.thing)
  copy.enabled = 0
  await TimerManager.toggleTimer(far.thing, copy)
}

it('leaves a timer on the device until it has surely run, also before the cloud has told the time', async () => {
  // the phone is 10 minutes fast: what is due in 9 minutes seems to be over
  const far = new FarDevice({ timers: [once('due', -60), record('other'), once('old', -3600)] }).read()
  expect(far.shown).toEqual({ device: ['other'], tag: ['due', 'old'] })
  await switchOther(far)
  expect(far.ids).toEqual({ device: ['due'], tag: ['old', 'other'] })
  tidyTimers([far.read().thing])
  await vi.advanceTimersByTimeAsync(8 * minute)
  expect(far.ids.device).toEqual(['due'])
})

it('counts by the cloud’s clock as soon as it knows it', () => {
  hear(10 * minute)
  const far = new FarDevice({ timers: [once('due', -60)] }).read()
  expect(far.shown).toEqual({ device: ['due'], tag: [] })
  vi.advanceTimersByTime(9 * minute + 3000)
  expect(far.shown).toEqual({ device: [], tag: ['due'] })

  hear(-2 * minute)
  const delay = new DelayTimer(far.thing)
  delay.updateTime(createSpanInfo(60))
  expect(Math.abs(Date.parse(delay.at) - Date.now() - 3 * minute)).toBeLessThan(1001)
})
