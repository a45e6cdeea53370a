import type { ConfigType } from 'dayjs'
import { changeToTemperatureF, getOneDayHourArr, numberToFixed } from './axes'

type Value = number | null
/** The lowest and highest reading of a day or month. */
export interface Extremes {
  min: Value
  max: Value
}
/** The history of one quantity as the cloud sends it: the newest value first, null where nothing was measured. */
export interface ReadingHistory {
  hourly?: Value[]
  daily?: (Extremes | null)[]
  monthly?: (Extremes | null)[]
  last7Days?: Value[]
}
/** The cloud's history of a device's temperature and humidity. */
export interface History {
  tempHistory?: ReadingHistory
  humHistory?: ReadingHistory
}

/** The history of one quantity as the charts need it. */
export interface DrawnHistory {
  /** The last 24 hours, the oldest first. */
  hourly: { hour: string; value: Value }[]
  daily: Extremes[]
  monthly: Extremes[]
  last7Days: Value[]
}
/** A history as the charts need it. */
export interface NormalHistory {
  tempHistory: DrawnHistory
  humHistory: DrawnHistory
}

/** Prepares the history of one quantity. */
function normalise(history: ReadingHistory = {}, time: ConfigType, convert: (value: unknown) => unknown): DrawnHistory {
  const { hourly = [], daily = [], monthly = [], last7Days = [] } = history
  const read = (value: unknown): Value => numberToFixed(convert(value))
  const readAll = (list: readonly (Extremes | null)[]): Extremes[] =>
    list.map((entry) => ({ min: read(entry?.min), max: read(entry?.max) }))
  const AllHours = getOneDayHourArr(time)
  return {
    hourly: AllHours.map((hour, index) => ({ hour, value: read(hourly[AllHours.length - 1 - index]) })),
    daily: readAll(daily),
    monthly: readAll(monthly),
    last7Days: last7Days.map(read),
  }
}

/** Prepares the cloud's history for the charts, in the unit that is shown. `time` is when the cloud sent it. */
export function normaliseHistory(
  { tempHistory, humHistory }: History,
  time: ConfigType,
  isFahrenheit: boolean,
): NormalHistory {
  return {
    tempHistory: normalise(tempHistory, time, isFahrenheit ? changeToTemperatureF : (value) => value),
    humHistory: normalise(humHistory, time, (value) => value),
  }
}
