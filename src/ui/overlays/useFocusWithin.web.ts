import { type RefObject, useLayoutEffect, useRef } from 'react'
import type { View } from 'react-native'

/**
 * Keeps the keyboard out of what lies below the topmost layer. One that takes the focus gives it back when it goes.
 */
export function useFocusWithin(isOpen: boolean, takesFocus = false): RefObject<View | null> {
  const view = useRef<View>(null)
  const element = () => view.current as unknown as HTMLElement | null
  useLayoutEffect(() => {
    const box = element()
    if (!takesFocus || !box) return
    const before = document.activeElement as HTMLElement | null
    box.tabIndex = -1
    if (!box.contains(before)) box.focus({ preventScroll: true })
    return () => {
      if (before?.isConnected) queueMicrotask(() => before.focus({ preventScroll: true })) // what lies below is inert until then
    }
  }, [takesFocus])
  useLayoutEffect(() => {
    const box = element()
    if (box) box.inert = !isOpen
  }, [isOpen])
  return view
}
