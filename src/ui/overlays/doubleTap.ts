import { navigationRef } from '../../core/navigation/navigation'
import { findOpen } from './layers'

/** Fingers are seldom quicker when they mean two things, and never exactly in the same place. */
const pause = 300
const reach = 30

const getView = (): string => {
  const page = navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : ''
  const open = findOpen().filter(({ isLeaving, options }) => !isLeaving && !options.isBusy)
  return [page, ...open.map(({ key }) => key)].join()
}

let first = { time: 0, x: 0, y: 0, view: '' }

/**
 * Who has asked for less motion gets the next page or question before a double tap has ended: its second half would press
 * whatever stands there.
 */
export function isSecondHalf({ pageX: x, pageY: y }: { pageX: number; pageY: number }): boolean {
  const tap = { time: Date.now(), x, y, view: getView() }
  const isNear = tap.time - first.time < pause && Math.hypot(x - first.x, y - first.y) < reach
  if (isNear && tap.view !== first.view) return true
  first = tap
  return false
}
