import dayjs from 'dayjs'
import { request, type Result, send } from '../../../connectivity/http/request'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { now } from '../../../core/util/now'
import { numberToFixed, placesOf } from '../../../things/kits/readings/history/axes'

/** The length of time for which a chart has one value. */
export type RangeType = 'hourly' | 'daily' | 'monthly'
/** A measured value, or the average of several; null if there is none. */
type Entry = number | { avg?: number } | null
/** A valve's history for the charts. Each list begins with the newest value. */
export interface Usage {
  temperature: Entry[]
  targetTemperature: Entry[]
  /** How far the valve was open, in percent. */
  gasUsage: Entry[]
}
/** One measurement, as the user can download it. */
export interface RawUsage {
  date: string
  time: string
  temperature: unknown
  targetTemperature: unknown
  gasUsage: unknown
}
interface UsageFields {
  deviceid: string
  /** The end of the wanted time. */
  last: string
  /** "dashboard" are averages for the charts, "origin" the single measurements. */
  format: 'dashboard' | 'origin'
  dateType: RangeType
}
type UsageData = Partial<Record<keyof Usage, Partial<Record<RangeType, Entry[]>>>> & { hourlyData?: RawUsage[] }
const usageRequest = request<UsageFields, UsageData>({ method: 'GET', path: 'DEVICE_USAGE' })

/** Asks the cloud for a valve's measurements; null if the request fails. */
export async function getDeViceUsage({
  deviceid,
  format = 'dashboard',
  dateType = 'hourly',
}: Pick<UsageFields, 'deviceid'> & Partial<UsageFields>): Promise<Result<UsageData> | null> {
  try {
    return await send(usageRequest, { deviceid, last: dayjs(now()).format('YYYY-MM-DDTHH:mm:ssZ'), format, dateType })
  } catch (error) {
    LogUtil.warn('usage ', deviceid, ' ', nameFailure(error))
    return null
  }
}

const lists = ['temperature', 'targetTemperature', 'gasUsage'] as const
/**
 * Reads the lists for the charts; undefined if one is missing: such an answer is incomplete, and doesn't mean an empty
 * history.
 */
export function readUsage(answer: Result<UsageData> | null, type: RangeType): Usage | undefined {
  const read = lists.map((key) => [key, answer?.error === 0 && answer.data?.[key]?.[type]] as const)
  return read.every(([, list]) => Array.isArray(list)) ? (Object.fromEntries(read) as unknown as Usage) : undefined
}

/** The labels below the charts of a range. */
export const axes = { hourly: placesOf.day, daily: placesOf.month, monthly: placesOf.halfYear }

const readValue = (entry: Entry | undefined): number | null =>
  numberToFixed(typeof entry === 'object' ? entry?.avg : entry)
/** The cloud's lists begin with the newest value, charts with the oldest. */
export const toValues = (count: number, list: readonly Entry[]): (number | null)[] =>
  Array.from({ length: count }, (_, index) => readValue(list[count - 1 - index]))
