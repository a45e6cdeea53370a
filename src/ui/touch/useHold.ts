import { useEffect, useRef } from 'react'

/** How long a finger has to stay on what moves a device: a shorter touch may be the beginning of a scroll. In ms. */
export const shortRest = 120
/** A tap moves the device for at least this long. */
const least = 250

/** For what moves for as long as a finger holds it. The caller also stops that when the page closes. */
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
      const left = begun.current + least - Date.now()
      if (left > 0) timer.current = setTimeout(() => latest.current(), left)
      else latest.current()
    },
  }
}
