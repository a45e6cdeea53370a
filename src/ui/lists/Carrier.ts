import { type Animated, type LayoutChangeEvent, PanResponder, type ScrollView } from 'react-native'
import type { SortableRows } from './SortableRows'

const scrollStep = 9 // points a frame

/** Keeps the lifted row under the finger and scrolls the list while that row is near an edge. */
export class Carrier {
  carrying = false
  private scroller: ScrollView | null = null
  private scrolled = 0
  private height = 0
  private contentHeight = 0
  /** Height of the header above the first row. */
  private inset = 0
  /** The animated top of the lifted row. */
  private y: Animated.Value | undefined
  /** Where the row was on the screen when it was lifted, and how far the finger has moved since. */
  private from = 0
  private moved = 0
  private timer: ReturnType<typeof setInterval> | undefined

  constructor(
    private readonly rows: SortableRows,
    /** The list scrolls when the row is this near an edge, as a part of the height of the list. */
    private readonly edge: number,
    private readonly onDrop: (moved: boolean) => void,
  ) {}

  /** Props for the `ScrollView` of the list. */
  readonly scroll = {
    ref: (scroller: ScrollView | null) => void (this.scroller = scroller),
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => void (this.height = nativeEvent.layout.height),
    onContentSizeChange: (_width: number, height: number) => void (this.contentHeight = height),
  }
  onScroll = (y: number): void => void (this.scrolled = y)
  onRowsLayout = ({ nativeEvent }: LayoutChangeEvent): void => void (this.inset = nativeEvent.layout.y)
  /** Sets the animated value that places the lifted row. */
  setRowTop = (y: Animated.Value): void => void (this.y = y)

  readonly responder = PanResponder.create({
    onMoveShouldSetPanResponderCapture: () => !!this.rows.lifted,
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: () => this.startCarrying(),
    onPanResponderMove: (_event, { dy }) => this.followFinger(dy),
    onPanResponderRelease: () => this.drop(),
    onPanResponderTerminate: () => this.drop(),
  })

  private startCarrying(): void {
    this.carrying = true
    this.moved = 0
    this.from = this.rows.tops.get(this.rows.lifted)! - this.scrolled
    this.timer = setInterval(() => this.scrollNearEdge(), 16)
  }

  private followFinger(moved: number): void {
    if (!this.rows.lifted) return
    this.moved = moved
    const { tops, lifted, heightOf } = this.rows
    const lowest = tops.get(undefined)! - heightOf(lifted)
    const top = Math.max(0, Math.min(this.from + moved + this.scrolled, lowest))
    this.y?.setValue(top)
    this.rows.carryTo(top)
  }

  private scrollNearEdge(): void {
    const { rows, height, scrolled } = this
    const above = this.inset + this.from + this.moved
    const below = height - above - rows.heightOf(rows.lifted)
    const near = height * this.edge
    const step = above < near ? -scrollStep : below < near ? scrollStep : 0
    this.scrollTo(Math.max(0, Math.min(scrolled + step, this.contentHeight - height)))
  }

  private scrollTo(y: number): void {
    if (y === this.scrolled) return
    this.scrolled = y
    this.scroller?.scrollTo({ y, animated: false })
    if (this.carrying) this.followFinger(this.moved)
  }

  /** Moves the lifted row up (-1) or down (1) by keyboard or screen reader, and keeps it in sight. */
  step(by: number): void {
    const { rows } = this
    rows.step(by)
    const top = this.inset + rows.tops.get(rows.lifted)!
    const bottom = top + rows.heightOf(rows.lifted)
    if (top < this.scrolled) this.scrollTo(top)
    else if (bottom > this.scrolled + this.height) this.scrollTo(bottom - this.height)
  }

  /** Drops the row when the finger leaves it, unless the list has taken over the touch to carry the row. */
  dropUnlessCarried = (): void => void setTimeout(() => this.carrying || this.drop())

  /** Puts the lifted row down where it is now. */
  drop(): void {
    if (!this.rows.lifted) return
    this.end()
    this.onDrop(this.rows.drop())
  }

  /** Puts the lifted row back to its old place. */
  cancel(): void {
    this.end()
    this.rows.cancel()
    this.onDrop(false)
  }

  /** Stops scrolling for the lifted row. */
  end(): void {
    clearInterval(this.timer)
    this.carrying = false
  }
}
