interface Interval {
  type: string
  operators: readonly string[]
}

/** Open to one side: at least, or at most. */
export const UnilateralClosedInterval: Interval = { type: 'UnilateralClosedInterval', operators: ['>=', '<='] }

/** How a number can be compared, by kind. */
export const intervals: readonly Interval[] = [UnilateralClosedInterval]
