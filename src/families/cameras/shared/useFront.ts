/*
 * Calls `come` while the page has the focus and `go` once it loses it or is unmounted.
 */
import { useEffect, useRef } from 'react'
import type { ScreenNavigation } from '../../../core/module'

/** For what runs only while its page is the one in front. */
export function useFront(navigation: ScreenNavigation, come: () => void, go: () => void): void {
  // Keeps the newest callbacks, so that a render with new ones needs no new listeners.
  const latest = useRef({ come, go })
  useEffect(() => void (latest.current = { come, go }))
  useEffect(() => {
    if (navigation.isFocused()) latest.current.come()
    const stops = [
      navigation.addListener('focus', () => latest.current.come()),
      navigation.addListener('blur', () => latest.current.go()),
    ]
    return () => {
      for (const stop of stops) stop()
      // An unmount after a blur calls `go` again, so it must bear a second call.
      latest.current.go()
    }
  }, [navigation])
}
