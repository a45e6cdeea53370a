import { LegendList, type LegendListRef } from '@legendapp/list/react-native'
import { useImperativeHandle, useRef, useState } from 'react'
import type { LongListProps } from './longListProps'

/** Once emptied the list would keep the height of its last rows: it begins anew then. */
function useBeginning(isEmpty: boolean): number {
  const [state, setState] = useState({ isEmpty, count: 0 })
  if (state.isEmpty !== isEmpty) setState({ isEmpty, count: state.count + Number(isEmpty) })
  return state.count
}

/** A list of any length, of which only what is near the screen is drawn. Browsers have a smaller one of their own. */
export function LongList<T>(props: LongListProps<T>) {
  const { ref, data, getKey, render, estimatedSize, extraData, header, footer, onEndReached, ...scroll } = props
  const list = useRef<LegendListRef>(null)
  useImperativeHandle(ref, () => ({ toTop: () => void list.current?.scrollToOffset({ offset: 0, animated: false }) }))
  return (
    <LegendList
      keyboardShouldPersistTaps="handled" // the first press on what was searched for counts
      {...(scroll as object)}
      key={useBeginning(data.length === 0)}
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
