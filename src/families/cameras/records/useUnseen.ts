import { useEffect, useRef } from 'react'
import { AppState } from 'react-native'
import type { ScreenNavigation } from '../../../core/module'

/** What plays rests when another page or another app covers it. */
export function useUnseen(navigation: ScreenNavigation, rest: () => void): void {
  const latest = useRef(rest)
  useEffect(() => void (latest.current = rest))
  useEffect(() => {
    const app = AppState.addEventListener('change', (state) => state === 'background' && latest.current())
    const stop = navigation.addListener('blur', () => latest.current())
    return () => {
      app.remove()
      stop()
    }
  }, [navigation])
}
