import { getTimeZone } from '../../native/services'

/** Minutes by which a zone is ahead of UTC. */
type GetOffset = (time: number) => number
const ofPhone: GetOffset = (time) => -new Date(time).getTimezoneOffset()

const minute = 60_000
const day = 1440 * minute

/** The minute in which the clocks change between two times. */
function findChange(from: number, to: number, getOffset: GetOffset): number {
  const before = getOffset(from)
  while (to - from > minute) {
    const middle = from + Math.floor((to - from) / 2 / minute) * minute
    if (getOffset(middle) === before) from = middle
    else to = middle
  }
  return to
}

/** A clock change as devices store it. "M3.2.0/2": in March, on the second Sunday, at 2:00. Week 5 is the last. */
function toRule(change: number, getOffset: GetOffset): string {
  const local = new Date(change + getOffset(change - minute) * minute)
  const date = local.getUTCDate()
  const isLast = new Date(+local + 7 * day).getUTCMonth() !== local.getUTCMonth()
  const week = isLast ? 5 : Math.ceil(date / 7)
  const minutes = local.getUTCMinutes()
  const time = `${local.getUTCHours()}${minutes ? `:${String(minutes).padStart(2, '0')}` : ''}`
  return `M${local.getUTCMonth() + 1}.${week}.${local.getUTCDay()}/${time}`
}

export interface TimeZoneRecord {
  tzName: string
  /** In minutes, both. */
  stdOffset: number
  dstOffset?: number
  /** Only where the clocks change. */
  dstStartRule?: string
  dstEndRule?: string
}

/** The phone's time zone with its clock changes, in the form that devices store. */
export function getCurrentTimeZoneData(
  getOffset = ofPhone,
  tzName = getTimeZone().id,
  now = Date.now(),
): TimeZoneRecord {
  const year = new Date(now).getUTCFullYear()
  const months = Array.from({ length: 13 }, (_, month) => Date.UTC(year, month))
  const changes = months
    .slice(1)
    .map((to, index) => [months[index]!, to] as const)
    .filter(([from, to]) => getOffset(from) !== getOffset(to))
    .map(([from, to]) => findChange(from, to, getOffset))
  const stdOffset = Math.min(...months.map(getOffset))
  const start = changes.find((change) => getOffset(change) > stdOffset)
  const end = changes.find((change) => getOffset(change) === stdOffset)
  if (!start || !end) return { tzName, stdOffset: getOffset(now) }
  return {
    tzName,
    stdOffset,
    dstOffset: getOffset(start),
    dstStartRule: toRule(start, getOffset),
    dstEndRule: toRule(end, getOffset),
  }
}
