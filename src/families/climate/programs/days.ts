import { TimeUtil } from '../../../core/util/TimeUtil'
import { now } from '../../../core/util/now'

/** As devices name them, Monday first. */
export const dayIds = ['mon', 'tues', 'wed', 'thur', 'fri', 'sat', 'sun'] as const
export type DayId = (typeof dayIds)[number]

export const isDayId = (text: string): text is DayId => (dayIds as readonly string[]).includes(text)
/** Days as people name them, for a row of circles. */
export const getDays = () =>
  dayIds.map((id, index) => {
    const number = (index + 1) % 7
    return { id, text: TimeUtil.getWeekName(number), number }
  })
/** The phone counts from Sunday. */
export const getToday = (): DayId => dayIds[(new Date(now()).getDay() + 6) % 7]!
