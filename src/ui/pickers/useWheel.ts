import { type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react'
import type { View } from 'react-native'
import { followMouseWheel } from '../sliders/direct'
import { type Drag, useDrag } from '../sliders/Drag'
import { Glide } from '../sliders/Glide'
import { clamp } from '../sliders/steps'
import { Flick } from './Flick'
import { wrap } from './wrap'

interface Props {
  /** Index of the last row. */
  last: number
  /**
   * The row to show. The wheel turns to it when it changes; a `bound` wheel also returns to it after the user has
   * turned it.
   */
  index: number
  bound?: boolean
  /** The first row follows the last one. */
  isRound?: boolean
  rowHeight: number
  textOf(row: number): string | undefined
  /**
   * Shows the wheel with this row in its middle. A fraction is between two rows; on a round wheel it counts on beyond
   * the last row.
   */
  show(position: number): void
  /** Called with the row on which the wheel will stop, while it is still turning. */
  onSelect(row: number): void
}

const mouseWheelStep = 50 // pixels of a mouse's wheel that turn one row
const maxOverpull = 0.4 // rows that it can be pulled beyond its ends

/** Turns a wheel: under the finger, by keys, by a mouse wheel, and by itself when `index` changes. */
export function useWheel(props: Props, root: RefObject<View | null>, height: RefObject<number>): Drag<number> {
  const { last, index, bound, isRound, rowHeight, textOf, show, onSelect } = props
  const lastIndex = useRef(index)
  /** The position at which the wheel stops, or stands already. */
  const target = useRef(index)
  const down = useRef({ y: 0, position: 0 })
  const [glide] = useState(() => new Glide())
  const [flick] = useState(() => new Flick())
  const toNearestRow = (position: number) =>
    isRound && Number.isFinite(position) ? Math.round(position) : clamp(Math.round(position), 0, last)
  const rowAt = (position: number) => (isRound ? wrap(toNearestRow(position), last + 1) : toNearestRow(position))

  const drag = useDrag<number>(index, {
    show,
    onTouch(type, { y }) {
      if (type !== 'TOUCH_DOWN') return
      glide.stop()
      flick.start(y, drag.touchedAt)
      down.current = { y, position: drag.value }
    },
    valueAt({ y }): number {
      flick.follow(y, drag.touchedAt)
      const position = down.current.position - (y - down.current.y) / rowHeight
      return isRound ? position : clamp(position, -maxOverpull, last + maxOverpull)
    },
    stepped: (position, right, up) => toNearestRow(position + right + up),
    describe: (position) => ({ now: rowAt(position), text: textOf(rowAt(position)) }),
    onEnd: (position) => release(position),
    onNothing: (position) => release(position), // it may have been caught between two rows
  })
  /** After a touch: lets the wheel run on to a row, or turns it to the row that was tapped. */
  const release = (position: number) => {
    const { runsOn, tapped } = flick.end(drag.touchedAt)
    const pixels = tapped === undefined ? -runsOn : tapped - height.current / 2
    turnTo(toNearestRow(position + pixels / rowHeight))
  }
  /** Turns the wheel to a row, without calling `onSelect`. */
  const spin = (row: number) => {
    target.current = row
    const from = drag.value
    const way = Math.abs(row - from)
    if (way > 0) glide.run((part) => drag.set(from + (row - from) * part), Math.min(180 + way * 40, 600))
  }
  /** Turns the wheel to a row that the user has chosen. Calls `onSelect` at once, so that Save already counts it. */
  const turnTo = (position: number) => {
    const isNew = position !== target.current && !(isRound && rowAt(position) === rowAt(target.current))
    spin(position)
    if (isNew) onSelect(rowAt(position))
  }

  useEffect(() => {
    const follows = bound || index !== lastIndex.current
    lastIndex.current = index
    const turns = isRound ? Math.round((target.current - index) / (last + 1)) * (last + 1) : 0
    if (follows && index + turns !== target.current && !drag.touching) spin(index + turns)
    if (!isRound && target.current > last) turnTo(last) // the rows have become fewer
  })
  useEffect(() => glide.stop, [glide])

  const turnBy = useRef<(rows: number) => void>(undefined)
  useLayoutEffect(() => void (turnBy.current = (rows) => turnTo(toNearestRow(target.current + rows))))
  useEffect(() => {
    let pixels = 0
    return followMouseWheel(root.current, (by) => {
      pixels += by
      const rows = Math.trunc(pixels / mouseWheelStep)
      pixels -= rows * mouseWheelStep
      if (rows) turnBy.current?.(rows)
    })
  }, [root])
  return drag
}
