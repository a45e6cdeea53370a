import { type RefObject, useLayoutEffect, useRef, useState } from 'react'
import type { View } from 'react-native'

/**
 * Keeps the keyboard focus out of a view that isn't open. With `takesFocus` the view gets the focus, and gives it back
 * when it closes.
 */
export function useFocusWithin(isOpen: boolean, takesFocus = false): RefObject<View | null> {
  const view = useRef<View>(null)
  const [before] = useState(() => document.activeElement as HTMLElement | null)
  const element = () => view.current as unknown as HTMLElement | null
  useLayoutEffect(() => {
    const box = element()
    if (!takesFocus || !box) return
    box.tabIndex = -1
    if (!box.contains(document.activeElement)) box.focus({ preventScroll: true })
    return () => {
      if (before?.isConnected) queueMicrotask(() => before.focus({ preventScroll: true })) // inert until then
    }
  }, [takesFocus, before])
  useLayoutEffect(() => {
    const box = element()
    if (box) box.inert = !isOpen
  }, [isOpen])
  return view
}
