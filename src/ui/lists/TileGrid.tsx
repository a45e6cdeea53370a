/*
 * Places tiles in a grid by coordinates computed from their index, and lets a drag, the arrow keys
 * or screen reader actions change their order. `useSorting` owns the order, `Tile` the movement on
 * screen, and `TileGrid` turns a gesture into `lift`, then `carryTo` for each move, then `drop`. A
 * new order covers that of `items` until `onSorted` has ended. The gesture handlers are created
 * once, so they reach the current render through the ref `latest`.
 */
import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { Animated, type NativeSyntheticEvent, PanResponder, StyleSheet, View } from 'react-native'
import { holdTouchScroll } from '../sliders/direct'
import { clamp } from '../sliders/steps'
import { LtrView } from '../small/LtrView'
import { getMoves, ReaderActions } from '../touch/readerActions'

interface Props<T> {
  items: readonly T[]
  /** Must stay with its item when the order changes. */
  getKey(item: T): string
  /** `lift` belongs to a long press on what is drawn. */
  renderItem(item: T, row: { isLifted: boolean; lift(): void; drop(): void }): ReactNode
  /**
   * A whole number of at least 1, as widths and indices are divided by it.
   */
  columns: number
  rowHeight: number
  /** Told once for each move that changed the order, which shows until this has ended. */
  onSorted(keys: string[]): unknown
}
/**
 * Also used for the size of a tile, with `x` as its width and `y` as its height.
 */
interface Place {
  x: number
  y: number
}

/**
 * `place` is the index in the finished list: moving a to 2 in a, b, c, d leaves b, c, d and gives
 * b, c, a, d.
 */
const move = (keys: readonly string[], key: string, place: number): string[] => {
  const others = keys.filter((one) => one !== key)
  return [...others.slice(0, place), key, ...others.slice(place)]
}
const glide = 180

/** What a finger, the keyboard or a screen reader does to the order; it ends in one new order, or none. */
function useSorting<T>({ items, getKey, columns, rowHeight, onSorted }: Props<T>) {
  const known = items.map(getKey)
  const [order, setOrder] = useState<readonly string[]>()
  const [lifted, setLifted] = useState<string>()
  const [width, setWidth] = useState(0)
  // Items may come and go during a sort: with the order c, a, b and the items a, c, d this gives
  // c, a, d.
  const keys = order
    ? [...order.filter((key) => known.includes(key)), ...known.filter((key) => !order.includes(key))]
    : known
  // The width is 0 until the first layout. No tile is drawn before that, so none can be lifted
  // while `carryTo` would divide by zero.
  const size = { x: width / columns, y: rowHeight }
  const placeOf = (index: number): Place => ({
    x: (index % columns) * size.x,
    y: Math.floor(index / columns) * size.y,
  })
  const lift = (key: string) => {
    setOrder(keys)
    setLifted(key)
  }
  // Takes the cell nearest to the upper left corner of the tile. With 3 columns of 100 by 80, x
  // 160 and y 50 round to column 2 and row 1, so index 5; with five tiles that is limited to 4.
  // The column is limited first, so that a finger beyond the side doesn't reach another row.
  const carryTo = ({ x, y }: Place) => {
    if (!lifted) return
    const column = clamp(Math.round(x / size.x), 0, columns - 1)
    const index = clamp(Math.round(y / size.y) * columns + column, 0, keys.length - 1)
    if (keys.indexOf(lifted) !== index) setOrder(move(keys, lifted, index))
  }
  // `order` is cleared only if it is still this very array, so a sort that began while `onSorted`
  // was running isn't undone.
  const finish = async (next: readonly string[]) => {
    setOrder(next)
    if (next.join() !== known.join()) await onSorted([...next])
    setOrder((latest) => (latest === next ? undefined : latest))
  }
  // Does nothing unless a tile is lifted, so a second call for the same gesture is harmless.
  const drop = () => {
    if (!lifted) return
    setLifted(undefined)
    void finish(keys)
  }
  const step = (key: string, by: number) =>
    void finish(move(keys, key, clamp(keys.indexOf(key) + by, 0, keys.length - 1)))
  return { keys, lifted, width, setWidth, size, placeOf, lift, carryTo, drop, step }
}

interface TileProps {
  place: Place
  size: Place
  isLifted: boolean
  /** Where the finger has it. */
  carried: Animated.ValueXY
  /**
   * The same place as `carried` in plain numbers, which can be read at once when the tile is let
   * go.
   */
  hand: { readonly current: Place }
  onStep(by: number): void
  children: ReactNode
}

/** Slides to its new place when the order changes; follows the finger while it is lifted. */
function Tile({ place, size, isLifted, carried, hand, onStep, children }: TileProps) {
  // Begins at the first place, so a new tile appears there instead of sliding in.
  const [at] = useState(() => new Animated.ValueXY(place))
  const wasLifted = useRef(false)
  const { x, y } = place
  useLayoutEffect(() => {
    // `at` didn't follow the finger, so it is first set to where the tile was let go; otherwise
    // the tile would jump back before gliding to its cell.
    if (wasLifted.current && !isLifted) at.setValue(hand.current)
    wasLifted.current = isLifted
    if (!isLifted) Animated.timing(at, { toValue: { x, y }, duration: glide, useNativeDriver: false }).start()
  }, [at, hand, x, y, isLifted])
  const onKeyDown = (event: NativeSyntheticEvent<object> & { key: string }) => {
    // Other keys give undefined and keep their usual effect. Left is always one place back, as the
    // grid reads from the left.
    const by = { ArrowLeft: -1, ArrowRight: 1 }[event.key]
    if (!by) return
    event.preventDefault()
    onStep(by)
  }
  const transform = isLifted ? [...carried.getTranslateTransform(), { scale: 1.06 }] : at.getTranslateTransform()
  return (
    <Animated.View
      {...{ onKeyDown }}
      role="listitem"
      style={[styles.tile, { width: size.x, height: size.y, zIndex: isLifted ? 1 : 0, transform }]}
    >
      <ReaderActions value={getMoves(onStep)}>{children}</ReaderActions>
    </Animated.View>
  )
}

/** Tiles in an order that a finger changes, as on a phone's home screen: a long press lifts one, the others make room. */
export function TileGrid<T>(props: Props<T>) {
  const { items, getKey, renderItem, columns, rowHeight } = props
  const sorting = useSorting(props)
  const { keys, lifted, width, setWidth, size, placeOf } = sorting
  const latest = useRef(sorting)
  useLayoutEffect(() => void (latest.current = sorting))
  const [carried] = useState(() => new Animated.ValueXY())
  const isCarrying = useRef(false)
  const start = useRef<Place>({ x: 0, y: 0 })
  const hand = useRef<Place>(start.current)
  const [hold] = useState(() => (place: Place) => {
    hand.current = place
    carried.setValue(place)
  })
  const view = useRef<View>(null)
  // The effect runs once, so the callback reads `latest` to learn whether a tile is lifted now.
  useEffect(() => holdTouchScroll(view.current, () => latest.current.lifted !== undefined), [])
  const [responder] = useState(() => {
    const end = () => {
      isCarrying.current = false
      latest.current.drop()
    }
    // The grid takes over the touch only once a tile is lifted, and then refuses to give it up to
    // a scroll view around it.
    return PanResponder.create({
      onMoveShouldSetPanResponderCapture: () => latest.current.lifted !== undefined,
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant: () => void (isCarrying.current = true),
      onPanResponderMove(_event, { dx, dy }) {
        // `dx` and `dy` count from the start of the gesture, so they are added to where the tile
        // was lifted, not to its last place.
        hold({ x: start.current.x + dx, y: start.current.y + dy })
        latest.current.carryTo(hand.current)
      },
      onPanResponderRelease: end,
      onPanResponderTerminate: end,
    })
  })
  // The place is set before the tile counts as lifted, so that its first lifted frame is drawn in
  // its own cell.
  const lift = (key: string) => {
    start.current = placeOf(keys.indexOf(key))
    hold(start.current)
    sorting.lift(key)
  }
  /** For a finger that left the tile without carrying it. */
  const drop = () => void setTimeout(() => isCarrying.current || latest.current.drop())
  // `keys` contains no key without an item, so the lookup while rendering always finds one.
  const byKey = new Map(items.map((item) => [getKey(item), item]))
  return (
    // the panel reads from the left in every language
    <LtrView>
      <View
        ref={view}
        {...responder.panHandlers}
        role="list"
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        style={{ height: Math.ceil(keys.length / columns) * rowHeight }}
      >
        {width > 0 &&
          keys.map((key, index) => (
            <Tile
              key={key}
              {...{ size, carried, hand }}
              place={placeOf(index)}
              isLifted={key === lifted}
              onStep={(by) => sorting.step(key, by)}
            >
              {renderItem(byKey.get(key)!, { isLifted: key === lifted, lift: () => lift(key), drop })}
            </Tile>
          ))}
      </View>
    </LtrView>
  )
}

/**
 * Tiles start from the same corner, and the transform alone moves them to their cells.
 */
const styles = StyleSheet.create({ tile: { position: 'absolute', left: 0, top: 0, userSelect: 'none' } })
