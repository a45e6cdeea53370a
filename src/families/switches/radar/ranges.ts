import type { TimeRange } from './protocol'

/** The switch has room for two. The second waits: two whole days in force would make every change of the first worthless. */
export const firstRanges: readonly TimeRange[] = [1, 0].map((enabled, index) => ({
  index,
  from: '00:00',
  to: '23:59',
  enabled,
}))
