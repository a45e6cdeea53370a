/*
 * Draws an entry of the list in a plain View and, when `places` reports an offset for it, slides
 * and fades it in from there.
 */
import { useLayoutEffect, useRef } from 'react'
import { View } from 'react-native'
import { wantsLessMotion } from '../../../web/motion'
import { duration, type MovingProps } from './places'

/** As `Moving.tsx`, with the browser's own animations: these cost nothing until they run. */
export function Moving({ id, index, columns, places, style, children }: MovingProps) {
  const view = useRef<View>(null)
  useLayoutEffect(() => {
    const way = places.findOffset({ id, index, columns })
    if (!way || wantsLessMotion()) return
    const element = view.current as unknown as HTMLElement
    // The empty last keyframe stands for the element's own style. Without `animate` the thing just
    // appears in its place.
    element.animate?.([{ opacity: 0, transform: `translate(${way.x}px, ${way.y}px)` }, {}], duration)
  }, [id, index, columns, places])
  return (
    <View ref={view} style={style}>
      {children}
    </View>
  )
}
