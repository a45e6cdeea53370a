/*
 * Plays timer changes through against a simulated device and its cloud, under a faked clock. A
 * test prepares what is stored, queues the answers to the next writes in `far.device` and
 * `far.tags`, then changes timers through the manager. It compares the requests in `far.sent`, the
 * stored ids in `far.ids` and the lists on screen in `far.shown`. Enabled timers belong in the
 * device's `timers` and disabled ones in the cloud's `disable_timers` tag, so switching one off
 * takes two writes, and many tests stop between them.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { ThingsStore } from '../model/ThingsStore'
import { world } from '../protocol/world'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import { un_support_template } from '../templates/unsupported'
import { connectFarDevices, FarDevice, singleTimer, weeklyTimer, timerTemplate } from './testing/FarDevice'
import { DateTimeInfo } from './DateTimeInfo'
import { DeviceTimerUtils } from './spare/DeviceTimerUtils'
import { TimerManager } from './TimerManager'
import { TimingTimer } from './TimingTimer'
import { OperationType, OVERTAKEN } from './timerTypes'

let disconnect: () => void
beforeEach(() => {
  vi.useFakeTimers()
  disconnect = connectFarDevices()
})
// The network flag sits in a store that the tests share, so the offline test would otherwise leave
// the later ones unable to send.
afterEach(() => {
  disconnect()
  netWorkStore.network.isNetConnected = true
  vi.useRealTimers()
})

/**
 * Its type isn't one the app can read, so it never appears on screen, yet it has to survive when
 * the list around it is rewritten.
 */
const unknown = { mId: 'unknown', tessaly_timer_type: 'moon', phase: 3 }
/** A device with one enabled timer, one disabled timer, and one of a kind that the app doesn't know. */
const createFarDevice = (more: object = {}) =>
  new FarDevice({
    timers: [weeklyTimer('on'), unknown],
    disabled: [weeklyTimer('off', { enabled: 0 })],
    ...more,
  }).read()
/**
 * Works on a clone, so that a test can change the timer without touching the list on screen before
 * the write has succeeded. The id must be in one of the two lists.
 */
const getCopy = ({ thing }: FarDevice, mId: string) => {
  const { enableTimerList, disableTimerList } = thing.timerData
  return [...enableTimerList, ...disableTimerList].find((timer) => timer.mId === mId)!.cloneTimer(thing)
}
/**
 * The copy carries the wanted state: `toggleTimer` takes `enabled` from it and doesn't invert the
 * stored one. For 'on' the copy goes from 1 to 0, which moves the timer to the disabled list.
 */
const toggle = (far: FarDevice, mId: string) => {
  const copy = getCopy(far, mId)
  copy.enabled = copy.enabled ? 0 : 1
  return TimerManager.toggleTimer(far.thing, copy)
}
/** The phone, the device and the cloud after the home has been loaded again. */
const reload = async (far: FarDevice) => {
  // The 40 seconds outlast the phone's 10-second wait for an answer, so pending work has ended
  // before the screen is compared with what is stored.
  far.read()
  await vi.advanceTimersByTimeAsync(40_000)
  expect(far.shown.device).toEqual(far.ids.device.filter((id) => id !== 'unknown'))
  expect(far.shown.tag).toEqual(far.ids.tag)
  return far.shown
}

it('writes enabled timers to the device and disabled ones to the tag, with the records that it can’t read', async () => {
  const far = createFarDevice({ template: { timerTemplate: { ...timerTemplate, extraParams: { cmd: 'edit' } } } })
  const timer = new TimingTimer(far.thing)
  timer.mId = 'new'
  timer.updateTime(Object.assign(new DateTimeInfo(), { oneShotTimestamp: Date.now() + 3600_000 }))
  expect(await TimerManager.addTimer(far.thing, timer)).toMatchObject({ error: 0 })
  // The new timer goes behind the readable ones, and the unreadable record follows them. The
  // template's `extraParams` travel in the same request.
  expect(far.sent[0]!.params).toMatchObject({ cmd: 'edit', timers: [weeklyTimer('on'), { mId: 'new' }, unknown] })
  await toggle(far, 'off')
  // Without `forceEnable` the timer stays enabled, but a changed timer moves to the end of its
  // list: on,new,off becomes new,off,on.
  await TimerManager.editTimer(far.thing, Object.assign(getCopy(far, 'on'), { at: '0 9 * * 1' }))
  await TimerManager.deleteTimer(far.thing, getCopy(far, 'off'))
  // Enabling 'off' writes only the device and leaves its entry in the tag. Deleting it therefore
  // needs two writes, and the tag is emptied before the device's list.
  expect(far.sent.map(({ to, ids }) => `${to} ${ids}`)).toEqual([
    'device on,new,unknown',
    'device on,new,off,unknown',
    'device new,off,on,unknown',
    'tag ',
    'device new,on,unknown',
  ])
  expect(await reload(far)).toEqual({ device: ['new', 'on'], tag: [] })
})

it('writes nothing if the cloud’s record is incomplete', async () => {
  const far = createFarDevice({
    unwatchedParams: { timers: [weeklyTimer('on')] },
    rawTags: { disable_timers: [weeklyTimer('off')] },
  })
  // The fetched record has neither `params` nor `disable_timers`. A write replaces a whole list,
  // so one that started from this record would drop 'on' and 'off'.
  vi.spyOn(ThingsStore, 'findDeviceEntityById').mockReturnValue(far.thing as never)
  const itemData = { deviceid: far.thing.deviceid, tags: {} }
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({ thingList: [{ itemType: 1, itemData }] })
  const answer = await TimerManager.addTimer(far.thing, new TimingTimer(far.thing))
  expect([answer.error === 0, far.sent, far.shown]).toEqual([false, [], { device: ['on'], tag: ['off'] }])
  // The test about older home lists needs the real lookup again, and the `afterEach` above
  // restores no mocks.
  vi.mocked(ThingsStore.findDeviceEntityById).mockRestore()
})

it('sends nothing while the phone is offline', async () => {
  const far = createFarDevice()
  // Here 4001 means no connection; the quantity checks below return the same number for the total
  // limit.
  netWorkStore.network.isNetConnected = false
  expect(await toggle(far, 'on')).toMatchObject({ error: 4001 })
  expect(await TimerManager.deleteTimers(far.thing, [getCopy(far, 'off')])).toMatchObject({
    error: 4001,
    deletedTimers: [],
  })
  expect(far.sent).toEqual([])
})

it('a change has worked if only the cloud’s answer got lost', async () => {
  const far = createFarDevice()
  // The cloud stores the list but its answer never arrives. The change counts as done, and one
  // request is enough.
  far.tags = ['lost']
  expect(await TimerManager.deleteTimer(far.thing, getCopy(far, 'off'))).toMatchObject({ error: 0 })
  expect([far.shown, far.sent.length]).toEqual([{ device: ['on'], tag: [] }, 1])
})

describe('loses no timer when switching off', () => {
  it('if the device refuses', async () => {
    const far = createFarDevice()
    far.device = [503]
    expect(await toggle(far, 'on')).toMatchObject({ error: 503 })
    expect(far.shown).toEqual({ device: ['on'], tag: ['off'] })
  })
  it('if the cloud refuses', async () => {
    const far = createFarDevice()
    // The tag is written first when switching off. Its refusal ends the change, so the device is
    // never asked to drop the timer: one request in all.
    far.tags = [500]
    expect(await toggle(far, 'on')).toMatchObject({ error: 500 })
    expect([far.shown, far.sent.length]).toEqual([{ device: ['on'], tag: ['off'] }, 1])
  })
  it('if the device answers after the phone has stopped waiting', async () => {
    const far = createFarDevice()
    far.onPush = () => void far.read()
    far.device = ['late']
    const answer = toggle(far, 'on')
    // Has to come before awaiting the answer, since the faked clock stands still by itself and the
    // 10-second wait would never end.
    await vi.advanceTimersByTimeAsync(10_100)
    expect(await answer).toMatchObject({ error: 10_000 })
    // The device did obey in the end, despite the reported error. The timer survives because the
    // tag had it already.
    expect(await reload(far)).toEqual({ device: [], tag: ['off', 'on'] })
  })
  it('if the app is closed meanwhile', async () => {
    const far = createFarDevice()
    far.device = ['late']
    void toggle(far, 'on')
    await vi.advanceTimersByTimeAsync(100) // the device hasn't heard it yet
    // For a moment 'on' is in both places. The opposite order would leave it in neither if the app
    // stopped here.
    expect(far.ids).toEqual({ device: ['on', 'unknown'], tag: ['off', 'on'] })
  })
  it('if another phone writes an older list: the timer is put back once, deleted ones aren’t', async () => {
    const far = createFarDevice({ timers: ['lost', 'deleted', 'on'].map((mId) => weeklyTimer(mId)) })
    await toggle(far, 'lost')
    await toggle(far, 'deleted')
    await TimerManager.deleteTimer(far.thing, getCopy(far, 'deleted'))
    // The tag was off,lost after the deletion. The other phone's list lacks 'lost', which this
    // phone has just put there and therefore adds again; 'deleted' was removed on purpose and
    // stays away.
    far.disabled = [weeklyTimer('off', { enabled: 0 })]
    await vi.advanceTimersByTimeAsync(3_000)
    expect(far.disabled).toEqual(['off', 'lost'].map((mId) => weeklyTimer(mId, { enabled: 0 })))
    // If the timer disappears a second time, that counts as a deletion, so two phones can't go on
    // overwriting each other.
    far.disabled = []
    await vi.advanceTimersByTimeAsync(60_000)
    expect(far.disabled).toEqual([])
  })
  it('but restores none that was deleted elsewhere while the phone slept', async () => {
    const far = createFarDevice()
    await toggle(far, 'on')
    far.disabled = [weeklyTimer('off', { enabled: 0 })]
    // Moves the clock without running any timeouts, as when a phone sleeps. The pending check then
    // runs an hour late, too late to tell a lost timer from a deleted one.
    vi.setSystemTime(Date.now() + 3_600_000)
    await vi.advanceTimersByTimeAsync(3_000)
    expect(far.disabled).toEqual([weeklyTimer('off', { enabled: 0 })])
  })
})

it('a list of the home that was asked for before a write doesn’t bring the old timers back', async () => {
  const far = createFarDevice({ timers: [weeklyTimer('on'), weeklyTimer('deleted')] })
  const { deviceid } = far.thing
  DeviceTemplateRegistry.add('timers', [
    { uiid: 90_101, default: { ...un_support_template.default, uiid: 90_101, timerTemplate } as never },
  ])
  // `beginLoad` marks when the list was asked for, and the clone freezes what the cloud held then,
  // so later writes can't leak into the older answer.
  const askForHome = () => {
    const itemData = {
      deviceid,
      extra: { uiid: 90_101 },
      params: { timers: far.timers },
      tags: { disable_timers: far.disabled },
    }
    return { load: ThingsStore.beginLoad(), items: [{ itemType: 1, itemData: structuredClone(itemData) }] }
  }
  const show = ({ load, items }: ReturnType<typeof askForHome>) => {
    ThingsStore.saveThings(items, load)
    ThingsStore.onFinishPage(load)
    const { enableTimerList, disableTimerList } = ThingsStore.findDeviceEntityById(deviceid)!.timerData
    return [enableTimerList, disableTimerList].map((timers) => timers.map(({ mId }) => mId))
  }
  expect(show(askForHome())).toEqual([['on', 'deleted'], ['off']])
  const older = askForHome()
  const thing = ThingsStore.findDeviceEntityById(deviceid)!
  const [on, deleted] = thing.timerData.enableTimerList.map((timer) => timer.cloneTimer(thing))
  await TimerManager.toggleTimer(thing, Object.assign(on!, { enabled: 0 }))
  await TimerManager.deleteTimer(thing, deleted!)
  // The older answer still has 'on' and 'deleted' enabled. Both writes came after its request, so
  // their result stays.
  expect(show(older)).toEqual([[], ['off', 'on']])
  far.timers = [weeklyTimer('from another phone')]
  // This load began after the writes, so its list is believed.
  expect(show(askForHome())).toEqual([['from another phone'], ['off', 'on']])

  const known = ThingsStore.findDeviceEntityById(deviceid)!
  const reloadHome = vi.spyOn(world, 'reloadHome')
  const before = far.timers
  await TimerManager.deleteTimer(known, known.timerData.enableTimerList[0]!)
  // The device only repeats what this phone has just written, which is no reason to load the home
  // again.
  known.updateParams({ timers: far.timers }, 'updateFromDevice')
  expect(reloadHome).not.toHaveBeenCalled()
  known.updateParams({ timers: before }, 'updateFromDevice') // another phone has restored it
  expect(reloadHome).toHaveBeenCalledOnce()
})

it('doesn’t replace newer timers by the stored list of the last start', async () => {
  const far = createFarDevice()
  far.read()
  far.timers = [...far.timers, weeklyTimer('from another phone')]
  // Both changes start at once, and neither may undo the other. 'on' leaves the device's list,
  // 'off' joins it, and the timer that the phone hadn't seen yet stays.
  await Promise.all([toggle(far, 'on'), toggle(far, 'off')])
  expect(far.ids).toEqual({ device: ['from another phone', 'off', 'unknown'], tag: ['off', 'on'] })
})

it('says which of several timers were really deleted', async () => {
  const far = createFarDevice()
  const getCopies = () => ['on', 'off'].map((mId) => getCopy(far, mId))
  const [on, off] = getCopies()
  on!.enabled = 0 // it has run out since it was selected: the list it stands in counts
  // One deletion touches both places: the tag gives up 'off', but the device keeps 'on'. The
  // timers still listed afterwards are taken out of `deletedTimers`, and one success is enough for
  // error 0.
  far.device = [503]
  const answer = await TimerManager.deleteTimers(far.thing, [on!, off!])
  expect([answer.error, answer.deletedTimers.map(({ mId }) => mId)]).toEqual([0, ['off']])
  expect(far.shown).toEqual({ device: ['on'], tag: [] })
  far.read()
  far.tags = [500]
  await vi.advanceTimersByTimeAsync(10)
  // 'off' is gone already, so there is nothing to write and the queued refusal doesn't matter.
  expect(await TimerManager.deleteTimer(far.thing, off!)).toMatchObject({ error: 0 })
})

it('a timer for a motor isn’t saved once the relay works as a switch', async () => {
  const far = createFarDevice()
  const timer = Object.assign(new TimingTimer(far.thing), { madeFor: 'motor' })
  // The relay changes its work after the timer was made. 'switches' differs from 'motor', which is
  // enough to refuse it, whatever its action is.
  Object.assign(far.thing, { protocol: { work: 'switches' } })
  expect(await TimerManager.addTimer(far.thing, timer)).toEqual({ error: OVERTAKEN.OTHER_WORK })
  expect(far.sent).toEqual([])
})

it('counts timers of every kind against the limits', () => {
  const eight = Array.from({ length: 8 }, (_, index) => weeklyTimer(`on ${index}`))
  const check = ({ thing }: FarDevice) => [
    TimerManager.checkTimerEnableQuantityLimit(thing),
    TimerManager.checkTimerTotaleQuantityLimit(thing),
  ]
  // Seven enabled timers leave room for an eighth; with eight, one more would make nine and gives
  // 4000.
  expect(check(new FarDevice({ timers: eight.slice(1) }).read())).toEqual([0, 0])
  expect(check(new FarDevice({ timers: eight }).read())).toEqual([4000, 0])
  expect(check(new FarDevice({ timers: [...eight.slice(1), unknown] }).read())).toEqual([4000, 0]) // it runs all the same
  // The index is appended because the ids would otherwise occur twice. Three readable timers, one
  // unknown and these sixteen make 20, so one more exceeds the total.
  const disabled = eight.concat(eight).map(({ mId }, index) => weeklyTimer(`${mId} ${index}`))
  expect(check(new FarDevice({ timers: [...eight.slice(5), unknown], disabled }).read())).toEqual([0, 4001])
})

// The bits are 8 for adding, 4 for editing, 2 for deleting and 1 for toggling, so 9 allows adding
// and toggling. A missing `permit` allows everything, and a boolean `updateTimers` overrules the
// bits both ways.
it.each([
  [undefined, [true, true, true, true]],
  [{ nickname: 'Ann' }, [true, true, true, true]],
  [{ permit: 9 }, [true, false, false, true]],
  [{ permit: 0 }, [false, false, false, false]],
  [{ permit: 0, authority: { updateTimers: true } }, [true, true, true, true]],
  [{ permit: 15, authority: { updateTimers: false } }, [false, false, false, false]],
])('a guest may do what the share %o allows', (sharedBy, expected) => {
  const { thing } = new FarDevice({ sharedBy })
  const { Add, Edit, Delete, Toggle } = OperationType
  expect([Add, Edit, Delete, Toggle].map((type) => TimerManager.checkTimerPermission(thing, type))).toEqual(expected)
  expect(DeviceTimerUtils.checkTimerPerm(thing, 'edit')).toBe(expected[1])
})

it('`DeviceTimerUtils` changes the timers, too', async () => {
  const delay = singleTimer('delay', 600, { tessaly_timer_type: 'delay', period: 10 })
  const far = createFarDevice({ timers: [weeklyTimer('on'), delay] })
  await DeviceTimerUtils.updateDeviceEntityTimers(far.thing, getCopy(far, 'on'), true)
  await DeviceTimerUtils.addDisableTimer(far.thing, getCopy(far, 'on'))
  far.device = [503]
  // Unlike the manager's methods, which resolve to a result with `error`, this one rejects with
  // the bare code.
  await expect(DeviceTimerUtils.updateDeviceEntityTimers(far.thing, getCopy(far, 'off'), false)).rejects.toBe(503)
  expect(far.sent.map(({ ids }) => `${ids}`)).toEqual(['delay,on', 'on,off', 'off,delay,on'])
})
