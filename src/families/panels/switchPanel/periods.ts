import { v4 as uuid } from 'uuid'
import { readWithList } from '../../../connectivity/http/failure'
import { isRecord, readNumber, toList, toNumbers } from '../../../core/util/outside'
import { type Stored, stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import {
  type CloudTimers,
  findTimers,
  getCloudTimerList,
  getDistance,
  getListZone,
  postCloudTimerList,
  type Zone,
} from '../../../things/timers/cloudTimers'
import { refusePlan } from '../../../things/timers/PlanPage'
import { readByClock, writeByClock } from '../../../things/timers/window'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'

/** The functions of a panel that have periods of the week: its thermostat (`ATC`) and saving energy. */
export type Feature = 'ATC' | 'energySaving'

/** A time of the week, by the phone's clock. */
export interface Period {
  id: string
  /** 1 is Sunday. */
  week: number[]
  allDay: boolean
  /** "HH:MM" */
  from: string
  to: string
  /** In °C; not for saving energy. */
  temperature?: number
  /** Further fields, which go back to the cloud untouched. */
  [more: string]: unknown
}

const clock = /^([01]?\d|2[0-3]):([0-5]\d)$/
const readClock = (text: string): [hour: number, minute: number] => {
  const [, hour, minute] = clock.exec(text) ?? []
  return [Number(hour), Number(minute)]
}
const isReadable = (one: unknown): one is Params =>
  isRecord(one) &&
  Boolean(one['tid']) &&
  Array.isArray(one['week']) &&
  (one['allDay'] || [one['from'], one['to']].every((time) => clock.test(time)))

const midnight = '00:00'
/** The days of the week and the hours at which something is in force. */
export type WeekHours = Pick<Period, 'week' | 'allDay' | 'from' | 'to'>
/** Moves a period into another time zone. A whole day becomes a span over two days, unless it is every day. */
function shiftPeriod<P extends WeekHours>(period: P, minutes: number, by: typeof readByClock): P {
  if (!minutes) return period
  const { allDay, week } = period
  const days = week.map((day) => day - 1)
  const time = by({ spanType: allDay ? 'any' : 'range', days, from: period.from, to: period.to }, minutes)
  const { spanType, from, to } = time
  const isWhole = spanType === 'any' || (from === midnight && [midnight, '23:59'].includes(to))
  return { ...period, week: time.days.map((day) => day + 1), allDay: isWhole, from, to }
}
/**
 * Reads a period that the cloud has stored. One that can't be read stays as it is: without an `id` no page changes it.
 */
function readPeriod(one: unknown, zone: Zone): Period {
  if (!isReadable(one)) return one as Period
  const { tid: id, week: days, ...more } = one
  return shiftPeriod({ id, week: toNumbers(days), ...more } as Period, getDistance(zone), readByClock)
}
/** The period as the cloud stores it. */
function writePeriod(period: Period, zone: Zone): Params {
  if (!isRecord(period) || !('id' in period)) return period
  const { id: tid, ...more } = shiftPeriod(period, getDistance(zone), writeByClock)
  return { tid, ...more }
}
/** Leaves out periods that can't be read. */
export const getReadable = (periods: readonly Period[] = []): Period[] =>
  periods.filter((one) => isRecord(one) && one.id)

/** The temperature of a period in °C. Some clients write -1 for a period without one. */
export function getTarget({ temperature }: Period): number | undefined {
  const celsius = readNumber(temperature)
  return celsius === undefined || celsius < 0 ? undefined : celsius
}

const getState = (panel: Thing) => stateOf(toCurrent(panel), INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)

/** The periods of a panel. The cloud stores them in one list, which is written whole. */
export function periodsOf(panel: Thing, feature: Feature): Stored<readonly Period[] | undefined> {
  const { deviceid } = panel
  let zone: Zone
  /** The list in the cloud's answer to the last write. */
  let answered: readonly Period[] | undefined
  const readTimers = (data: CloudTimers) => {
    zone = getListZone(data)
    return toList<unknown>(data.spanInfo?.timers).map((one) => readPeriod(one, zone))
  }
  return stored<readonly Period[] | undefined>({
    key: `periods of ${deviceid}, ${feature}`,
    getKnown: () => getState(panel)?.periods[feature],
    async read(isChange) {
      const mayBeEmpty = !isChange || !getState(panel)?.periods[feature]?.length
      return readTimers(await readWithList(() => getCloudTimerList(deviceid, feature), findTimers, mayBeEmpty))
    },
    async write(next) {
      const spanInfo = { timers: next.map((one) => writePeriod(one, zone)) }
      const reply = await postCloudTimerList({ deviceid, feature, type: 'week', spanInfo, dst: 0, ...zone })
      // the answer may lack the time zone
      answered = reply.error === 0 && reply.data?.spanInfo ? readTimers({ ...zone, ...reply.data }) : undefined
      return reply
    },
    check: () => refusePlan(panel),
    show(record) {
      const state = getState(panel)
      if (state) state.periods = { ...state.periods, [feature]: answered ?? record }
      answered = undefined
    },
  })
}

const defaultSpan = { from: '08:00', to: '20:00' } as const
/** The hours of a period. A period for the whole day may have none: then default ones. */
export const getSpan = ({ from, to }: Period): Pick<Period, 'from' | 'to'> =>
  [from, to].every((time) => clock.test(time)) ? { from, to } : defaultSpan
export const createPeriod = (temperature?: number): Period => ({
  id: uuid(),
  week: [1, 2, 3, 4, 5, 6, 7],
  allDay: false,
  ...defaultSpan,
  ...(temperature !== undefined && { temperature }),
})

/** The length of a day and of a week, in minutes. */
export const dayLength = 24 * 60
export const weekLength = 7 * dayLength
/** When a period is in force, in minutes from the beginning of the week. A span may run past its end. */
export function toSpans({ allDay, from, to, week: days }: WeekHours): { start: number; length: number }[] {
  const [[hour, minute], [endHour, endMinute]] = [readClock(from), readClock(to)]
  const [start, end] = allDay ? [0, 0] : [hour * 60 + minute, endHour * 60 + endMinute]
  const length = (end - start + dayLength) % dayLength || dayLength
  return days.map((one) => ({ start: (one - 1) * dayLength + start, length }))
}
/** The minutes since the beginning of the week. */
const toMinutes = (at: Date): number => at.getDay() * dayLength + at.getHours() * 60 + at.getMinutes()
/** Whether a period is in force. The minute in which it ends counts, too. */
export const coversMoment = (period: WeekHours, at: Date): boolean =>
  toSpans(period).some(
    ({ start, length }) => (toMinutes(at) - start + weekLength) % weekLength < length + Number(!period.allDay),
  )
/** Another period that covers some of the same hours of the week. */
export const findOverlap = <P extends WeekHours>(period: WeekHours, periods: readonly P[]): P | undefined =>
  periods.find((other) =>
    toSpans(period).some((a) =>
      toSpans(other).some(
        (b) =>
          (b.start - a.start + weekLength) % weekLength < a.length ||
          (a.start - b.start + weekLength) % weekLength < b.length,
      ),
    ),
  )

/** The period that begins next, and in how many minutes. */
export function findNext(periods: readonly Period[], at: Date): { period: Period; minutes: number } | undefined {
  const now = toMinutes(at)
  const starts = periods.flatMap((period) => {
    const [hour, minute] = period.allDay ? [0, 0] : readClock(period.from)
    return period.week.map((one) => {
      const minutes = ((one - 1) * dayLength + hour * 60 + minute - now + weekLength) % weekLength
      return { period, minutes: minutes || weekLength }
    })
  })
  return starts.sort((a, b) => a.minutes - b.minutes)[0]
}
