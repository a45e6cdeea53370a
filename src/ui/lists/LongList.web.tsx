import { memo, type ReactElement, useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react'
import { Dimensions, ScrollView, View } from 'react-native'
import type { LongListProps } from './longListProps'

/** More rows are rendered when fewer points than this are left beyond the edge of the screen. */
const refillBelow = 100
/** How many points of rows are rendered beyond the screen: at first, and once the list is in use. */
const firstAhead = 150
const aheadInUse = 600
/** The share of the screen that is filled at first: headers take the rest of it. */
const firstShare = 0.85

const sum = (sizes: readonly number[]): number => sizes.reduce((all, size) => all + size, 0)

/**
 * Finds the rows between two heights (the last rows if the list ends earlier), and the height of all rows before and
 * after them.
 */
function findRows(sizes: readonly number[], from: number, to: number) {
  const begin = Math.min(from, sum(sizes) - (to - from))
  let first = 0
  let before = 0
  while (first < sizes.length && before + sizes[first]! <= begin) before += sizes[first++]!
  let last = first
  let end = before
  while (last < sizes.length && end < to) end += sizes[last++]!
  return { first, last, before, after: sum(sizes.slice(last)) }
}

interface RowProps {
  item: unknown
  index: number
  render(item: any, index: number): ReactElement
}
/** One row. It is rendered again only when its own item changes. */
const Row = memo(({ item, index, render }: RowProps) => <View>{render(item, index)}</View>)

/** A list of any length, of which only what is near the screen is rendered. */
export function LongList<T>(props: LongListProps<T>) {
  const { ref, data, getKey, render, estimatedSize, extraData: _, header, footer, onEndReached, ...scroll } = props
  const scroller = useRef<ScrollView>(null)
  const body = useRef<View>(null)
  const measuredHeights = useRef(new Map<string, number>()).current
  /** Length of the list when `onEndReached` was called last. */
  const endReachedAt = useRef(-1)
  /** The last row so far. If another row has its place later, this is another list, whose end is reported again. */
  const last = useRef<{ place: number; key?: string | undefined }>({ place: -1 })
  /** Until the user touches the list, only the rows that may be seen next are rendered. */
  const isInUse = useRef(false)
  const [span, setSpan] = useState(() => ({
    from: 0,
    to: Math.max(firstAhead, firstShare * Dimensions.get('window').height),
  }))
  const keys = data.map(getKey)
  const rows = findRows(
    keys.map((key) => measuredHeights.get(key) ?? estimatedSize),
    span.from,
    span.to,
  )

  /**
   * Renders other rows when the screen comes near the end of the present ones. These are measured first, to keep their
   * room free.
   */
  const updateRows = (ahead = refillBelow) => {
    const box = scroller.current?.getScrollableNode() as HTMLElement | undefined
    const rendered = body.current as unknown as HTMLElement | null
    if (!box?.clientHeight || !rendered) return // another page covers it
    const top = box.scrollTop - rendered.offsetTop
    const bottom = top + box.clientHeight
    if (keys[last.current.place] !== last.current.key) endReachedAt.current = -1 // the other list has an end of its own
    last.current = { place: keys.length - 1, key: keys.at(-1) }
    const isNearEnd = rows.last === data.length && bottom + aheadInUse > rendered.offsetHeight
    if (isNearEnd && endReachedAt.current !== data.length) {
      endReachedAt.current = data.length
      onEndReached?.()
    }
    const isFull =
      (rows.first === 0 || rows.before <= top - ahead) &&
      (rows.last === data.length || rendered.offsetHeight - rows.after >= bottom + ahead)
    if (isFull) return
    for (const [place, row] of [...rendered.children].entries())
      measuredHeights.set(keys[rows.first + place]!, (row as HTMLElement).offsetHeight)
    setSpan({ from: top - aheadInUse, to: bottom + (isInUse.current ? aheadInUse : firstAhead) })
  }
  /** Renders more rows as soon as a finger or mouse is on the list. */
  const prepare = () => {
    if (isInUse.current) return
    isInUse.current = true
    updateRows(aheadInUse)
  }
  useLayoutEffect(() => updateRows(0))
  useEffect(() => updateRows())
  useImperativeHandle(ref, () => ({ toTop: () => scroller.current?.scrollTo({ y: 0, animated: false }) }))

  return (
    <ScrollView
      scrollEventThrottle={1}
      {...scroll}
      ref={scroller}
      onLayout={() => updateRows()}
      onContentSizeChange={() => updateRows()} // a header may have gone
      onScroll={(event) => {
        isInUse.current = true
        scroll.onScroll?.(event)
        updateRows()
      }}
    >
      {header}
      <View ref={body} onPointerEnter={prepare} style={{ paddingTop: rows.before, paddingBottom: rows.after }}>
        {data.slice(rows.first, rows.last).map((item, place) => (
          <Row key={keys[rows.first + place]} index={rows.first + place} item={item} render={render} />
        ))}
      </View>
      {footer}
    </ScrollView>
  )
}
