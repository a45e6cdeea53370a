import { CommonUtils } from '../../../core/util/CommonUtils'
import { isSame } from '../../../things/changes/mergeEdits'
import type { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import type { Params } from '../../../things/templates/template'
import { getDistance, getZoneRecord, type Zone } from '../../../things/timers/cloudTimers'
import { fromWindow, readByClock, writeByClock } from '../../../things/timers/window'
import { type Action, type AutoMode, type Change, limitNames, mergeAction } from '../autoControl/AutoMode'

/** The cloud's two lists: periods that bring their own limits, and those in which the device's limits count. */
export type Feature = 'autoControl' | 'effectivePeriod'

/** One period, in the time zone of its list. */
export interface CloudTimerPeriod {
  tid: string
  /** "any" is all day. */
  spanType: string
  /** "HH:mm" */
  startAt: string
  endAt: string
  /** 0 is Sunday. */
  days: readonly number[]
  /** The command that the device carries out when the period begins. */
  startDo?: Action
}
/** The hours and days of a period. */
type Time = Pick<CloudTimerPeriod, 'spanType' | 'startAt' | 'endAt' | 'days'>
export const maxPeriods = 8
export const createTid = (): string => CommonUtils._createUUID()

/** A period in the phone's time zone. */
export function toPhoneTime<P extends Time>(period: P, zone: Zone): P {
  const { startAt, endAt, spanType, days } = period
  const { from, to, ...time } = readByClock({ spanType, days, from: startAt, to: endAt }, getDistance(zone))
  return { ...period, ...time, startAt: from, endAt: to }
}
/** The hours and days of a period, without its other values. */
const getTime = ({ spanType, startAt, endAt, days }: Time): Time => ({ spanType, startAt, endAt, days })
/** The hours and days that the user has chosen. */
function readWindow(window: SceneEffectiveDateTime): Time {
  const { from, to, ...time } = fromWindow(window)
  return { ...time, startAt: from, endAt: to }
}
/** Converts a time from the phone's time zone into that of its list. */
function writeTime({ spanType, startAt, endAt, days }: Time, zone: Zone): Time {
  const { from, to, ...time } = writeByClock({ spanType, days, from: startAt, to: endAt }, getDistance(zone))
  return { ...time, startAt: from, endAt: to }
}
/** The hours and days of the editor; empty if the user hasn't changed them, so that those of `fresh` stay. */
function mergeTime(
  window: SceneEffectiveDateTime,
  zone: Zone,
  fresh?: CloudTimerPeriod,
  opened?: SceneEffectiveDateTime,
): Partial<Time> {
  const mine = readWindow(window)
  const isUntouched = fresh && isSame(mine, opened ? readWindow(opened) : getTime(toPhoneTime(fresh, zone)))
  return isUntouched ? {} : writeTime(mine, zone)
}

/** The period to store, built on the cloud's newest record of it; a new one has none. */
type WritePeriod = (fresh: CloudTimerPeriod | undefined, zone: Zone) => Partial<CloudTimerPeriod>
/** Writes a period that has no limits of its own. */
const editWindow =
  (window?: SceneEffectiveDateTime, opened?: SceneEffectiveDateTime): WritePeriod =>
  (fresh, zone) =>
    window ? mergeTime(window, zone, fresh, opened) : {}
/** Writes a period with limits of its own. */
const editAction =
  (mode: AutoMode, isFahrenheit: boolean): WritePeriod =>
  (fresh, zone) => ({
    ...mergeTime(mode.effectiveDateTime, zone, fresh, mode.opened?.effectiveDateTime),
    startDo: mergeAction(mode, isFahrenheit, limitNames.older, fresh?.startDo),
  })

/** The whole list after a change, in its own time zone. */
function changePeriods(
  deviceid: string,
  feature: Feature,
  list: readonly CloudTimerPeriod[],
  kind: Change,
  tid: string | undefined,
  writePeriod: WritePeriod,
  zone: Zone = getZoneRecord(),
): Params {
  const updatePeriod = (one: CloudTimerPeriod) => (one?.tid === tid ? { ...one, ...writePeriod(one, zone) } : one)
  const timers = {
    // after a lost answer, a second try replaces what the first one has created
    add: () => [
      ...list.filter((one) => one?.tid !== tid),
      { tid: tid ?? createTid(), ...writePeriod(undefined, zone) },
    ],
    edit: () => list.map(updatePeriod),
    delete: () => list.filter((one) => one?.tid !== tid),
  }
  return { deviceid, feature, type: 'week', spanInfo: { timers: timers[kind]() }, ...zone }
}

type List = readonly CloudTimerPeriod[]
/** A change of a period that brings its own limits. */
type LimitsChange = [autoMode: AutoMode, unit: string, list: List, kind: Change, zone?: Zone]
/** A change of a period in which the device's limits count. `opened`: the hours as they were before. */
type HoursChange = [
  list: List,
  window: SceneEffectiveDateTime | undefined,
  tid: string | undefined,
  kind: Change,
  zone?: Zone,
  opened?: SceneEffectiveDateTime,
]
const isHoursChange = (change: LimitsChange | HoursChange): change is HoursChange => Array.isArray(change[0])

/** The request that stores the whole list after a change. */
export function getSendCloudTimerParams(deviceid: string, ...change: LimitsChange | HoursChange): Params {
  if (isHoursChange(change)) {
    const [list, window, tid, kind, zone, opened] = change
    return changePeriods(deviceid, 'effectivePeriod', list, kind, tid, editWindow(window, opened), zone)
  }
  const [autoMode, unit, list, kind, zone] = change
  return changePeriods(deviceid, 'autoControl', list, kind, autoMode.tid, editAction(autoMode, unit === 'f'), zone)
}
