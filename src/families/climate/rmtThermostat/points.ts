import { toList, toNumber } from '../../../core/util/outside'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import { toCurrent } from '../../../things/model/useCurrentThing'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { refusePlan } from '../../../things/timers/PlanPage'
import { type DayId, dayIds } from '../programs/days'
import { checkStarts, type Day, mergeWeek, type Slot, toSlots, toTimes, type Week } from '../programs/dayProgram'
import { isPoint, type ProgramPoint, readPoints, RMT_THERMOSTAT_PROTOCOL } from './protocol'

/** Converts a point of this device, which writes a time as hour × 100 + minute. */
function toSlot(point: ProgramPoint): Slot {
  const start = toNumber(point.start)
  return { ...point, start: Math.floor(start / 100) * 60 + (start % 100), target: toNumber(point.target) }
}
const toPoint = ({ start, ...slot }: Slot): ProgramPoint => ({
  ...slot,
  start: Math.floor(start / 60) * 100 + (start % 60),
})

/** The times of a day; undefined if it can't be read. A thermostat that has reported its state leaves out empty days. */
export function readTimes({ params, isReported }: RMT_THERMOSTAT_PROTOCOL, id: DayId): Day | undefined {
  const points = readPoints(params[id] ?? (isReported ? [] : undefined))
  return points && toTimes(points.map(toSlot))
}
/** The day with these times; unreadable points stay in it. */
function writeTimes(times: Day, before: unknown): unknown[] {
  const plain = times.map(({ id: _, ...time }) => time)
  const odd = toList(before).filter((point) => !isPoint(point))
  return [...toSlots(plain, (readPoints(before) ?? []).map(toSlot)).map(toPoint), ...odd]
}

/** Makes a record of the days for which `read` returns something. */
const mapDays = <T>(read: (day: DayId) => T | undefined) =>
  Object.fromEntries(
    dayIds.flatMap((id) => {
      const day = read(id)
      return day === undefined ? [] : [[id, day]]
    }),
  ) as Partial<Record<DayId, T>>
const getState = (thing: Thing) => stateOf(toCurrent(thing), RMT_THERMOSTAT_PROTOCOL)
const getParams = (thing: Thing) => getState(thing)?.params ?? {}

/** The weekly schedule. Only changed days are sent. */
export function weekOf(thing: Thing): Stored<Week> {
  const week = paramsOf<Week>(
    thing,
    dayIds,
    () => {
      const state = getState(thing)
      return state ? mapDays((id) => readTimes(state, id)) : {}
    },
    (week) => mapDays((id) => week[id] && writeTimes(week[id], getParams(thing)[id])),
    {
      send: async (_, params) => Boolean(await getState(thing)?.sendParams(params)),
      check: (next, fresh) => refusePlan(thing) ?? checkStarts(next, fresh),
    },
  )
  return { ...week, merge: mergeWeek }
}
