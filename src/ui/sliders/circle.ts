import type { Point } from './Drag'
import { clamp, withoutRoundingError } from './steps'

/** Direction of a point from the centre, in degrees clockwise from the top. */
export const clockAngle = ({ x, y }: Point, centre: Point): number =>
  (Math.atan2(x - centre.x, centre.y - y) * (180 / Math.PI) + 360) % 360

/** The point of a circle at an angle, in degrees clockwise from the top. */
export const onCircle = (centre: Point, radius: number, degrees: number): Point => ({
  x: centre.x + Math.sin((degrees * Math.PI) / 180) * radius,
  y: centre.y - Math.cos((degrees * Math.PI) / 180) * radius,
})

/** A circle that is open at the bottom by `gap` degrees, from `min` at the left of the gap to `max` at its right. */
export interface OpenCircle {
  gap: number
  min: number
  max: number
  step: number
}

/** The angle of a value on an open circle. */
export const angleOf = (value: number, { gap, min, max }: OpenCircle): number =>
  180 + gap / 2 + clamp((value - min) / (max - min), 0, 1) * (360 - gap)

/** The value at an angle, on a step. In the gap it is that of the nearer end. */
export function valueOn(angle: number, { gap, min, max, step }: OpenCircle): number {
  const turned = (angle - 180 - gap / 2 + 360) % 360
  const part = turned > 360 - gap / 2 ? 0 : Math.min(turned / (360 - gap), 1)
  return clamp(withoutRoundingError(min + Math.round((part * (max - min)) / step) * step), min, max)
}
