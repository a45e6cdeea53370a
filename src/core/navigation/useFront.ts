import { useEffect, useRef } from 'react'
import type { ScreenNavigation } from '../module'

/** For what runs only while its page is the one in front. */
export function useFront(navigation: ScreenNavigation, come: () => void, go: () => void): void {
  const latest = useRef({ come, go })
  useEffect(() => void (latest.current = { come, go }))
  useEffect(() => {
    let isHere = false
    const turn = (next: boolean) => {
      if (next === isHere) return // a new page may be told of what it has seen itself
      isHere = next
      latest.current[next ? 'come' : 'go']()
    }
    if (navigation.isFocused()) turn(true)
    const stops = [navigation.addListener('focus', () => turn(true)), navigation.addListener('blur', () => turn(false))]
    return () => {
      for (const stop of stops) stop()
      turn(false)
    }
  }, [navigation])
}
