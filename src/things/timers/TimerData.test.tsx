/*
 * Checks how a device's timers move between the device and the tag, against a simulated device
 * under a fake clock. `shown` holds the ids that the model lists, `ids` those in the stored
 * records, and `sent` the writes. A test sets up records, calls `read`, then moves the clock or
 * changes timers and compares these. Codes put into `far.device` make its next writes fail.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { connectFarDevices, FarDevice, singleTimer, weeklyTimer } from './testing/FarDevice'
import { getRestTimerAfterLock } from './spare/DeviceTimerUtils'
import { TimerManager } from './TimerManager'

/**
 * In seconds, like the offsets given to `singleTimer`; the clock is moved in milliseconds.
 */
const day = 86_400
let disconnect: () => void
beforeEach(() => {
  vi.useFakeTimers()
  disconnect = connectFarDevices()
})
afterEach(() => {
  disconnect()
  vi.useRealTimers()
})

it('reading writes nothing; the next change removes timers from the device that have run out', async () => {
  const timers = [
    singleTimer('over', -3600),
    weeklyTimer('off', { enabled: 0 }),
    weeklyTimer('on', { enabled: undefined }),
    weeklyTimer('both'),
  ]
  // "both" stands in both places, and the device's copy counts, so it is shown as on.
  const far = new FarDevice({ timers, disabled: [weeklyTimer('both'), weeklyTimer('was off')] }).read()
  await vi.advanceTimersByTimeAsync(600_000)
  expect(far.shown).toEqual({ device: ['on', 'both'], tag: ['was off', 'over', 'off'] })
  expect(far.sent).toEqual([])
  await TimerManager.deleteTimer(far.thing, far.thing.timerData.enableTimerList[0]!)
  // The tag is written before the device, so a timer that moves to the tag is stored there before
  // it leaves the device.
  expect(far.sent.map(({ to }) => to)).toEqual(['tag', 'device'])
  expect(far.ids).toEqual({ device: ['both'], tag: ['was off', 'over', 'off', 'both'] })
})

it('shows a timer as off a second after the device has run it', () => {
  const far = new FarDevice({ timers: [singleTimer('soon', 10), singleTimer('next month', 30 * day)] }).read()
  // The timer runs at 10 seconds and is shown as off one second later: still on at 10.9, off at
  // 11.1.
  vi.advanceTimersByTime(10_900)
  expect(far.shown.device).toEqual(['soon', 'next month'])
  vi.advanceTimersByTime(200)
  expect(far.shown).toEqual({ device: ['next month'], tag: ['soon'] })
  // 29 days are more than one `setTimeout` can wait, about 24.8 days. The watcher wakes early,
  // finds the timer still valid and waits again.
  vi.advanceTimersByTime(29 * day * 1000)
  expect(far.shown.device).toEqual(['next month'])
  vi.advanceTimersByTime(day * 1000)
  expect(far.shown).toEqual({ device: [], tag: ['soon', 'next month'] })
  expect(far.sent).toEqual([])
})

it('removes a timer that has just run out from the device when the user deletes it', async () => {
  const far = new FarDevice({
    timers: [singleTimer('soon', 10), weeklyTimer('on')],
    disabled: [weeklyTimer('off')],
  }).read()
  vi.advanceTimersByTime(12_000)
  // Looks the timer up at each call, as a failed deletion may have put other objects into the
  // list.
  const deletePassedTimer = () => TimerManager.deleteTimer(far.thing, far.thing.timerData.disableTimerList[1]!)
  far.device = [503]
  expect(await deletePassedTimer()).toMatchObject({ error: 503 })
  expect(far.shown).toEqual({ device: ['on'], tag: ['off', 'soon'] })
  expect(await deletePassedTimer()).toMatchObject({ error: 0 })
  expect(far.read().shown).toEqual({ device: ['on'], tag: ['off'] })
  expect(far.ids).toEqual({ device: ['on'], tag: ['off'] })
})

it('does not bring back a timer that has vanished from the records', () => {
  const far = new FarDevice({ timers: [singleTimer('gone', 10)] }).read()
  // The new read replaces the lists and stops the old watcher, which would otherwise have fired at
  // 11 seconds.
  far.timers = []
  far.read()
  vi.advanceTimersByTime(20_000)
  expect(far.shown).toEqual({ device: [], tag: [] })
})

it('finds channels without a cycle, and timers of locked channels', async () => {
  const cycle = (mId: string, outlet: number) =>
    weeklyTimer(mId, {
      type: 'duration',
      tessaly_timer_type: 'duration',
      at: '2024-03-05T06:30:00.000Z 30',
      do: { outlet },
    })
  const far = new FarDevice({
    timers: [cycle('cycle 0', 0), weeklyTimer('switch 1', { do: { switch: 'on', outlet: 1 } }), { mId: 'odd' }],
    disabled: [cycle('cycle 2', 2)],
    protocol: { lockObject: { hasLockedChannels: [1, 2] } },
    template: { device: { size: 3 }, timerTemplate: { otherChannelSize: 1, operation: parseUnchanged } },
  }).read()
  const { timerData } = far.thing
  // Three channels and one other function give 0 to 3. Locking 1 and 2 leaves 0 and 3, and 0
  // already has a cycle, so only 3 may get one.
  expect([timerData.getOutletIndexs(), timerData.getFreeOutlets(), timerData.getRestOutlet()]).toEqual([
    [0, 1, 2, 3],
    [0, 3],
    [3],
  ])
  expect(getRestTimerAfterLock(far.thing, [1]).map(({ mId }) => mId)).toEqual(['cycle 0', 'odd'])
  // Without an argument it takes the locked channels 1 and 2, so "switch 1" and "cycle 2" go.
  // "odd" can't be read, but its record is kept.
  await timerData.clearTimersByOutlets()
  expect(far.ids).toEqual({ device: ['cycle 0', 'odd'], tag: [] })
})
const parseUnchanged = (action: object = {}) => ({ ...action, toTimerDo: () => action })

it('shows the timers again if they couldn’t be deleted, and tells the user', async () => {
  const far = new FarDevice({ timers: [weeklyTimer('on')], disabled: [weeklyTimer('off')] }).read()
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
  far.device = [503]
  far.thing.online = false
  await far.thing.timerData.clearTimers()
  expect(toast.mock.calls).toEqual([['Lamp is offline']])
  toast.mockRestore()
  // The tag was emptied before the device's write failed, so "off" is gone while "on" comes back.
  expect(far.shown).toEqual({ device: ['on'], tag: [] })
  expect(far.ids).toEqual({ device: ['on'], tag: [] })
  // The device still counts as offline, but the 503 is used up, so this time the write succeeds.
  await far.thing.timerData.clearTimers()
  expect([far.ids, far.shown]).toEqual([far.shown, { device: [], tag: [] }])
})
