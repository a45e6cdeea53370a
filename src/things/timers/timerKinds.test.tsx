/*
 * Checks how timer records become objects of their kind and go back to records, and how times,
 * lengths and actions are converted on the way. The clock is faked before each test and stands at
 * 09:00 local time on Tuesday, 5 March 2024, so results such as "Tomorrow" are fixed. Most tests
 * read a record through one shared simulated device, change the timer and compare its JSON. No
 * connection to the simulated devices is opened, so nothing is sent.
 */
import dayjs from 'dayjs'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { DateTimeInfo } from './DateTimeInfo'
import { DelayTimer } from './DelayTimer'
import { DurationTimer } from './DurationTimer'
import { FarDevice, weeklyTimer, timerTemplate } from './testing/FarDevice'
import { MultiOutletCycleTimerOperation } from './MultiOutletCycleTimerOperation'
import { readTimers } from './readTimer'
import { createSpanInfo, getSpanParams, readSpan } from './spans'
import { TimingTimer } from './TimingTimer'
import type { TimerRecord } from './timerTypes'
import { readWeekly, writeWeekly } from './weekly'

const { thing } = new FarDevice()
/**
 * The fields overwrite those of a weekly timer. The result is undefined if the record ends up
 * among the unread ones, in spite of the `!`.
 */
const readOneTimer = (fields: object) => readTimers(thing, [weeklyTimer('a', fields) as TimerRecord]).timers[0]!
/**
 * The offset is in minutes behind UTC, so UTC+8 is -480. Only this method is replaced: `getHours`
 * and the like still use the real zone of the machine.
 */
const runInTimeZone = (offset: number, work: () => void): void => {
  const spy = vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(offset)
  work()
  spy.mockRestore()
}

beforeEach(() => void vi.useFakeTimers({ now: dayjs('2024-03-05T09:00:00').valueOf() }))
afterEach(() => void vi.useRealTimers())

describe('weekly times', () => {
  // In the first row, 07:30 at UTC+8 is 23:30 UTC on the day before: Sunday (0) wraps to 6 and
  // Monday (1) becomes 0, which gives "0,6".
  it.each([
    ['UTC+8', -480, { hour: 7, minute: 30, weeks: [0, 1] }, '30 23 * * 0,6'],
    ['UTC+8, later', -480, { hour: 14, minute: 30, weeks: [1, 2] }, '30 6 * * 1,2'],
    ['UTC+5:30', -330, { hour: 0, minute: 15, weeks: [0] }, '45 18 * * 6'],
    ['UTC-5', 300, { hour: 20, minute: 5, weeks: [6] }, '5 1 * * 0'],
  ])('shift their weekdays if UTC is on another day (%s)', (_name, offset, local, at) => {
    runInTimeZone(offset, () => {
      expect(writeWeekly(local)).toBe(at)
      expect(readWeekly(at)).toEqual(local)
    })
  })
  it('are right for the next run, also if the clocks change before it', () => {
    vi.setSystemTime('2026-03-28T12:00:00Z') // a Saturday; on Sunday summer begins in Berlin
    // The offset depends on the date that is asked, so this must be a `function` with its own
    // `this`; an arrow function couldn't see the date.
    const spy = vi.spyOn(Date.prototype, 'getTimezoneOffset').mockImplementation(function (this: Date) {
      return Number(this) < Date.parse('2026-03-29T01:00:00Z') ? -60 : -120
    })
    // The next run is on Monday, after the change: 06:30 UTC plus two hours. The Saturday time
    // below is still to come today, so it gets only one hour.
    expect(readWeekly('30 6 * * 1,2,3,4,5')).toMatchObject({ hour: 8, minute: 30 })
    expect(readWeekly('30 14 * * 6')).toMatchObject({ hour: 15, minute: 30 })
    expect(writeWeekly({ hour: 7, minute: 30, weeks: [1] })).toBe('30 5 * * 1')
    spy.mockRestore()
  })
  it('read "every day" in both forms', () => {
    // Sunday may be written as 7 and must come out like the Sunday of the asterisk.
    runInTimeZone(0, () => expect(readWeekly('0 7 * * *').weeks).toEqual(readWeekly('0 7 * * 7,1,2,3,4,5,6').weeks))
  })
})

it('chooses the class of a timer by its kind in the app, and returns unknown records unchanged', () => {
  // The two types disagree on purpose: `tessaly_timer_type` decides. The period is a text and
  // comes back as a number, while the unknown `color` must survive.
  const fields = { type: 'once', tessaly_timer_type: 'delay', at: '2024-03-05T06:31:00.000Z', period: '45', color: 7 }
  const timer = readOneTimer({ ...fields, do: { switch: 'on', fade: 3 } })
  expect(timer).toBeInstanceOf(DelayTimer)
  expect([timer.isDelayTimer(), timer.isOnceTimer()]).toEqual([true, false])
  expect(timer.cloneTimer(thing).toJson()).toEqual({
    ...weeklyTimer('a', fields),
    period: 45,
    do: { switch: 'on', fade: 3 },
  })
  // An unedited copy leaves `do` alone, with `fade`, which `toTimerDo` doesn't write. Once the
  // switch differs, `do` is built anew and `fade` is gone.
  timer.updateOpertion(timer.copyOperation(timer.operation, thing), thing)
  expect(timer.do).toEqual({ switch: 'on', fade: 3 })
  timer.operation!.turnOff!(timer.operation)
  timer.updateOpertion(timer.operation, thing)
  expect(timer.do).toEqual({ switch: 'off' })
})

it('sets a timer that has run to a new moment: a countdown begins now, others run at the next such time', () => {
  const delay = new DelayTimer(thing)
  delay.updateTime(createSpanInfo(90 * 60))
  // It is 11:00 now, and the countdown ended at 10:30. Renewed, it runs its full 90 minutes from
  // now, until 12:30.
  vi.advanceTimersByTime(2 * 3600_000)
  expect(delay.isValid()).toBe(false)
  delay.updateUpdateExpirationTime()
  expect(Date.parse(delay.at)).toBe(Date.now() + 90 * 60_000)

  const once = readOneTimer({
    type: 'once',
    tessaly_timer_type: 'once',
    at: dayjs('2024-03-01T07:30:00').toISOString(),
  })
  once.updateUpdateExpirationTime()
  // 07:30 has already passed today, so the next one is on the 6th.
  expect(dayjs(once.at).format('DD HH:mm')).toBe('06 07:30')
  expect(delay.checkTimer()).toBe(0)
  delay.updateTime(createSpanInfo(0))
  expect(delay.checkTimer()).toBe(10001)
})

it('is a weekly timer with weekdays, and a single one without', () => {
  const timer = new TimingTimer(thing)
  const info = new DateTimeInfo()
  // These days count from 1 for Sunday, but `weeks` counts from 0: 2 and 7 become 1 and 6.
  info.setDayOfWeekTimeInfo({ days: [2, 7], hour: 18, minute: 5, zone: 0 })
  timer.updateTime(info)
  expect(timer.toJson()).toMatchObject({ type: 'repeat', tessaly_timer_type: 'repeat', enabled: 1 })
  expect([timer.weeks, timer.timerDesc, timer.timerExtraDesc]).toEqual([[1, 6], '18:05', 'Mon, Sat'])
  timer.updateTime(Object.assign(new DateTimeInfo(), { oneShotTimestamp: dayjs('2024-03-06T07:00:00').valueOf() }))
  expect(timer.toJson()).toMatchObject({ type: 'once', tessaly_timer_type: 'once' })
  expect([timer.timerDesc, timer.timerExtraDesc]).toEqual(['07:00', 'Tomorrow'])
})

it('reads and writes the two kinds of cycles', () => {
  const start = '2024-03-05T06:30:00.000Z'
  // The undefined `do` displaces the one that the weekly record brings along.
  const cycle = { type: 'duration', tessaly_timer_type: 'duration', do: undefined }
  const alternate = readOneTimer({
    ...cycle,
    at: `${start} 90 30`,
    startDo: { switch: 'on' },
    endDo: { switch: 'off' },
  })
  // The numbers after the start are the period and, only in a cycle with two actions, the length
  // of the first one.
  expect(alternate).toMatchObject({ durationType: 1, period: 90, startSpan: 30 })
  const timer = alternate.cloneTimer(thing) as DurationTimer
  timer.updateTime(timer.getStart(), 90, 60)
  expect(timer.toJson()).toMatchObject({ at: `${start} 90 60`, startDo: { switch: 'on' }, endDo: { switch: 'off' } })
  expect(timer.toJson()).not.toHaveProperty('do')

  const plain = readOneTimer({ ...cycle, at: `${start} 1500`, do: { switch: 'off', outlet: 2 } }) as DurationTimer
  expect([plain.durationType, plain.period, plain.getOutletIndex()]).toEqual([0, 1500, 2])
  expect(plain.toJson()).not.toHaveProperty('startDo')
  // A cycle of length zero counts as damaged and isn't turned into a timer.
  expect(readOneTimer({ ...cycle, at: `${start} 0` })).toBeUndefined()
})

it('shifts the device’s local time of a cycle as much as its start, in whatever time zone the phone is', () => {
  const at = '2024-03-05T06:30:00.000Z 30'
  // `localAt` is 16 hours ahead of `at`. Moving the start from 06:30 to 09:15 adds 2:45 to both,
  // so 22:30 becomes 01:15 on the next day.
  const fields = { type: 'duration', tessaly_timer_type: 'duration', at, localAt: '2024-03-05T22:30:00.000Z 30' }
  const timer = readOneTimer(fields) as DurationTimer
  timer.updateTime(timer.getStart(), 30)
  expect(timer.toJson()).toMatchObject({ at, localAt: fields.localAt })
  timer.updateTime(new Date('2024-03-05T09:15:00Z'), 45)
  expect(timer.toJson()).toMatchObject({ at: '2024-03-05T09:15:00.000Z 45', localAt: '2024-03-06T01:15:00.000Z 45' })
})

it('describes odd actions without breaking the list', () => {
  // This description throws for an action without `mode`; the list must show a text instead of
  // failing.
  const fragile = new FarDevice({
    template: { timerTemplate: { ...timerTemplate, listItemDescription: ({ mode }: any) => mode.name } },
  }).thing
  const timer = new TimingTimer(fragile)
  expect(timer.listItemOperationDesc(fragile, {})).toBe('data error')
  expect(timer.timerScreenDesc(fragile)).toBe('On')
  expect(timer.timerScreenDesc(fragile, timerTemplate.operation!({ switch: 'off' }, fragile))).toBe('Off')
})

it('keeps lengths of time unchanged on a day when the clocks change', () => {
  // 25 hours don't fit into a time of day: the length must be read from the hour field, which
  // keeps 25, and not from the timestamp.
  for (const seconds of [9000, 25 * 3600, 3725]) expect(readSpan(createSpanInfo(seconds))).toBe(seconds)
  expect(getSpanParams(25 * 3600)).toMatchObject({ navigateValue: '25:00', hourSum: 26, timerType: 'hm' })
  expect(getSpanParams(65, true)).toMatchObject({ navigateValue: '00:01:05', hourSum: 24, timerType: 'hms' })
  expect(createSpanInfo(9000).getTimeString('HH:MM:ss')).toBe('02:30:00')
})

it('switches a light that counts as one more channel by its own key', () => {
  const parse = (outlet: number) => MultiOutletCycleTimerOperation.parse({ outlet, switch: 'on' }, 4, 3, [])
  const [channel, light] = [parse(1), parse(3)]
  light.turnOff(light)
  // Outlet 1 is written as an entry of `switches`, outlet 3 as `lightSwitch` without a number.
  // Turning the light off leaves the channel's operation on.
  expect(channel.toTimerDo(channel)).toEqual({ switches: [{ outlet: 1, switch: 'on' }] })
  expect(light.toTimerDo(light)).toEqual({ lightSwitch: 'off' })
})
