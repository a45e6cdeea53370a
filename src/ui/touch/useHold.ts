import { useEffect, useRef } from 'react'

/**
 * How long a finger must rest on a control that moves a device, in ms. A shorter touch may be the beginning of a
 * scroll.
 */
export const shortRest = 120
/** A tap moves the device for at least this long, in ms. */
const minTime = 250

/**
 * For a device that moves while a button is held: call `begin` and `end` with the touch, and `stop` is called when the
 * device should stop. When the page closes, the caller must stop the device itself.
 */
export function useHold(stop: () => void) {
  const latest = useRef(stop)
  useEffect(() => void (latest.current = stop))
  const begun = useRef(0)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  return {
    begin() {
      clearTimeout(timer.current)
      begun.current = Date.now()
    },
    end() {
      const left = begun.current + minTime - Date.now()
      if (left > 0) timer.current = setTimeout(() => latest.current(), left)
      else latest.current()
    },
  }
}
