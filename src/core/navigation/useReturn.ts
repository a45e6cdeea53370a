import { useRef } from 'react'
import type { ScreenNavigation } from '../module'
import { useFront } from './useFront'

/** Calls `refresh` each time the user comes back to the page, from another page or another app. */
export function useReturn(navigation: ScreenNavigation, refresh: () => unknown): void {
  const wasSeen = useRef(false)
  useFront(
    navigation,
    () => {
      if (wasSeen.current) refresh()
      wasSeen.current = true
    },
    () => undefined,
  )
}
