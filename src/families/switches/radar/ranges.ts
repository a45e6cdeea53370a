import type { TimeRange } from './protocol'

/** Until the user sets others. The second starts disabled: active all day, it would make the first one useless. */
export const defaultRanges: readonly TimeRange[] = [1, 0].map((enabled, index) => ({
  index,
  from: '00:00',
  to: '23:59',
  enabled,
}))
