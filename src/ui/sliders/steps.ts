/** Removes rounding errors: 37.00000000000001 becomes 37. */
export const withoutRoundingError = (value: number): number => Math.round(value * 1e6) / 1e6

export const clamp = (value: number, min: number, max: number): number => Math.min(Math.max(value, min), max)

/** Whether `whole` is a whole number of steps: 0.7 is seven times 0.1. */
export const isDivisor = (step: number, whole: number): boolean => Number.isInteger(withoutRoundingError(whole / step))

/** The value after `by` steps, within the range. A value between two steps moves to a step. */
export function stepFrom(value: number, by: number, min: number, max: number, step: number): number {
  if (!Number.isFinite(by)) return by > 0 ? max : min
  return clamp(withoutRoundingError(min + (Math.round((value - min) / step) + by) * step), min, max)
}

/**
 * How many steps one swipe with a screen reader takes. In a wide range it is a twentieth of the way, to save a hundred
 * swipes.
 */
export function leapOf(min: number, max: number, step = 1): number {
  const count = (max - min) / step
  return count < 99 ? 1 : Math.round(count / 20)
}
