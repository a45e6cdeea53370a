import type { TextKey } from '../../../core/texts/I18n'

/** 1 up, 2 left, 3 right, 4 down, as the phone's camera module counts. */
export type Direction = 1 | 2 | 3 | 4

/** The numbers of the directions in commands through the cloud. */
export const cloudDirections: Record<Direction, number> = { 1: 3, 2: 1, 3: 2, 4: 4 }
export const directionNames: Record<Direction, TextKey> = {
  1: 'CAMERA_UP',
  2: 'CAMERA_LEFT',
  3: 'CAMERA_RIGHT',
  4: 'CAMERA_DOWN',
}

/** The direction of a swipe. Nothing for a tap. */
export function readSwipe(x: number, y: number, minLength = 30): Direction | undefined {
  if (Math.hypot(x, y) < minLength) return undefined
  if (Math.abs(y) > Math.abs(x)) return y < 0 ? 1 : 4
  return x < 0 ? 2 : 3
}
