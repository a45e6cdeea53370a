import { isToday } from '../../../core/util/days'
import type { Recording } from './Recording'

/** The recordings of the same day as this one, the newest first. */
export const getDayOf = <R extends Recording>(records: readonly R[], { at }: Recording): R[] =>
  records.filter((record) => isToday(record.at, at)).sort((a, b) => b.at - a.at)
