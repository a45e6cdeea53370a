import { useCallback, useRef } from 'react'
import type { ScrollView } from 'react-native'

/** The same for browsers, which know the focused field. */
export function useFieldInSight() {
  const view = useRef<ScrollView>(null)
  const onLayout = useCallback(() => {
    const field = document.activeElement
    const list = view.current?.getScrollableNode() as HTMLElement | undefined
    if (field?.matches('input, textarea') && list?.contains(field)) field.scrollIntoView({ block: 'nearest' })
  }, [])
  return { ref: view, onLayout }
}
