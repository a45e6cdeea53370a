import type { ComponentType, Ref } from 'react'
import type { View, ViewProps } from 'react-native'

export interface StripProps {
  count: number
  /** The first row follows the last one. */
  isRound?: boolean
  rowHeight: number
  /** Rows to each side until the last one has faded. */
  seen: number
}
export type StripView = ComponentType<ViewProps & { ref?: Ref<View> }>
