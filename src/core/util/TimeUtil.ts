import { oneDay } from '../config/connectivity'
import { I18n, type TextKey } from '../texts/I18n'

const names: TextKey[] = ['SUNDAY', 'MON', 'TUE', 'WED', 'THU', 'FRI', 'SAT']
const shortNames: TextKey[] = ['_SUN', '_MON', '_TUE', '_WED', '_THU', '_FRI', '_SAT']

export const TimeUtil = {
  daysToSeconds: (days: number): number => (days * oneDay) / 1000,
  /** In milliseconds, as `Date.now()` counts. */
  daysLater: (days: number): number => Date.now() + days * oneDay,

  /** Names of weekdays (0 is Sunday): one text in Chinese, else a list. */
  getWeekString(days: readonly (number | string)[]): string | string[] {
    const all = days.map((day) => I18n.t(names[Number(day)]!))
    if (!I18n.isChinaCulture()) return all
    if (days.includes('0')) all.push(all.shift()!)
    const week = I18n.t('week')
    return week + all.map((name) => name.replace(week, '')).join(',') // 周一,二: the first word counts for all
  },
  getWeekName(day: number): string {
    const key = shortNames[day]
    return key ? I18n.t(key) : ''
  },
}
