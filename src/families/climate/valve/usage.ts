import dayjs from 'dayjs'
import { request, type Result, send } from '../../../connectivity/http/request'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import {
  getNear30Days,
  getNearSixMonth,
  getOneDayHourArr,
  numberToFixed,
} from '../../../things/kits/readings/history/axes'

export type RangeType = 'hourly' | 'daily' | 'monthly'
type Entry = number | { avg?: number } | null
export interface Usage {
  temperature: Entry[]
  targetTemperature: Entry[]
  /** How far the valve was open, in percent. */
  gasUsage: Entry[]
}
export interface RawUsage {
  date: string
  time: string
  temperature: unknown
  targetTemperature: unknown
  gasUsage: unknown
}
interface Fields {
  deviceid: string
  last: string
  format: 'dashboard' | 'origin'
  dateType: RangeType
}
type Data = Partial<Record<keyof Usage, Partial<Record<RangeType, Entry[]>>>> & { hourlyData?: RawUsage[] }
const usage = request<Fields, Data>({ method: 'GET', path: 'DEVICE_USAGE' })

/** The cloud's answer, whatever it says; nothing when there is none. */
export async function getDeViceUsage({
  deviceid,
  format = 'dashboard',
  dateType = 'hourly',
}: Pick<Fields, 'deviceid'> & Partial<Fields>): Promise<Result<Data> | null> {
  try {
    return await send(usage, { deviceid, last: dayjs().format('YYYY-MM-DDTHH:mm:ssZ'), format, dateType })
  } catch (error) {
    LogUtil.warn('usage ', deviceid, ' ', nameFailure(error))
    return null
  }
}

/** The places of a range in order of time, and which of them are written. */
export const axes: Record<RangeType, (time: number) => { labels: string[]; written: string[] }> = {
  hourly(time) {
    const { AllHours: labels } = getOneDayHourArr(time)
    return { labels, written: [0, 3, 7, 11, 15, 19, 23].map((place) => labels[place]!) }
  },
  daily(time) {
    const labels = getNear30Days(time)
      .map((day) => day.format('MM/DD'))
      .reverse()
    return { labels, written: labels.filter((_, index) => index % 5 === 0) }
  },
  monthly(time) {
    const labels = getNearSixMonth(time)
      .map((month) => month.format('YY/MM'))
      .reverse()
    return { labels, written: labels }
  },
}

const read = (entry: Entry | undefined): number | null => numberToFixed(typeof entry === 'object' ? entry?.avg : entry)
/** The lists run from the newest back. */
export const toPoints = (labels: readonly string[], list: readonly Entry[]) =>
  labels.map((label, index) => ({ label, value: read(list[labels.length - 1 - index]) }))
