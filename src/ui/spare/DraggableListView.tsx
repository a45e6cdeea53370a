import type { ReactNode } from 'react'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { DragSortList, type SortListProps, type SortRow } from '../lists/DragSortList'

interface Props<T> extends Partial<Omit<SortListProps<T>, 'data' | 'renderItem' | 'onSorted'>> {
  data: readonly T[]
  renderItemView(row: SortRow<T>): ReactNode
  onMoveEndCallBack(data: T[]): void
}

/** Rows that the user can put in another order; the content of a row starts the drag by calling `move`. */
export function DraggableListView<T extends { key: string | number }>(props: Props<T>) {
  const { data, renderItemView, onMoveEndCallBack, ...rest } = props
  const line = <View style={{ height: 1, backgroundColor: getThemeColor(useQXColorScheme()).borderColor }} />
  return (
    <DragSortList
      header={line}
      footer={line}
      keyExtractor={(item) => `draggable-item-${item.key}`}
      {...rest}
      data={data}
      renderItem={renderItemView}
      onSorted={onMoveEndCallBack}
    />
  )
}
