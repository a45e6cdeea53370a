import { observer } from 'mobx-react-lite'
import { type ReactElement, type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { Animated, type NativeSyntheticEvent, ScrollView, StyleSheet, View, type ViewStyle } from 'react-native'
import { screenHeight } from '../../core/look/measures'
import { holdTouchScroll } from '../sliders/direct'
import { getMoves, ReaderActions } from '../touch/readerActions'
import { Carrier } from './Carrier'
import { SortableRows } from './SortableRows'

export interface SortRow<T> {
  item: T
  index: number
  lifted: boolean
  /** Lifts the row, for example on a long press. */
  move(): void
  /** Drops the row. Call this when the finger leaves it; while the row is being carried it does nothing. */
  moveEnd(): void
}

export interface SortListProps<T> {
  data: readonly T[]
  /** Must stay with its item when the order changes. */
  keyExtractor(item: T, index: number): string
  renderItem(row: SortRow<T>): ReactNode
  /** Called after each move that changed the order. Without it rows can't be moved. */
  onSorted?(data: T[]): void
  onLift?(index: number): void
  onDrop?(): void
  /** Height of every row; without it each row is measured. */
  rowHeight?: number
  header?: ReactElement | null
  /** A function gets how many points below the rows are near the screen, so that a long footer renders only these. */
  footer?: ReactElement | null | ((near: number) => ReactElement)
  style?: ViewStyle
}

const estimatedHeight = 60
/** The list scrolls while a row is carried this near its edge, as a part of its height. */
const nearEdge = 0.05

/** The order of the rows on screen, and the `Carrier` that moves a row. */
function useSorting<T>(props: SortListProps<T>, keys: readonly string[], items: ReadonlyMap<string, T>) {
  const latest = useRef({ ...props, items })
  useLayoutEffect(() => void (latest.current = { ...props, items }))
  const [rows] = useState(() => new SortableRows(keys, props.rowHeight ?? estimatedHeight))
  const [carrier] = useState(
    () =>
      new Carrier(rows, nearEdge, (moved) => {
        const { onDrop, onSorted, items } = latest.current
        onDrop?.()
        if (moved) onSorted?.(rows.keys.map((key) => items.get(key)!))
      }),
  )
  const order = keys.join('\n')
  // oxlint-disable-next-line react/exhaustive-deps -- a new list with the same rows changes nothing
  useLayoutEffect(() => rows.show(keys), [rows, order])
  return { rows, carrier }
}

function List<T>(props: SortListProps<T>) {
  const { data, keyExtractor, renderItem, rowHeight, onLift, header, footer, style } = props
  const keys = data.map(keyExtractor)
  const items = new Map(keys.map((key, index) => [key, data[index]!]))
  const { rows, carrier } = useSorting(props, keys, items)
  /** How many screen heights the list is scrolled down. */
  const [screen, setScreen] = useState(0)
  const view = useRef<View>(null)
  useEffect(() => {
    const release = holdTouchScroll(view.current, () => !!rows.lifted)
    return () => {
      release()
      carrier.end()
    }
  }, [rows, carrier])

  const height = screenHeight()
  const isNear = (key: string) => {
    const top = rows.tops.get(key)!
    return top < (screen + 3) * height && top + rows.heightOf(key) > (screen - 1) * height
  }
  return (
    <View ref={view} style={[styles.list, style]} {...carrier.responder.panHandlers}>
      <ScrollView
        {...carrier.scroll}
        scrollEnabled={!rows.lifted}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent: { contentOffset } }) => {
          carrier.onScroll(contentOffset.y)
          const next = Math.floor(contentOffset.y / height)
          // setting an unchanged state makes React render without a commit, and MobX would then think the new rows are shown
          if (next !== screen) setScreen(next)
        }}
      >
        {header}
        <View role="list" style={{ height: rows.tops.get(undefined) }} onLayout={carrier.onRowsLayout}>
          {rows.keys.map(
            (key, index) =>
              items.has(key) &&
              (key === rows.lifted || isNear(key)) && (
                <Row
                  key={key}
                  id={key}
                  index={index}
                  item={items.get(key)}
                  measured={!rowHeight}
                  isFixed={!props.onSorted}
                  {...{ rows, carrier, renderItem, onLift }}
                />
              ),
          )}
        </View>
        {typeof footer === 'function' ? footer((screen + 3) * height - (rows.tops.get(undefined) ?? 0)) : footer}
      </ScrollView>
    </View>
  )
}

/**
 * A list whose rows can be carried to another place: by a long press and a drag, or with the keyboard (space lifts and
 * drops, arrows move, Escape takes it back). Only rows near the visible part are rendered.
 */
export const DragSortList = observer(List) as typeof List

interface RowProps {
  rows: SortableRows
  carrier: Carrier
  id: string
  index: number
  item: unknown
  measured: boolean
  isFixed: boolean
  renderItem(row: SortRow<any>): ReactNode
  onLift?(index: number): void
}

/**
 * The animated top of a row. It slides to its new place when the order changes, and follows the finger while lifted.
 */
function usePlace({ rows, carrier, id }: RowProps): Animated.Value {
  const top = rows.tops.get(id)!
  const sorting = rows.lifted !== undefined
  const lifted = rows.lifted === id
  const [y] = useState(() => new Animated.Value(top))
  const wasLifted = useRef(false)
  useLayoutEffect(() => {
    const moves = sorting || wasLifted.current
    wasLifted.current = lifted
    if (lifted) carrier.setRowTop(y)
    if (lifted && carrier.carrying) return
    if (moves) Animated.timing(y, { toValue: top, duration: 160, useNativeDriver: false }).start()
    else y.setValue(top)
  }, [top, lifted, sorting, carrier, y])
  return y
}

const noMoves = { move: () => undefined, readerActions: [], handlers: {} }

/** Lets a row be moved by finger, keyboard and screen reader. */
function useMoves({ rows, carrier, id, index, isFixed, onLift }: RowProps) {
  const isLiftedByKey = useRef(false)
  if (isFixed) return noMoves
  const move = () => {
    if (rows.lifted) return
    rows.lift(id)
    isLiftedByKey.current = false
    onLift?.(index)
  }
  const toggle = () => {
    if (rows.lifted) return carrier.drop()
    move()
    isLiftedByKey.current = true
  }
  const onKeyDown = (event: NativeSyntheticEvent<object> & { key: string }) => {
    if (event.target !== event.currentTarget) return
    const isLifted = rows.lifted === id
    const step = { ArrowUp: -1, ArrowDown: 1 }[event.key]
    if (event.key === ' ' || event.key === 'Enter') toggle()
    else if (isLifted && step) carrier.step(step)
    else if (isLifted && event.key === 'Escape') carrier.cancel()
    else return
    event.preventDefault()
    event.stopPropagation()
  }
  const readerActions = getMoves((by) => {
    move()
    carrier.step(by)
    carrier.drop()
  })
  const onBlur = () => isLiftedByKey.current && carrier.drop()
  return { move, readerActions, handlers: { tabIndex: 0, onKeyDown, onBlur } as const }
}

const Row = observer(function Row(props: RowProps) {
  const { rows, carrier, id, index, item, measured, renderItem } = props
  const y = usePlace(props)
  const { move, readerActions, handlers } = useMoves(props)
  const lifted = rows.lifted === id
  return (
    <Animated.View
      {...handlers}
      role="listitem"
      onLayout={measured ? ({ nativeEvent }) => rows.measure(id, nativeEvent.layout.height) : undefined}
      style={[styles.row, { zIndex: lifted ? 1 : 0, transform: [{ translateY: y }] }]}
    >
      <ReaderActions value={readerActions}>
        {renderItem({ item, index, lifted, move, moveEnd: carrier.dropUnlessCarried })}
      </ReaderActions>
    </Animated.View>
  )
})

const styles = StyleSheet.create({
  list: { flex: 1 },
  row: { position: 'absolute', top: 0, start: 0, end: 0, userSelect: 'none' },
})
