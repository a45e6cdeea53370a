import { type RefObject, useCallback, useRef, useState } from 'react'
import type { NativeScrollEvent, ScrollView } from 'react-native'

/** Tabs that are drawn on each side, and how near to an end of them, in points, more are added. */
const near = 30
const edge = 400
/** How long the bar may slide by itself to the chosen tab. */
const slideTime = 600

/**
 * Which tabs of a long bar are drawn: those around the chosen one, and more as somebody scrolls on. What is added in front
 * must not push away what is being looked at.
 */
export function useNearTabs(bar: RefObject<ScrollView | null>, count: number, page: number) {
  const around = { from: Math.max(0, page - near), to: page + near }
  const [drawn, setDrawn] = useState(around)
  const place = useRef({ x: 0, width: 0, isGrowing: false })
  const heldUntil = useRef(0)
  const span = page < drawn.from || page >= drawn.to ? around : drawn
  if (span !== drawn) setDrawn(span)

  const onScroll = useCallback(
    ({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }: { nativeEvent: NativeScrollEvent }) => {
      const { from, to } = span
      const passed = Math.abs(contentOffset.x) // a browser counts down from 0 when it reads right to left
      place.current.x = contentOffset.x
      const mayGrow = !place.current.isGrowing && Date.now() > heldUntil.current
      if (passed < edge && from > 0 && mayGrow) {
        place.current.isGrowing = true
        setDrawn({ from: Math.max(0, from - near), to })
      } else if (passed + layoutMeasurement.width > contentSize.width - edge && to < count)
        setDrawn({ from, to: to + near })
    },
    [span, count],
  )
  const onContentSizeChange = useCallback(
    (width: number) => {
      const { x, width: before, isGrowing } = place.current
      place.current = { x, width, isGrowing: false }
      const isBackwards = x < 0
      if (isGrowing) bar.current?.scrollTo({ x: x + (isBackwards ? before - width : width - before), animated: false })
    },
    [bar],
  )
  /** Nothing may come in front while the bar slides by itself: it would end somewhere else. */
  const hold = useCallback(() => void (heldUntil.current = Date.now() + slideTime), [])
  return { from: span.from, to: Math.min(count, span.to), hold, scrolling: { onScroll, onContentSizeChange } }
}
