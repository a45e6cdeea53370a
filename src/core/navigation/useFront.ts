/*
 * Joins two sources, the navigator's focus and the phone's app state, into one seen-or-not value,
 * and calls back only when that value changes.
 */
import { useEffect, useRef } from 'react'
import { AppState } from 'react-native'
import type { ScreenNavigation } from '../module'

/** Calls `onShow` when the page comes into view, and `onHide` when another page or app covers it, or when it closes. */
export function useFront(navigation: ScreenNavigation, onShow: () => void, onHide: () => void): void {
  const latest = useRef({ onShow, onHide })
  // Without this, the listeners would keep calling the functions of the first render.
  useEffect(() => void (latest.current = { onShow, onHide }))
  useEffect(() => {
    const front = { page: navigation.isFocused(), app: AppState.currentState !== 'background' }
    let isSeen = false
    const update = (part: Partial<typeof front>) => {
      Object.assign(front, part)
      const next = front.page && front.app
      if (next === isSeen) return
      isSeen = next
      latest.current[next ? 'onShow' : 'onHide']()
    }
    update({})
    const app = AppState.addEventListener('change', (state) => {
      // A passing `inactive` state, as under the iOS control centre, counts as no change.
      if (state !== 'inactive') update({ app: state !== 'background' })
    })
    const stops = [
      navigation.addListener('focus', () => update({ page: true })),
      navigation.addListener('blur', () => update({ page: false })),
    ]
    return () => {
      app.remove()
      for (const stop of stops) stop()
      // Gives the last `onHide` on closing, unless the page was hidden already.
      update({ page: false })
    }
  }, [navigation])
}
