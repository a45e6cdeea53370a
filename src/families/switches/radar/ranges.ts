import type { TimeRange } from './protocol'

/** The switch has room for two. */
export const firstRanges: readonly TimeRange[] = [0, 1].map((index) => ({
  index,
  from: '00:00',
  to: '23:59',
  enabled: 1,
}))
