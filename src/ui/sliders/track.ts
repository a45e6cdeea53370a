import { clamp } from './steps'

/** A straight track from `min` to `max`, `length` points long; offsets count from its left end. */
export interface Track {
  min: number
  max: number
  step: number
  length: number
  isRTL?: boolean
}

/** The place of the nearest step. The end of the track always counts as a step. */
export function snap(offset: number, { min, max, step, length }: Track): number {
  if (offset >= length) return length
  const stepLength = (length * step) / (max - min)
  const whole = Math.round(Math.max(offset, 0))
  const rest = whole % stepLength
  return clamp(rest >= stepLength / 2 ? stepLength * Math.round(whole / stepLength) : whole - rest, 0, length)
}

/** The value at a place of the track. */
export function valueAt(offset: number, track: Track): number {
  const ratio = snap(offset, track) / track.length
  return (track.isRTL ? 1 - ratio : ratio) * (track.max - track.min) + track.min
}

/** The place of a value on the track. */
export function offsetOf(value: number, { min, max, length, isRTL }: Track): number {
  const ratio = clamp((value - min) / (max - min), 0, 1)
  return (isRTL ? 1 - ratio : ratio) * length
}
