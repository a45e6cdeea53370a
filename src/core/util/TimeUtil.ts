import { oneDay } from '../config/connectivity'
import { I18n, type TextKey } from '../texts/I18n'
import { twoDigits } from './digits'
import { joinList } from './joinList'
import { now } from './now'
import { readNumber } from './outside'
import { startOfToday } from './today'
import { getWeekOrder } from './weekOrder'
import { writeMoment, writeTime } from './words'

/** Whole names of the weekdays, from Sunday. */
export const dayNames: readonly TextKey[] = ['SUNDAY', 'MON', 'TUE', 'WED', 'THU', 'FRI', 'SAT']
const shortNames: TextKey[] = ['_SUN', '_MON', '_TUE', '_WED', '_THU', '_FRI', '_SAT']

const workdays = '2,3,4,5,6'
const weekend = '1,7'

/** A time from a device, in milliseconds: from a number, its digits or a date. Undefined for 0 or anything else. */
export function readMoment(value: unknown): number | undefined {
  const given = readNumber(value) ?? (typeof value === 'string' ? value : NaN)
  const time = new Date(given).getTime()
  return time > 0 ? time : undefined
}

/** The texts for a time that isn't known. */
const noDate = { calendar: '', time: '', wholeTime: '' }

/** Writes times and weekdays for display, and converts days. */
export const TimeUtil = {
  /** Date and time for display, "2026.12.23" and "08:05:09"; empty texts if the time isn't known. */
  getTimeFromDate(value: unknown): typeof noDate {
    const moment = readMoment(value)
    if (moment === undefined) return noDate
    const date = new Date(moment)
    const calendar = [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join('.')
    const time = [date.getHours(), date.getMinutes(), date.getSeconds()].map(twoDigits).join(':')
    return { calendar, time, wholeTime: `${calendar}  ${time}` }
  },

  /** When something happened last: "08:05" for today, else "Fri 18 Dec, 08:05". */
  getLastTime(value: unknown): string {
    const moment = readMoment(value)
    if (moment === undefined) return ''
    const isOfToday = new Date(moment).setHours(0, 0, 0, 0) === startOfToday()
    return isOfToday ? writeTime(moment) : writeMoment(moment)
  },

  daysToSeconds: (days: number): number => (days * oneDay) / 1000,
  /** The time in this many days, in milliseconds. */
  daysLater: (days: number): number => now() + days * oneDay,

  /** Names of weekdays (0 is Sunday): one text in Chinese, else a list. */
  getWeekString(days: readonly (number | string)[]): string | string[] {
    const all = days.map((day) => I18n.t(dayNames[Number(day)]!))
    if (!I18n.isChinaCulture()) return all
    if (days.includes('0')) all.push(all.shift()!)
    const week = I18n.t('week')
    return week + all.map((name) => name.replace(week, '')).join(',') // 周一,二: the first word counts for all
  },
  /** The short name of a weekday; 0 is Sunday. */
  getWeekName(day: number): string {
    const key = shortNames[day]
    return key ? I18n.t(key) : ''
  },
  /** The weekdays of a schedule as a text: "Every day", "Monday to Friday", "Sun, Tue". Here 1 is Sunday. */
  describeDays(days: readonly number[]): string {
    const sorted = [...days].map(Number).sort((a, b) => a - b)
    if (sorted.length === shortNames.length) return I18n.t('EVERY_DAY')
    if (String(sorted) === workdays) return I18n.t('WORKDAYS')
    if (String(sorted) === weekend) return I18n.t('WEEKEND')
    return joinList(
      getWeekOrder()
        .filter((day) => sorted.includes(day + 1))
        .map(TimeUtil.getWeekName),
    )
  },
}
