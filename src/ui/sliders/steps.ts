/** Removes rounding errors: 37.00000000000001 becomes 37. */
export const withoutRoundingError = (value: number): number => Math.round(value * 1e6) / 1e6

export const clamp = (value: number, least: number, most: number): number => Math.min(Math.max(value, least), most)

/** Whether `whole` is a whole number of steps; 0.7 is seven times 0.1. */
export const isDivisor = (step: number, whole: number): boolean => Number.isInteger(withoutRoundingError(whole / step))

/** The value a key leads to: on a step, within the range, and moving even from between two steps. */
export function stepFrom(value: number, by: number, min: number, max: number, step: number): number {
  if (!Number.isFinite(by)) return by > 0 ? max : min
  return clamp(withoutRoundingError(min + (Math.round((value - min) / step) + by) * step), min, max)
}

/** How many steps a screen reader's gesture takes: a twentieth of a long way: a hundred swipes would be too many. */
export function leapOf(min: number, max: number, step = 1): number {
  const count = (max - min) / step
  return count < 99 ? 1 : Math.round(count / 20)
}
