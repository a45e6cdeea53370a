/** A way to compare a number with a limit, by its name in the device's model. */
interface Interval {
  type: string
  operators: readonly string[]
}

/** Compares a number with one limit: at least, or at most. */
export const UnilateralClosedInterval: Interval = { type: 'UnilateralClosedInterval', operators: ['>=', '<='] }

/** All ways to compare a number. */
export const intervals: readonly Interval[] = [UnilateralClosedInterval]
