/*
 * Feeds a run of records from one device to `weighRecord` under fake timers and checks which keys
 * the cloud is asked for. Each step is compared with the record weighed before it, so the order of
 * the steps matters.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Device, Params } from '../device'
import { noteState } from '../operator/awaitedCommands'
import { operatorWorld } from '../operator/operatorWorld'
import { weighRecord } from './localWord'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('what only the local network says makes the app ask the cloud, now and then', async () => {
  const ask = vi.spyOn(operatorWorld, 'readAgain').mockResolvedValue({})
  const kettle = { deviceid: 'kettle' } as Device
  // Looked up after a pause: without a device, the record that came meanwhile would be dropped.
  vi.spyOn(operatorWorld, 'findDeviceEntityById').mockReturnValue(kettle)
  let heard: Params = {}
  const hear = async (params: Params, report?: Params) => {
    // Not awaited, as it also lasts through the pause of 30 s after a question.
    void weighRecord(kettle, params, () => heard)
    if (report) noteState('kettle', report)
    await vi.advanceTimersByTimeAsync(2000)
    // Empties the list of calls, so that each step sees its own questions only.
    return ask.mock.calls.splice(0).map(([, keys]) => keys)
  }
  expect(await hear({ switch: 'on', power: 1, rssi: -40 })).toEqual([]) // the list has just been read
  expect(await hear({ switch: 'on', power: 1, rssi: -60 })).toEqual([])
  expect(await hear({ switch: 'off', power: 1 }, { switch: 'off' })).toEqual([])
  expect(await hear({ switch: 'on', power: 1 })).toEqual([['switch']])
  expect(await hear({ switch: 'off', power: 1 })).toEqual([])
  // 28 s of the pause are left, then the waiting record gets its own 2 s of patience: 30 s in all.
  await vi.advanceTimersByTimeAsync(32_000)
  expect(ask.mock.calls.splice(0)).toHaveLength(1) // what it has said during the pause isn't forgotten
  await vi.advanceTimersByTimeAsync(300_000)
  expect(await hear({ switch: 'on', power: 1 })).toEqual([['switch']])
  await vi.advanceTimersByTimeAsync(30_000)
  heard = { switch: 'off' } // the cloud was quicker
  expect(await hear({ switch: 'off', power: 1 })).toEqual([])
})
