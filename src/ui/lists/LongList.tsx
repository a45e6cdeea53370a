import { LegendList, type LegendListRef } from '@legendapp/list/react-native'
import { useImperativeHandle, useRef, useState } from 'react'
import type { LongListProps } from './longListProps'

/**
 * A key that changes when the list becomes empty. Otherwise the next rows would start with the height of the old ones.
 */
function useListKey(isEmpty: boolean): number {
  const [state, setState] = useState({ isEmpty, count: 0 })
  if (state.isEmpty !== isEmpty) setState({ isEmpty, count: state.count + Number(isEmpty) })
  return state.count
}

/** A list of any length. Only the rows near the screen are rendered. For browsers see `LongList.web.tsx`. */
export function LongList<T>(props: LongListProps<T>) {
  const { ref, data, getKey, render, estimatedSize, extraData, header, footer, onEndReached, ...scroll } = props
  const list = useRef<LegendListRef>(null)
  useImperativeHandle(ref, () => ({ toTop: () => void list.current?.scrollToOffset({ offset: 0, animated: false }) }))
  return (
    <LegendList
      keyboardShouldPersistTaps="handled" // the first press on what was searched for counts
      {...(scroll as object)}
      key={useListKey(data.length === 0)}
      ref={list}
      data={data as T[]}
      extraData={extraData}
      keyExtractor={getKey}
      renderItem={({ item, index }: { item: T; index: number }) => render(item, index)}
      estimatedItemSize={estimatedSize}
      drawDistance={400}
      recycleItems={false}
      onEndReached={onEndReached}
      ListHeaderComponent={<>{header}</>}
      ListFooterComponent={<>{footer}</>}
    />
  )
}
