import dayjs, { type ConfigType } from 'dayjs'

/** Whether the second time lies `n` days after the day of the first, by the phone's calendar. */
export const isNthDay = (first: ConfigType, second: ConfigType, n = 1): boolean =>
  dayjs(first).add(n, 'day').isSame(second, 'day')
/** Whether two times are on the same day. */
export const isToday = (first: ConfigType, second: ConfigType): boolean => isNthDay(first, second, 0)
/** Whether the second time is on the day before the first. No page uses it. */
export const isYesterday = (first: ConfigType, second: ConfigType): boolean => isNthDay(first, second, -1)
