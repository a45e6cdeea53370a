import { navigationRef } from '../../core/navigation/navigation'
import { findOpen } from './layers'

/** Two presses that are meant apart are seldom closer than this, in ms and points. */
const pause = 300
const reach = 30

const getView = (): string => {
  const page = navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : ''
  const open = findOpen().filter(({ isLeaving, options }) => !isLeaving && !options.isBusy)
  return [page, ...open.map(({ key }) => key)].join()
}

let first = { time: 0, x: 0, y: 0, view: '' }

/**
 * Whether this press is the second half of a double tap whose first half has opened another page or dialog: it would press
 * whatever stands there. As long as nothing has opened yet, the guard of `QXTouchableOpacity` drops the second press.
 */
export function isSecondHalf({ pageX: x, pageY: y }: { pageX: number; pageY: number }): boolean {
  const tap = { time: Date.now(), x, y, view: getView() }
  const isNear = tap.time - first.time < pause && Math.hypot(x - first.x, y - first.y) < reach
  if (isNear && tap.view !== first.view) return true
  first = tap
  return false
}
