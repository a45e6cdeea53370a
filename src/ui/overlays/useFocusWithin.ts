import { type RefObject, useRef } from 'react'
import type { View } from 'react-native'

/** Only returns a ref: phones move the focus into the topmost layer by themselves. */
export const useFocusWithin = (_isOpen: boolean, _takesFocus = false): RefObject<View | null> => useRef<View>(null)
