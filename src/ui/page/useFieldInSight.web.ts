import { useCallback, useRef } from 'react'
import type { ScrollView } from 'react-native'

/**
 * Keeps the focused text field in sight when the keyboard takes room from the page. Returns props for its scroll view.
 */
export function useFieldInSight() {
  const view = useRef<ScrollView>(null)
  const onLayout = useCallback(() => {
    const field = document.activeElement
    const list = view.current?.getScrollableNode() as HTMLElement | undefined
    if (field?.matches('input, textarea') && list?.contains(field)) field.scrollIntoView({ block: 'nearest' })
  }, [])
  return { ref: view, onLayout }
}
