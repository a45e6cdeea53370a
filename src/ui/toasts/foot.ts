import { useEffect, useRef } from 'react'
import type { LayoutChangeEvent } from 'react-native'

const feet = new Map<object, number>()

/**
 * For what stands at the foot of the screen, a page's buttons or a sheet: toasts stay above it. Answers what to give
 * `onLayout`.
 */
export function useFoot(): (event: LayoutChangeEvent) => void {
  const key = useRef({}).current
  useEffect(() => () => void feet.delete(key), [key])
  return ({ nativeEvent }) => {
    feet.delete(key) // the one measured last stands in front
    feet.set(key, nativeEvent.layout.height)
  }
}

export const getFootHeight = (): number => [...feet.values()].at(-1) ?? 0
