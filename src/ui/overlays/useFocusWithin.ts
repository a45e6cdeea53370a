import { type RefObject, useRef } from 'react'
import type { View } from 'react-native'

/** Keeps the keyboard focus in an open layer, in the browser. Phones do that by themselves: here it only returns a ref. */
export const useFocusWithin = (_isOpen: boolean, _takesFocus = false): RefObject<View | null> => useRef<View>(null)
