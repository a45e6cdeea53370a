/*
 * Checks the shifting of times, from the plain arithmetic up to changes of scenes and device
 * timers. The clock stands at a fixed noon, so that what counts as past doesn't depend on the day
 * of the run, and the pauses between tries cost no real time. Store calls are replaced by spies
 * where a test needs a certain answer or scene. The tests of whole shifts compare both the stored
 * times and what the list item reports.
 */
import { afterEach, beforeEach, expect, it, onTestFinished, test, vi } from 'vitest'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { getPhoneZone, readTimerInfo } from '../../../things/scenes/timerInfo'
import { connectFarDevices, FarDevice, weeklyTimer } from '../../../things/timers/testing/FarDevice'
import { findOutsideHours } from './activeHours'
import { _requireChangeScene, _requireChangeTime, moveTrigger, moveWindow } from './moveItem'
import { getTriggers, ShiftItem } from './ShiftItem'
import { _changeTime, moveMoment } from './span'

const later = (targetH: number, targetM = 0) => ({ targetAddOrSub: true, targetH, targetM })
const earlier = (targetH: number, targetM = 0) => ({ targetAddOrSub: false, targetH, targetM })
/**
 * Months count from 0, so this is noon on 4 May, in local time.
 */
const now = new Date(2026, 4, 4, 12).getTime()
const hour = 3_600_000

beforeEach(() => void vi.useFakeTimers({ now }))
// The spies sit on stores that the tests share, so one left in place would answer in the next
// test.
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

// 23:30 plus an hour is 0:30 on the next day, so Thursday (5) becomes Friday (6), and Saturday (7)
// wraps round to Sunday (1). The result lists the days in ascending order. Without days there is
// nothing to carry over, and the list stays empty.
it.each([
  [[30, 23, [5, 7]], later(1), { minute: 30, hour: 0, days: [1, 6] }],
  [[15, 0, [1]], earlier(0, 30), { minute: 45, hour: 23, days: [7] }],
  [[30, 10, []], later(0, 30), { minute: 0, hour: 11, days: [] }],
] as const)('shifts %j together with its days', ([minute, at, days], span, moved) => {
  expect(_changeTime(minute, at, days, span)).toEqual(moved)
})

test('a shifted moment that would be in the past gets the next day', () => {
  // 13:00 less two hours is 11:00, already past at noon, so a day is added: 23 hours from now.
  expect(moveMoment(now + hour, earlier(2))).toBe(now + 23 * hour)
  expect(moveMoment(now + 3 * hour, earlier(2))).toBe(now + hour)
})

test('shifts a weekly time in the phone’s time zone; active hours have the days on which they begin', () => {
  // The zone is an hour behind the phone's, so 22:30 there is read as 23:30 here. One hour later
  // is 0:30, and Saturday turns into Sunday.
  const time = readTimerInfo({ type: 'dayOfWeek', days: [7], hour: 22, minute: 30, zone: getPhoneZone() - 1 })
  expect(moveTrigger(time, later(1)).dayOfWeek).toMatchObject({ days: [1], hour: 0, minute: 30, zone: getPhoneZone() })
  // Still 23 after the shift: moveTrigger works on a copy and leaves its argument alone.
  expect(time.dayOfWeek.hour).toBe(23)
  const window = new SceneEffectiveDateTime({
    type: 'range',
    startTime: { startHour: 22, startMin: 0 },
    stopTime: { endHour: 23, endMin: 30 },
    weeks: [2],
  })
  // Only the end crosses midnight, from 23:30 to 0:30. The start stays on its day, so the weekdays
  // do too.
  expect(moveWindow(window, later(1))).toMatchObject({
    startTime: { startHour: 23 },
    stopTime: { endHour: 0, endMin: 30 },
    weeks: [2],
  })
})

/**
 * The starts lie exactly one hour apart, so the first, shifted by an hour, looks the same as the
 * second.
 */
const aScene = () =>
  SceneEntity.createFromServerData({
    id: 's',
    sceneType: 'condition',
    condition: {
      type: 'or',
      triggers: [7, 8].map((at) => ({
        triggerType: 'timer',
        timerInfo: { type: 'dayOfWeek', days: [2], hour: at, minute: 0, zone: getPhoneZone() },
      })),
    },
  })
const getHours = ({ condition }: SceneEntity) => condition!.triggers.map(({ timeInfo }) => timeInfo!.dayOfWeek.hour)
const anItem = (scene: SceneEntity, place: number) =>
  new ShiftItem('Scene', 's', scene.condition!.triggers[place]!.timeInfo!, place)

test('offers no start of a scene that is in the past', () => {
  const times = [now - 20 * 24 * hour, now + hour].map((time) => ({ type: 'oneShot', timestamp: time }))
  const triggers = times.map((timerInfo) => ({ triggerType: 'timer', timerInfo }))
  const condition = { type: 'or', triggers }
  const scene = SceneEntity.createFromServerData({ id: 's', sceneType: 'condition', condition })
  // The place counts in the scene's full list, not among the offered starts, because the later
  // shift looks there first.
  expect(getTriggers(scene).map(({ place }) => place)).toEqual([1])
})

test('a scene that the cloud refuses five times keeps its time', async () => {
  const scene = aScene()
  const item = anItem(scene, 0)
  const change = vi.spyOn(SceneStore, 'change').mockResolvedValue({ error: 500, failed: 'write' })
  const move = _requireChangeScene(item, later(1), () => true)
  // Tries run at 0, 2, 4, 6 and 8 seconds, and a pause follows the last one too. So the item is
  // still pending at 9 seconds and gets its result at 10.
  await vi.advanceTimersByTimeAsync(9_000)
  expect(item.isPending).toBe(true)
  await vi.advanceTimersByTimeAsync(1_000)
  await move
  expect([change.mock.calls.length, item.hasMoved, getHours(scene)]).toEqual([5, false, [7, 8]])
})

test('each ticked time is shifted once, also if the answer was lost', async () => {
  const scene = aScene()
  const items = [0, 1].map((place) => anItem(aScene(), place))
  let isLost = true
  // The first call changes the scene but reports an error, as if the answer had been lost on the
  // way.
  vi.spyOn(SceneStore, 'change').mockImplementation(async (_, change) => {
    change(scene)
    const error = isLost ? 500 : 0
    isLost = false
    return { error }
  })
  // The second try finds no 7 but the shifted 8, and changes nothing. The scene then has 8 twice,
  // and only the place tells the second item which one is its own: it becomes 9.
  for (const item of items) {
    const move = _requireChangeScene(item, later(1), () => true)
    await vi.runAllTimersAsync()
    await move
  }
  expect([getHours(scene), items.map(({ hasMoved }) => hasMoved)]).toEqual([
    [8, 9],
    [true, true],
  ])
})

test('shifting a device’s timers undoes nothing that another phone has changed since the list was opened', async () => {
  onTestFinished(connectFarDevices())
  const lamp = new FarDevice({ timers: ['moved', 'turned'].map((id) => weeklyTimer(id)) }).read()
  vi.spyOn(ThingsStore, 'findDeviceEntityById').mockReturnValue(lamp.thing)
  // The items keep the timers as first read; the second read below brings the changes made
  // elsewhere.
  const items = lamp.thing.timerData.enableTimerList.map((timer) => new ShiftItem('Lamp', '', timer))
  const moved = weeklyTimer('moved', { at: '15 8 * * 1,2' })
  const turned = weeklyTimer('turned', { do: { switch: 'off' } })
  lamp.timers = [moved, turned]
  lamp.read()
  for (const item of items) await _requireChangeTime(item, later(1))
  // The first timer has another time by now, so it's left alone. The second has only another
  // action; it's shifted from 6:30 to 7:30 and keeps that newer action.
  expect(lamp.timers).toEqual([moved, { ...turned, at: '30 7 * * 1,2' }])
  expect(items.map(({ hasMoved, time }) => [hasMoved, time])).toMatchObject([
    [false, { at: moved['at'] }],
    [true, { at: '30 7 * * 1,2' }],
  ])
})

test('finds scenes whose start is outside their active hours, also past midnight and on other days', () => {
  const windows = { type: 'range', startTime: { startHour: 22, startMin: 0 }, stopTime: { endHour: 23, endMin: 45 } }
  const scene = aScene()
  SceneStore.setSceneList([])
  vi.spyOn(SceneStore, 'sceneList', 'get').mockReturnValue([scene])
  const isSilent = (hour: number, minute: number, days: number[], window: object = windows) => {
    const weeks = [7]
    // One start is enough, so that the answer depends on the values of this call alone.
    scene.condition!.triggers = [scene.condition!.triggers[0]!]
    Object.assign(scene.condition!.triggers[0]!.timeInfo!.dayOfWeek, { hour, minute, days })
    scene.condition!.effectiveDateTimes = [new SceneEffectiveDateTime({ ...window, weeks } as never)]
    return findOutsideHours(['s']).length > 0
  }
  // The hours are 22:00 to 23:45 on Saturday. Midnight on Sunday is outside, and with days 6 and 7
  // the Friday start alone is enough to report the scene.
  expect([isSilent(23, 30, [7]), isSilent(0, 0, [1]), isSilent(23, 30, [6, 7])]).toEqual([false, true, true])
  expect([isSilent(23, 59, [7], { type: 'any' }), isSilent(8, 0, [7], { type: 'night' })]).toEqual([false, false])
})
