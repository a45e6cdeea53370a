import { paramsOf } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import { keepOrder } from '../../../things/kits/readings/format'
import { findCurrent } from '../../../things/model/useCurrentThing'
import type { Thing } from '../../../things/model/Thing'
import { type DayId, dayIds } from '../programs/days'
import { formatTarget, type Point } from '../programs/openPointPicker'
import { formatTime } from '../programs/ProgramPage'
import { type ProgramPoint, readPoints, type RMT_THERMOSTAT_PROTOCOL } from './protocol'

/** A day has one point for each time, which tells them apart. */
interface Entry extends ProgramPoint {
  id: number
}
export type Week = Partial<Record<DayId, readonly Entry[]>>

const toStart = ({ hour, minute }: Point): number => hour * 100 + minute
export const toPoint = ({ start, target }: ProgramPoint): Point => ({
  hour: Math.floor(start / 100),
  minute: start % 100,
  target,
})
export const byTime = (a: ProgramPoint, b: ProgramPoint): number => a.start - b.start

/** The day with another point: in place of an old one, and of whatever stood at its time. */
export function putPoint(day: readonly Entry[], next: Point, old?: Point): readonly Entry[] {
  const start = toStart(next)
  const rest = day.filter((point) => point.start !== start && !(old && point.start === toStart(old)))
  return [...rest, { id: start, start, target: next.target }].sort(byTime)
}
export const removePoint = (day: readonly Entry[], old: Point): readonly Entry[] =>
  day.filter(({ start }) => start !== toStart(old))

const getProtocol = (thing: Thing) => (findCurrent(thing) ?? thing).protocol as RMT_THERMOSTAT_PROTOCOL
const mapDays = <T, R>(week: Partial<Record<DayId, T>>, change: (day: T) => R | undefined) =>
  Object.fromEntries(
    dayIds.flatMap((id) => {
      const day = week[id] === undefined ? undefined : change(week[id])
      return day === undefined ? [] : [[id, day]]
    }),
  ) as Partial<Record<DayId, R>>

/** The program of the week. Only days that were changed go out. */
export const weekOf = (thing: Thing): Stored<Week> =>
  paramsOf<Week>(
    thing,
    dayIds,
    () => mapDays(getProtocol(thing).params, (day) => readPoints(day)?.map((point) => ({ ...point, id: point.start }))),
    (week) => mapDays(week, (day) => [...day].sort(byTime).map(({ id: _, ...point }) => point)),
    { send: (device, params) => (device.protocol as RMT_THERMOSTAT_PROTOCOL).sendParams(params) },
  )

/** "06:30 21.0 ℃ · 22:00 17.0 ℃" */
export const describePoints = (points: readonly ProgramPoint[]): string =>
  [...points]
    .sort(byTime)
    .map((point) => keepOrder(`${formatTime(toPoint(point))} ${formatTarget(point.target)}`))
    .join(' · ')
