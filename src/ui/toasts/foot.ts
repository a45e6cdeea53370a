import { NavigationContext } from '@react-navigation/native'
import { use, useEffect, useRef } from 'react'
import type { LayoutChangeEvent } from 'react-native'

interface Foot {
  height: number
  /** False while another page covers it. */
  isInFront(): boolean
}
const feet = new Map<object, Foot>()

/**
 * Keeps toasts above a view at the foot of the screen, such as the buttons of a page or a sheet. Returns the `onLayout`
 * of that view.
 */
export function useFoot(): (event: LayoutChangeEvent) => void {
  const key = useRef({}).current
  const navigation = use(NavigationContext)
  useEffect(() => () => void feet.delete(key), [key])
  return ({ nativeEvent }) => {
    feet.delete(key) // the view measured last is in front
    feet.set(key, { height: nativeEvent.layout.height, isInFront: () => navigation?.isFocused() ?? true })
  }
}

/** Height of the view at the foot of the page in front. */
export const getFootHeight = (): number => [...feet.values()].findLast((foot) => foot.isInFront())?.height ?? 0
