import { NavigationContext } from '@react-navigation/native'
import { use, useEffect, useState } from 'react'
import type { ScreenNavigation } from '../module'

/** Whether a screen is in front. Without an argument, the screen around the component. */
export function useFocused(given?: ScreenNavigation): boolean {
  const around = use(NavigationContext) as ScreenNavigation | undefined
  const navigation = given ?? around
  const [isFocused, setFocused] = useState(() => navigation?.isFocused() ?? true)
  useEffect(() => {
    const stops = [
      navigation?.addListener('focus', () => setFocused(true)),
      navigation?.addListener('blur', () => setFocused(false)),
    ]
    return () => stops.forEach((stop) => stop?.())
  }, [navigation])
  return isFocused
}
