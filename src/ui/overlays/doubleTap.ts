import { navigationRef } from '../../core/navigation/navigation'
import { findOpen } from './layers'

/** Two presses closer than this, in ms and points, are a double tap. */
const maxTime = 300
const maxDistance = 30

/** Identifies the page and the dialogs that the user sees. */
const getView = (): string => {
  const page = navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : ''
  const open = findOpen().filter(({ isLeaving, options }) => !isLeaving && !options.isBusy)
  return [page, ...open.map(({ key }) => key)].join()
}

let first = { time: 0, x: 0, y: 0, view: '' }

/**
 * Whether this press is the second half of a double tap whose first half has opened another page or dialog: it would
 * press something there by accident. If nothing has opened yet, `QXTouchableOpacity` ignores the second press.
 */
export function isSecondHalf({ pageX: x, pageY: y }: { pageX: number; pageY: number }): boolean {
  const tap = { time: Date.now(), x, y, view: getView() }
  const isNear = tap.time - first.time < maxTime && Math.hypot(x - first.x, y - first.y) < maxDistance
  if (isNear && tap.view !== first.view) return true
  first = tap
  return false
}
