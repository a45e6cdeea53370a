import { navigationRef } from '../../core/navigation/navigation'
import { findOpenLayers } from './layers'

/** Two presses closer than this, in ms and points, are a double tap. */
const maxTime = 300
const maxDistance = 30

/** Identifies the page and the dialogs that the user sees. */
const identifyScreen = (): string => {
  const page = navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : ''
  const open = findOpenLayers().filter(({ isLeaving, options }) => !isLeaving && !options.isBusy)
  return [page, ...open.map(({ key }) => key)].join()
}

let lastTap = { time: 0, x: 0, y: 0, screen: '' }

/**
 * Whether this press is the second half of a double tap whose first half has opened another page or dialog: it would
 * press something there by accident. If nothing has opened yet, `QXTouchableOpacity` ignores the second press.
 */
export function isSecondHalf({ pageX: x, pageY: y }: { pageX: number; pageY: number }): boolean {
  const tap = { time: Date.now(), x, y, screen: identifyScreen() }
  const isSoon = Math.abs(tap.time - lastTap.time) < maxTime // the phone's clock may have been set back
  const isNear = isSoon && Math.hypot(x - lastTap.x, y - lastTap.y) < maxDistance
  if (isNear && tap.screen !== lastTap.screen) return true
  lastTap = tap
  return false
}
