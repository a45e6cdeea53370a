import type { ReactElement, ReactNode, Ref } from 'react'
import type { ScrollViewProps } from 'react-native'

export interface LongListRef {
  toTop(): void
}

/** Props of `LongList`, which renders only the rows near the screen. It also takes all props of a scroll view. */
export interface LongListProps<T> extends Omit<ScrollViewProps, 'children' | 'ref'> {
  ref?: Ref<LongListRef> | undefined
  data: readonly T[]
  getKey(item: T): string
  render(item: T, index: number): ReactElement
  /** Expected height of a row. */
  estimatedSize: number
  /** Other values that the rows read; a change renders them again. */
  extraData?: unknown
  header?: ReactNode
  footer?: ReactNode
  /** Called when the last row is near. */
  onEndReached?: (() => void) | undefined
}
