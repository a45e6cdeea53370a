import { useEffect, useState } from 'react'
import type { ScreenNavigation } from '../module'

/** Whether a screen is the one in front. */
export function useFocused(navigation: ScreenNavigation): boolean {
  const [isFocused, setFocused] = useState(() => navigation.isFocused())
  useEffect(() => {
    const stops = [
      navigation.addListener('focus', () => setFocused(true)),
      navigation.addListener('blur', () => setFocused(false)),
    ]
    return () => stops.forEach((stop) => stop())
  }, [navigation])
  return isFocused
}
