import { useRef } from 'react'
import { type LayoutChangeEvent, useWindowDimensions, type View } from 'react-native'
import { useFoot } from './foot'

/** Keeps toasts above a part of the page. Spread the result on the part's `View`. */
export function useFootLine() {
  const ref = useRef<View>(null)
  const foot = useFoot()
  const { height } = useWindowDimensions()
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) =>
    ref.current?.measureInWindow((_x, y) =>
      foot({
        nativeEvent: { ...nativeEvent, layout: { ...nativeEvent.layout, height: height - y } },
      } as LayoutChangeEvent),
    )
  return { ref, onLayout }
}
