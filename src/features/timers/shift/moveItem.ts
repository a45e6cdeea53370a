import { runInAction } from 'mobx'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { SceneCondition } from '../../../things/scenes/SceneCondition'
import { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { readTimerInfo, writeTimerInfo } from '../../../things/scenes/timerInfo'
import { DATE_TIME_INFO_TYPE, DateTimeInfo } from '../../../things/timers/DateTimeInfo'
import type { DeviceTimer } from '../../../things/timers/DeviceTimer'
import { DurationTimer } from '../../../things/timers/DurationTimer'
import { findTimer } from '../../../things/timers/timerLists'
import { TimerManager } from '../../../things/timers/TimerManager'
import { TimingTimer } from '../../../things/timers/TimingTimer'
import { getManager } from '../actions'
import type { MovingTime, ShiftItem } from './ShiftItem'
import { _changeTime, moveMoment, moveStart, type Span } from './span'

const maxTries = 5
const retryDelay = 2000

/** Shifts a device's timer. */
function moveTimer(timer: DeviceTimer, span: Span): void {
  if (timer instanceof DurationTimer) {
    const { startSpan, period } = timer
    timer.updateTime(moveStart(timer.getStart(), span), period, startSpan || undefined)
  } else if (timer instanceof TimingTimer) {
    const info = new DateTimeInfo()
    const { hour, minute, weeks } = timer
    const time = _changeTime(
      minute,
      hour,
      weeks.map((week) => week + 1),
      span,
    )
    if (timer.isRepeatTimer()) info.setDayOfWeekTimeInfo({ ...time, zone: 0 })
    else info.oneShotTimestamp = moveMoment(timer.toDate().getTime(), span)
    timer.updateTime(info)
  }
}
/** Returns a shifted copy of a scene's start. */
export function moveTrigger(time: DateTimeInfo, span: Span): DateTimeInfo {
  const moved = readTimerInfo(writeTimerInfo(time))
  const { dayOfWeek } = moved
  if (moved.type === DATE_TIME_INFO_TYPE.DATE_TIME_INFO_TYPE_DAY_OF_WEEK)
    Object.assign(dayOfWeek, _changeTime(dayOfWeek.minute, dayOfWeek.hour, dayOfWeek.days, span))
  else moved.oneShotTimestamp = moved.specifyDateTimestamp = moveMoment(moved.oneShotTimestamp, span)
  return moved
}
/** Returns a shifted copy of a scene's active hours. Their weekdays are those on which they begin, so they follow the start. */
export function moveWindow(window: SceneEffectiveDateTime, span: Span): SceneEffectiveDateTime {
  const { startTime, stopTime, weeks } = window
  const start = _changeTime(startTime.startMin, startTime.startHour, weeks, span)
  const stop = _changeTime(stopTime.endMin, stopTime.endHour, [], span)
  return Object.assign(new SceneEffectiveDateTime(window), {
    startTime: { startHour: start.hour, startMin: start.minute },
    stopTime: { endHour: stop.hour, endMin: stop.minute },
    weeks: start.days,
  })
}

const wait = () => new Promise((done) => setTimeout(done, retryDelay))
/** Repeats the work until it succeeds, at most five times, or until the user leaves the page. */
async function tryAgain(work: () => Promise<boolean>, isWanted: () => boolean): Promise<boolean> {
  for (let left = maxTries; left && isWanted(); left--) {
    if (await work()) return true
    if (isWanted()) await wait()
  }
  return false
}
/** Shows the result: the new time, or undefined after a failure. */
const showResult = (item: ShiftItem, time: MovingTime | undefined): void =>
  runInAction(() => {
    if (time) item.time = time
    item.isSuccess = Boolean(time)
  })

/**
 * Shifts a device's timer, unless another phone has moved it since the list was opened: the page then shows that time. A
 * refused shift isn't tried again, as another phone may change the timer meanwhile.
 */
export async function _requireChangeTime(item: ShiftItem, span: Span): Promise<void> {
  const thing = ThingsStore.findDeviceEntityById(item.id)
  const { enableTimerList = [], disableTimerList = [] } = thing?.timerData ?? {}
  const ticked = item.time as DeviceTimer
  const timer = findTimer([...enableTimerList, ...disableTimerList], ticked)
  if (timer) item.time = timer
  if (!thing || Number(thing.online) !== 1 || timer?.at !== ticked.at) return showResult(item, undefined)
  const moved = timer.cloneTimer(thing)
  moveTimer(moved, span)
  const manager = moved instanceof DurationTimer ? TimerManager : getManager(thing)
  const { error } = await manager.editTimer(thing, moved)
  showResult(item, error === 0 ? moved : undefined)
}

/** The time as a text, to find out whether two are the same. */
const describe = (time: MovingTime): string =>
  JSON.stringify(time instanceof DateTimeInfo ? writeTimerInfo(time) : (time as SceneEffectiveDateTime).toJson())

/**
 * The position of the time in the newest scene, which another phone may have changed; -1 if it was moved already. Throws if it
 * is gone.
 */
function findPlace<T>(list: readonly T[], getTime: (one: T) => MovingTime | null, item: ShiftItem, moved: MovingTime) {
  const isSame = (one: T | undefined, time: MovingTime) => {
    const own = one && getTime(one)
    return Boolean(own) && describe(own!) === describe(time)
  }
  const place = isSame(list[item.place], item.time) ? item.place : list.findIndex((one) => isSame(one, item.time))
  // An earlier try may have moved it, though its answer was lost.
  if (place < 0 && !list.some((one) => isSame(one, moved))) throw new Error('the time is there no more')
  return place
}
/** Replaces the time in the scene's condition by the shifted one. */
function putInto(condition: SceneCondition, item: ShiftItem, moved: MovingTime): void {
  if (moved instanceof DateTimeInfo) {
    const place = findPlace(condition.triggers, ({ timeInfo }) => timeInfo, item, moved)
    if (place >= 0) condition.triggers[place]!.timeInfo = moved
    return
  }
  const windows = condition.effectiveDateTimes
  const place = findPlace(windows, (window) => window, item, moved)
  condition.effectiveDateTimes = windows.map((one, index) => (index === place ? (moved as typeof one) : one))
}

/** Shifts one time of a scene. Reads the newest scene before, as another of its times may have been shifted just now. */
export async function _requireChangeScene(item: ShiftItem, span: Span, isWanted: () => boolean): Promise<void> {
  const { time } = item
  const moved =
    time instanceof DateTimeInfo ? moveTrigger(time, span) : moveWindow(time as SceneEffectiveDateTime, span)
  const isDone = await tryAgain(async () => {
    try {
      const { error } = await SceneStore.change(item.id, (fresh) =>
        runInAction(() => putInto(fresh.condition!, item, moved)),
      )
      return error === 0
    } catch (error) {
      LogUtil.warn('TimerShiftResultScreen ', item.id, ' ', nameFailure(error))
      return false
    }
  }, isWanted)
  showResult(item, isDone ? moved : undefined)
}
