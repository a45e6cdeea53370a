import { memo, type ReactElement, useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react'
import { Dimensions, ScrollView, View } from 'react-native'
import type { LongListProps } from './longListProps'

/** In points. More rows are drawn when fewer than this are left beyond the edge of the screen. */
const refillBelow = 100
/** So far ahead rows are drawn: at first, and once the list is in use. */
const firstAhead = 150
const usualAhead = 600
/** The share of the screen that is filled at first: headers take the rest of it. */
const firstShare = 0.85

const sum = (sizes: readonly number[]): number => sizes.reduce((all, size) => all + size, 0)

/** Which rows lie between two heights, or at the end if that comes earlier, and how much room all others take. */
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
/** Stays as it is while others come and go. */
const Row = memo(({ item, index, render }: RowProps) => <View>{render(item, index)}</View>)

/** A list of any length, of which only what is near the screen is drawn. */
export function LongList<T>(props: LongListProps<T>) {
  const { ref, data, getKey, render, estimatedSize, extraData: _, header, footer, onEndReached, ...scroll } = props
  const scroller = useRef<ScrollView>(null)
  const body = useRef<View>(null)
  const known = useRef(new Map<string, number>()).current
  /** How long the list was when its end was told of last. */
  const endReachedAt = useRef(-1)
  /** The last row until now. If another one stands there later, it is another list, with an end of its own. */
  const last = useRef<{ place: number; key?: string | undefined }>({ place: -1 })
  /** Until the user touches the list, only the rows that may be seen next are drawn. */
  const isInUse = useRef(false)
  const [span, setSpan] = useState(() => ({
    from: 0,
    to: Math.max(firstAhead, firstShare * Dimensions.get('window').height),
  }))
  const keys = data.map(getKey)
  const rows = findRows(
    keys.map((key) => known.get(key) ?? estimatedSize),
    span.from,
    span.to,
  )

  /** Draws other rows where the screen comes near the end of these, whose measures are taken before they leave. */
  const updateRows = (ahead = refillBelow) => {
    const box = scroller.current?.getScrollableNode() as HTMLElement | undefined
    const drawn = body.current as unknown as HTMLElement | null
    if (!box?.clientHeight || !drawn) return // another page covers it
    const top = box.scrollTop - drawn.offsetTop
    const bottom = top + box.clientHeight
    if (keys[last.current.place] !== last.current.key) endReachedAt.current = -1 // the other list has an end of its own
    last.current = { place: keys.length - 1, key: keys.at(-1) }
    const isNearEnd = rows.last === data.length && bottom + usualAhead > drawn.offsetHeight
    if (isNearEnd && endReachedAt.current !== data.length) {
      endReachedAt.current = data.length
      onEndReached?.()
    }
    const isFull =
      (rows.first === 0 || rows.before <= top - ahead) &&
      (rows.last === data.length || drawn.offsetHeight - rows.after >= bottom + ahead)
    if (isFull) return
    for (const [place, row] of [...drawn.children].entries())
      known.set(keys[rows.first + place]!, (row as HTMLElement).offsetHeight)
    setSpan({ from: top - usualAhead, to: bottom + (isInUse.current ? usualAhead : firstAhead) })
  }
  const prepare = () => {
    if (isInUse.current) return
    isInUse.current = true
    updateRows(usualAhead)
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
