import { useCallback, useRef } from 'react'
import { type NativeScrollEvent, type NativeSyntheticEvent, type ScrollView, TextInput, type View } from 'react-native'

const margin = 16
/** A method of `ScrollView` that its types lack. */
interface Inner {
  getInnerViewRef(): View | null
}

/**
 * Keeps the focused text field in sight when the keyboard takes room from the page. Returns props for its scroll view.
 */
export function useFieldInSight() {
  const view = useRef<ScrollView>(null)
  const scrolled = useRef(0)
  const onScroll = useCallback(
    ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => void (scrolled.current = nativeEvent.contentOffset.y),
    [],
  )
  const onLayout = useCallback(({ nativeEvent }: { nativeEvent: { layout: { height: number } } }) => {
    const { height: room } = nativeEvent.layout
    const field = TextInput.State.currentlyFocusedInput() as View | null
    const content = (view.current as unknown as Inner | null)?.getInnerViewRef()
    if (!field || !content) return
    const scrollToField = (_x: number, y: number, _width: number, height: number) => {
      const end = y + height + margin - room
      if (end > scrolled.current) view.current?.scrollTo({ y: end, animated: false })
    }
    field.measureLayout(content, scrollToField, () => undefined) // the field may be outside this page
  }, [])
  return { ref: view, onScroll, onLayout, scrollEventThrottle: 16 }
}
