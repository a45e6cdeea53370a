import { observable } from 'mobx'
import type { Result } from '../../../core/result'
import { now } from '../../../core/util/now'
import { writeDay, writeTime } from '../../../core/util/words'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { mayChangeHome } from '../../../things/model/homeRights'
import { homeStore } from '../../../things/model/HomeStore'
import { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { describeTime } from '../../../things/scenes/sceneWords'
import { DATE_TIME_INFO_TYPE, DateTimeInfo } from '../../../things/timers/DateTimeInfo'
import type { DeviceTimer } from '../../../things/timers/DeviceTimer'
import { DurationTimer } from '../../../things/timers/DurationTimer'
import { TimerManager } from '../../../things/timers/TimerManager'
import { OperationType } from '../../../things/timers/timerTypes'
import { TimingTimer } from '../../../things/timers/TimingTimer'

/** The kinds of times that the user can shift: timers of devices, starts of scenes, and their active hours. */
export const TIMER_TYPE = { DEVICE: 'device', SCENE: 'scene', SCENE_RANGE: 'sceneRange' } as const
export type ShiftKind = (typeof TIMER_TYPE)[keyof typeof TIMER_TYPE]

/** A time that can be shifted. */
export type MovingTime = DeviceTimer | DateTimeInfo | SceneEffectiveDateTime
/** The `isSuccess` of an item that hasn't been moved yet. */
export const pending = -1

/** One time that the user can shift: a device's timer, a scene's start, or its active hours. */
export class ShiftItem {
  @observable accessor isSelected = false
  /** Whether the move has worked, once it has ended. */
  @observable accessor isSuccess: typeof pending | boolean | Result = pending

  constructor(
    /** The name of the device or the scene. */
    readonly name: string,
    readonly id: string,
    public time: MovingTime,
    /** The position of the time among the scene's triggers or active hours. */
    readonly place = 0,
  ) {}

  get isPending(): boolean {
    return this.isSuccess === pending
  }
  get hasMoved(): boolean {
    return typeof this.isSuccess === 'object' ? this.isSuccess.error === 0 : this.isSuccess === true
  }
}

/** The time as a text for the row. */
export function _getTime({ time }: ShiftItem): string {
  if (time instanceof TimingTimer) return `${time.timerDesc} · ${time.timerExtraDesc}`
  if (time instanceof DurationTimer) {
    const start = time.getStart()
    return `${writeTime(start)} · ${writeDay(start)}`
  }
  if (time instanceof DateTimeInfo) return describeTime(time)
  return time instanceof SceneEffectiveDateTime ? time.getDescStr(true) : ''
}

/** Whether the user can shift the timer: it is a cycle, or still runs at a time of day. */
const isMovable = (timer: DeviceTimer): boolean =>
  timer instanceof DurationTimer || (!timer.isDelayTimer() && timer.isValid())
function getDeviceItems(thing: Thing): ShiftItem[] {
  if (!thing.timerData || !TimerManager.checkTimerPermission(thing, OperationType.Edit)) return []
  const timers = [...TimerManager.getTimingTimers(thing), ...TimerManager.getDurationTimers(thing)]
  return timers.filter(isMovable).map((timer) => new ShiftItem(thing.name, thing.deviceid, timer))
}

/** Whether the time is still ahead. A single one that has passed isn't offered, as it would happen again. */
const isInFuture = ({ type, oneShotTimestamp }: DateTimeInfo): boolean =>
  type === DATE_TIME_INFO_TYPE.DATE_TIME_INFO_TYPE_DAY_OF_WEEK || oneShotTimestamp > now()
/** The times at which a scene starts. */
export const getTriggers = ({ id, name, condition }: SceneEntity): ShiftItem[] =>
  (condition?.triggers ?? []).flatMap(({ timeInfo }, place) =>
    timeInfo && isInFuture(timeInfo) ? new ShiftItem(name, id!, timeInfo, place) : [],
  )
/** The active hours of a scene. */
const getWindows = ({ id, name, condition }: SceneEntity): ShiftItem[] =>
  (condition?.effectiveDateTimes ?? []).flatMap((window, place) =>
    window.type === 'range' ? new ShiftItem(name, id!, window, place) : [],
  )

/** The times of the current home that the user may change. */
export function getShiftItems(kind: ShiftKind): ShiftItem[] {
  if (kind === TIMER_TYPE.DEVICE) return ThingsStore.getDevices().flatMap(getDeviceItems)
  if (!mayChangeHome()) return []
  const scenes = SceneStore.getInterSceneList(SceneStore.sceneList).filter(
    ({ familyid, isReadable }) => familyid === homeStore.currentHome.id && isReadable,
  )
  return scenes.flatMap(kind === TIMER_TYPE.SCENE ? getTriggers : getWindows)
}
