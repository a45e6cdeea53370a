/*
 * Calls `rest` when the page loses focus or the app goes to the background, and `come`, if given,
 * when the page is seen again. A return of the app counts only if this page is the focused one.
 */
import { useEffect, useRef } from 'react'
import { AppState } from 'react-native'
import type { ScreenNavigation } from '../../../core/module'

/** What plays rests when another page or another app covers it. */
export function useUnseen(navigation: ScreenNavigation, rest: () => void, come?: () => void): void {
  // The listeners are added once per `navigation`, so they read the callbacks through this ref.
  // Without the update after each render they would go on calling those of the first one.
  const latest = useRef({ rest, come })
  useEffect(() => void (latest.current = { rest, come }))
  useEffect(() => {
    const app = AppState.addEventListener('change', (state) => {
      // The state `inactive` matches neither branch, so a brief interruption on iOS doesn't stop
      // what plays.
      if (state === 'background') latest.current.rest()
      else if (state === 'active' && navigation.isFocused()) latest.current.come?.()
    })
    const stops = [
      navigation.addListener('blur', () => latest.current.rest()),
      navigation.addListener('focus', () => latest.current.come?.()),
    ]
    return () => {
      app.remove()
      for (const stop of stops) stop()
    }
  }, [navigation])
}
