import { NavigationContext } from '@react-navigation/native'
import { use, useEffect, useRef } from 'react'
import type { LayoutChangeEvent } from 'react-native'

interface Foot {
  height: number
  /** Another page may lie over it. */
  isInFront(): boolean
}
const feet = new Map<object, Foot>()

/**
 * For what stands at the foot of the screen, a page's buttons or a sheet: toasts stay above it. Answers what to give
 * `onLayout`.
 */
export function useFoot(): (event: LayoutChangeEvent) => void {
  const key = useRef({}).current
  const navigation = use(NavigationContext)
  useEffect(() => () => void feet.delete(key), [key])
  return ({ nativeEvent }) => {
    feet.delete(key) // the one measured last stands in front
    feet.set(key, { height: nativeEvent.layout.height, isInFront: () => navigation?.isFocused() ?? true })
  }
}

export const getFootHeight = (): number => [...feet.values()].findLast((foot) => foot.isInFront())?.height ?? 0
