/*
 * Checks how the clock light's timers stay in step between light and phone, without a real
 * connection. A mock takes the requests and gives the answer that a test has set, while `report`
 * plays the light's side. A report counts as the whole list only after `getTimers` was called;
 * otherwise it can just add timers.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import { LogUtil } from '../../../core/log/LogUtil'
import { aHome } from '../../../things/kits/aHome'
import { DeviceEntity } from '../../../things/model/DeviceEntity'
import type { Params } from '../../../things/templates/template'
import { BleTimerManager } from './BleTimerManager'
import type { BLUETOOTH_TWO_COLOR_LIGHT_PROTOCOL } from './BLUETOOTH_TWO_COLOR_LIGHT_PROTOCOL'
import type from './type'

/** A timer as the light reports it. */
const makeTimer = (mId: string, enabled = 1, kind = 'repeat'): Params => ({
  mId,
  type: kind,
  tessaly_timer_type: kind,
  at: '0 19 * * *',
  enabled,
  do: { switch: 'on' },
})

const sent: Params[] = []
let answer = { error: 0 }
beforeEach(() => {
  sent.length = 0
  answer = { error: 0 }
  const spy = vi.spyOn(RequestQueueOperator, 'request').mockImplementation(async (thing, params, options) => {
    // List requests carry `cmd` and stay out, so `sent` holds just the changes.
    if (!params['cmd']) sent.push(params)
    // An accepted change comes back as params, but 'ble' isn't one of the two sources that count
    // as a report. `getTimers` passes a `customHandler`, so its list must come through `report`.
    if (!answer.error && !options?.customHandler) thing.updateParams(params, 'ble')
    return answer
  })
  return () => spy.mockRestore()
})

/** A light that is reached over Bluetooth. `report` simulates its report of timers. */
function aLight() {
  const thing = aHome([type], { uiid: 201 }).things[0]!
  const light = thing.protocol as unknown as BLUETOOTH_TWO_COLOR_LIGHT_PROTOCOL
  light.useMyStatePool('bleLatestState')
  /** The ids of the timers that are on, and of those that are off. */
  const getTimerIds = () =>
    [thing.timerData.enableTimerList, thing.timerData.disableTimerList].map((list) => list.map(({ mId }) => mId))
  const report = (...timers: Params[]) => thing.updateParams({ timers }, 'updateFromBLEDevice')
  return { thing, light, getTimerIds, report }
}

test('the light’s whole list replaces the known timers; a report of single timers adds to them', async () => {
  const { thing, light, getTimerIds, report } = aLight()
  report(makeTimer('gone'))
  await light.getTimers(thing)
  const countdown = (mId: string, minutes: number) => ({
    ...makeTimer(mId, 1, 'delay'),
    at: new Date(Date.now() + minutes * 60_000).toISOString(),
  })
  // 'over' ended five minutes ago, so it is dropped although it is enabled.
  report(makeTimer('on'), makeTimer('off', 0), countdown('runs', 30), countdown('over', -5))
  expect(getTimerIds()).toEqual([['on', 'runs'], ['off']])
  // This isn't the answer to a list request: 'on' is skipped as known, 'new' is appended, and
  // 'runs' stays though the report lacks it.
  report(makeTimer('new'), makeTimer('on'))
  expect(getTimerIds()).toEqual([['on', 'runs', 'new'], ['off']])
  thing.updateParams({ delayOff: 0, mode: 9 }, 'updateFromBLEDevice')
  expect(light.delayOff).toBe(1)
})

test('after a change by another phone the whole list is loaded, once', async () => {
  const { thing, light, getTimerIds, report } = aLight()
  await light.getTimers(thing)
  report(makeTimer('a'), makeTimer('b'))
  const ask = vi.spyOn(light, 'getTimers')
  // 'a' is known, so this report doesn't move it; it differs from the last whole list, which
  // causes the request.
  report(makeTimer('a', 0)) // switched off elsewhere
  expect(ask).toHaveBeenCalledOnce()
  const now = [makeTimer('a', 0), makeTimer('c')]
  // The first report answers the request and becomes the list to compare with; the second equals
  // it and causes no further request.
  report(...now)
  report(...now) // the same report over the other connection
  expect([getTimerIds(), ask.mock.calls.length]).toEqual([[['c'], ['a']], 1])
  light.stopUse('bleLatestState')
  light.adopt({ timers: now }, thing)
  expect(ask).toHaveBeenCalledOnce()
  light.adopt({ timers: [makeTimer('a')] }, thing) // changed while the phone was away
  expect(ask).toHaveBeenCalledTimes(2)
})

test('a reload of the home keeps the light’s timers', () => {
  const { thing, getTimerIds, report } = aLight()
  report(makeTimer('a'))
  const itemData = { deviceid: thing.deviceid, extra: { uiid: 201 }, params: { timers: [] } }
  const failed = vi.spyOn(LogUtil, 'error')
  // The old `thing` is passed so that its timers are taken over; the empty `timers` must not clear
  // them.
  const next = new DeviceEntity({ itemType: 1, itemData }, thing)
  expect(failed).not.toHaveBeenCalled()
  expect(next.timerData.enableTimerList.map(({ mId }) => mId)).toEqual(getTimerIds()[0])
})

test('a refused change leaves the lists as they are; timers that are reported during a change stay', async () => {
  const { thing, light, getTimerIds, report } = aLight()
  await light.getTimers(thing)
  report(makeTimer('a'), makeTimer('b'))
  const off = thing.timerData.enableTimerList[0]!.cloneTimer(thing)
  off.enabled = 0
  answer = { error: 403 }
  await BleTimerManager.toggleTimer(thing, off)
  expect(getTimerIds()).toEqual([['a', 'b'], []])
  answer = { error: 0 }
  // Not awaited yet: the request is out, but the lists change only after its answer, so the next
  // report falls in between.
  const toggling = BleTimerManager.toggleTimer(thing, off)
  report(makeTimer('meanwhile'))
  await toggling
  expect(getTimerIds()).toEqual([['b', 'meanwhile'], ['a']])
})

test('timers are deleted one after the other', async () => {
  vi.useFakeTimers()
  const { thing, getTimerIds, report } = aLight()
  report(makeTimer('a'), makeTimer('b', 0), makeTimer('c'))
  const { enableTimerList, disableTimerList } = thing.timerData
  const deleting = BleTimerManager.deleteTimers(thing, [...enableTimerList, ...disableTimerList])
  // Enabled timers come first, so the order is a, c, b, sent at 0, 500 and 1000 ms. The pause
  // after the last one ends at 1500 ms.
  await vi.advanceTimersByTimeAsync(999)
  expect(sent).toEqual([{ delTimer: 'a' }, { delTimer: 'c' }])
  await vi.advanceTimersByTimeAsync(501)
  expect(await deleting).toEqual([{ error: 0 }, { error: 0 }, { error: 0 }])
  expect(getTimerIds()).toEqual([[], []])
  // 'a' is in neither list any more, so this succeeds without a fourth request.
  expect([await BleTimerManager.deleteTimer(thing, enableTimerList[0]!), sent.length]).toEqual([{ error: 0 }, 3])
  vi.useRealTimers()
})
