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
/** Minutes from one time of day to the next occurrence of another. */
const minutesBetween = (from: number, minutes: number): number => (((minutes - from) % wholeDay) + wholeDay) % wholeDay
/** Whether two spans of the day overlap; true if one of them isn't known. */
export const mayMeet = (one?: Span, other?: Span): boolean =>
  !one ||
  !other ||
  !(minutesBetween(one.from, other.from) > one.length && minutesBetween(other.from, one.from) > other.length)

const toRadians = (degrees: number): number => (degrees * Math.PI) / 180
/** The tilt of the earth's axis in degrees: how far north and south of the equator the sun can stand. */
const tilt = 23.44
/** In minutes: the sun's noon differs from the clock's by up to 16, and summer time adds 60. */
const tolerance = 80

/** The time of day from the earliest to the latest sunrise or sunset of the year at this place. */
function findSpan(isRise: boolean, offset: number, { latitude, longitude }: NonNullable<Place>): Span {
  const longestNight = Math.min(1, Math.abs(Math.tan(toRadians(Number(latitude)))) * Math.tan(toRadians(tilt)))
  /** From midnight to the earliest sunrise. */
  const earliest = (Math.acos(longestNight) / Math.PI) * (wholeDay / 2)
  const noon = wholeDay / 2 + (getPhoneZone() - Number(longitude) / 15) * 60
  const from = isRise ? noon - wholeDay / 2 + earliest : noon + earliest
  return { from: from + offset - tolerance, length: wholeDay / 2 - 2 * earliest + 2 * tolerance }
}

/** When a sunrise or sunset trigger may fire; nothing if its place isn't known. */
export const getSunSpan = ({ type, offsetMinutes, location }: SceneSunInfo): Span | undefined =>
  isPlace(location)
    ? findSpan(type === SCENE_SUN_INFO_TYPE.SCENE_SUN_INFO_TYPE_RISE, offsetMinutes, location)
    : undefined

/**
 * The time of day within which a scene may start, as its active time says; undefined if that isn't known. For scenes that
 * are active by day or by night: from the earliest beginning to the latest end of the year.
 */
export function getOpenSpan({ type, startTime, stopTime, sunRange }: SceneEffectiveDateTime): Span | undefined {
  if (type === 'range') {
    const from = startTime.startHour * 60 + startTime.startMin
    // an active time that ends at its beginning lasts all day; the last minute isn't part of it
    return { from, length: minutesBetween(from + 1, stopTime.endHour * 60 + stopTime.endMin) }
  }
  const { location, startOffsetMinutes, endOffsetMinutes } = sunRange
  if ((type !== 'day' && type !== 'night') || !isPlace(location)) return undefined
  const start = findSpan(type === 'day', startOffsetMinutes, location)
  const end = findSpan(type !== 'day', endOffsetMinutes, location)
  return { from: start.from, length: minutesBetween(start.from, end.from) + end.length }
}
