import dayjs from 'dayjs'
import { now } from '../../core/util/now'
import { lookUp } from '../../core/util/outside'
import { DATE_TIME_INFO_TYPE, type DateTimeInfo } from '../timers/DateTimeInfo'
import type { SceneCondition } from './SceneCondition'
import type { SceneConditionTrigger } from './SceneConditionTrigger'
import { type SceneTriggerType, VERIFY_CODE, type VerifyCode } from './sceneContract'
import type { SceneEffectiveDateTime } from './SceneEffectiveDateTime'
import { SCENE_SUN_INFO_TYPE, type SceneSunInfo } from './SceneSunInfo'
import { sceneWorld } from './sceneWorld'
import { getOpenSpan, getSunSpan, mayMeet } from './sunHours'

const { SCENE_TRIGGER_CANNOT_BE_MEIDE, TIME_IS_OVER, OUTSIDE_ACTIVE_TIME, START_IS_GONE } = VERIFY_CODE

/** A minute of the week; 1 is Sunday. */
export interface WeekTime {
  day: number
  minutes: number
}

/** Whether the automation may act at this time. A window that runs past midnight belongs to the day on which it begins. */
export function isOpenAt(window: SceneEffectiveDateTime, { day, minutes }: WeekTime): boolean {
  const { type, weeks, startTime, stopTime } = window
  const opensOn = (wanted: number) => weeks.some((one) => Number(one) === wanted)
  const dayBefore = day === 1 ? 7 : day - 1
  if (type === 'any') return opensOn(day)
  if (type !== 'range')
    return (opensOn(day) || opensOn(dayBefore)) && mayMeet(getOpenSpan(window), { from: minutes, length: 0 })
  const from = startTime.startHour * 60 + startTime.startMin
  const to = stopTime.endHour * 60 + stopTime.endMin
  if (from < to) return opensOn(day) && minutes >= from && minutes < to
  return minutes < to ? opensOn(dayBefore) : opensOn(day) && minutes >= from
}

const isWeekly = ({ type }: DateTimeInfo): boolean => type === DATE_TIME_INFO_TYPE.DATE_TIME_INFO_TYPE_DAY_OF_WEEK
const getMoment = ({ type, specifyDateTimestamp, oneShotTimestamp }: DateTimeInfo): number =>
  type === DATE_TIME_INFO_TYPE.DATE_TIME_INFO_TYPE_SPECIFY_DATE ? specifyDateTimestamp : oneShotTimestamp
/** Whether a trigger that fires only once has had its time. */
export const isOver = (info: DateTimeInfo): boolean => !isWeekly(info) && getMoment(info) <= now()

/** The times of the week at which a trigger by time fires. */
export function getTimes(info: DateTimeInfo): WeekTime[] {
  const { days, hour, minute } = info.dayOfWeek
  if (isWeekly(info)) return days.map((day) => ({ day: Number(day), minutes: hour * 60 + minute }))
  const at = dayjs(getMoment(info))
  return [{ day: at.day() + 1, minutes: at.hour() * 60 + at.minute() }]
}

const { SCENE_SUN_INFO_TYPE_RISE: rise } = SCENE_SUN_INFO_TYPE
/** Whether both follow the sun of about the same place. */
const isSamePlace = ({ location }: SceneSunInfo, { sunRange }: SceneEffectiveDateTime): boolean =>
  (['longitude', 'latitude'] as const).every(
    (part) => Math.abs(Number(location?.[part]) - Number(sunRange.location?.[part])) < 1,
  )
/**
 * Whether sunrise or sunset may fall into this window. A window by day or by night begins with one of them and ends with the
 * other, so only the offsets decide.
 */
function meetsSun(sun: SceneSunInfo, window: SceneEffectiveDateTime): boolean {
  const { type, sunRange } = window
  const isBySun = type === 'day' || type === 'night'
  if (!isBySun || !isSamePlace(sun, window)) return mayMeet(getSunSpan(sun), getOpenSpan(window))
  const isItsBeginning = (sun.type === rise) === (type === 'day')
  return isItsBeginning
    ? sun.offsetMinutes >= sunRange.startOffsetMinutes
    : sun.offsetMinutes < sunRange.endOffsetMinutes
}

/** When the triggers of one kind can start a scene. */
interface Start {
  /** A moment, not a state: two of these never happen together. */
  isMoment: boolean
  /** Why it can't start a scene in this window. No window: at any time. */
  findObstacle(trigger: SceneConditionTrigger, window?: SceneEffectiveDateTime): VerifyCode | undefined
}
/** By the kind of a trigger: when it can never start the automation. */
const starts: Record<SceneTriggerType, Start> = {
  device: { isMoment: false, findObstacle: () => undefined },
  timer: {
    isMoment: true,
    findObstacle({ timeInfo }, window) {
      if (!timeInfo) return undefined
      if (isOver(timeInfo)) return TIME_IS_OVER
      return getTimes(timeInfo).some((time) => !window || isOpenAt(window, time)) ? undefined : OUTSIDE_ACTIVE_TIME
    },
  },
  sun: {
    isMoment: true,
    findObstacle: ({ sunInfo }, window) =>
      sunInfo && window && !meetsSun(sunInfo, window) ? OUTSIDE_ACTIVE_TIME : undefined,
  },
  scene: {
    isMoment: true,
    findObstacle: ({ otherSceneInfo }) =>
      otherSceneInfo && sceneWorld.isSceneGone(otherSceneInfo.id) ? START_IS_GONE : undefined,
  },
}

type Condition = Pick<SceneCondition, 'type' | 'triggers' | 'effectiveDateTimes'>
/**
 * Why an automation can never start. With "all" its triggers have to be true together, with "any" one that can happen is
 * enough. Kinds of triggers that this app doesn't know count as possible.
 */
export function findObstacle({ type, triggers, effectiveDateTimes }: Condition): VerifyCode | undefined {
  const known = triggers.map((trigger) => ({ trigger, start: lookUp(starts, trigger.type) }))
  const needsAll = type === 'and'
  if (needsAll && known.filter(({ start }) => start?.isMoment).length > 1) return SCENE_TRIGGER_CANNOT_BE_MEIDE
  const windows = effectiveDateTimes.length ? effectiveDateTimes : [undefined]
  const found = windows.map((window) => {
    if (window && !window.weeks.length) return OUTSIDE_ACTIVE_TIME
    const obstacles = known.map(({ trigger, start }) => start?.findObstacle(trigger, window))
    return needsAll || obstacles.every(Boolean) ? obstacles.find(Boolean) : undefined
  })
  return found.every(Boolean) ? found[0] : undefined
}

/** Why this trigger can never start the automation, even if others can. */
export const findObstacleOf = (
  trigger: SceneConditionTrigger,
  { effectiveDateTimes }: Condition,
): VerifyCode | undefined => findObstacle({ type: 'or', triggers: [trigger], effectiveDateTimes })
