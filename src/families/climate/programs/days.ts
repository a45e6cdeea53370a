import { TimeUtil } from '../../../core/util/TimeUtil'
import { startOfToday } from '../../../core/util/today'
import { getWeekOrder } from '../../../core/util/weekOrder'
import { type DayId, dayIds } from './dayIds'

export { type DayId, dayIds, isDayId } from './dayIds'

/** Finds a day by its number; 0 is Sunday. */
const getId = (number: number): DayId => dayIds[(number + 6) % 7]!
/** Days as people name and order them, for a row of circles. */
export const getDays = () =>
  getWeekOrder().map((number) => ({ id: getId(number), text: TimeUtil.getWeekName(number), number }))
/** The day of today. Observers follow when it changes. */
export const getToday = (): DayId => getId(new Date(startOfToday()).getDay())
