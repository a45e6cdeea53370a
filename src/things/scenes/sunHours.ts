import { isPlace } from '../../connectivity/region/location'
import { SCENE_SUN_INFO_TYPE, type SceneSunInfo } from './SceneSunInfo'
import type { SceneEffectiveDateTime } from './SceneEffectiveDateTime'
import { getPhoneZone } from './timerInfo'

/** Minutes of the day by the phone's clock; it may run past midnight. */
interface Span {
  from: number
  length: number
}
type Place = SceneSunInfo['location'] | null

const wholeDay = 24 * 60
const afterFrom = (from: number, minutes: number): number => (((minutes - from) % wholeDay) + wholeDay) % wholeDay
/** Yes, too, where one of them isn't known. */
export const mayMeet = (one?: Span, other?: Span): boolean =>
  !one || !other || !(afterFrom(one.from, other.from) > one.length && afterFrom(other.from, one.from) > other.length)

const toRadians = (degrees: number): number => (degrees * Math.PI) / 180
/** How far the sun moves to the north and to the south, in degrees. */
const tilt = 23.44
/** A sundial goes wrong by a quarter of an hour, and clocks change by one. */
const doubt = 80

/** When the sun rises or sets somewhere, on any day of the year. */
function findSpan(isRise: boolean, offset: number, { latitude, longitude }: NonNullable<Place>): Span {
  const longestNight = Math.min(1, Math.abs(Math.tan(toRadians(Number(latitude)))) * Math.tan(toRadians(tilt)))
  /** From midnight to the earliest sunrise. */
  const earliest = (Math.acos(longestNight) / Math.PI) * (wholeDay / 2)
  const noon = wholeDay / 2 + (getPhoneZone() - Number(longitude) / 15) * 60
  const from = isRise ? noon - wholeDay / 2 + earliest : noon + earliest
  return { from: from + offset - doubt, length: wholeDay / 2 - 2 * earliest + 2 * doubt }
}

/** When a trigger by the sun may come; nothing where nobody knows. */
export const getSunSpan = ({ type, offsetMinutes, location }: SceneSunInfo): Span | undefined =>
  isPlace(location)
    ? findSpan(type === SCENE_SUN_INFO_TYPE.SCENE_SUN_INFO_TYPE_RISE, offsetMinutes, location)
    : undefined

/** When a window may be open: one by day or by night from its earliest beginning to its latest end. */
export function getOpenSpan({ type, startTime, stopTime, sunRange }: SceneEffectiveDateTime): Span | undefined {
  if (type === 'range') {
    const from = startTime.startHour * 60 + startTime.startMin
    // one that ends where it begins is open all day; the last minute is no part of it
    return { from, length: afterFrom(from + 1, stopTime.endHour * 60 + stopTime.endMin) }
  }
  const { location, startOffsetMinutes, endOffsetMinutes } = sunRange
  if ((type !== 'day' && type !== 'night') || !isPlace(location)) return undefined
  const start = findSpan(type === 'day', startOffsetMinutes, location)
  const end = findSpan(type !== 'day', endOffsetMinutes, location)
  return { from: start.from, length: afterFrom(start.from, end.from) + end.length }
}
