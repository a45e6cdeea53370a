import { useRef } from 'react'
import { View, type ViewStyle } from 'react-native'
import { moveView, restyle } from '../sliders/direct'
import type { StripProps, StripView } from './stripProps'
import { wrap } from './wrap'

/** The view with the rows of a wheel, which `useStrip` moves. */
export const MovedView = View as StripView
const far: ViewStyle = { opacity: 0 }

/** Moves and fades the rows of a wheel with its position. In browsers only rows near the middle are changed. */
export function useStrip({ count, isRound, rowHeight, seen }: StripProps) {
  const strip = useRef<View>(null)
  const rows = useRef<(View | null)[]>([])
  const rowAt = (place: number) => (isRound ? wrap(place, count) : place)
  return {
    show(position: number): void {
      moveView(strip.current, 0, -position * rowHeight)
      const middle = Math.round(position)
      for (let near = middle - 4; near <= middle + 4; near++) {
        const row = rows.current[rowAt(near)]
        restyle(row, { opacity: Math.max(0, 1 - Math.abs(near - position) / seen) })
        if (isRound && row) moveView(row, 0, (near - rowAt(near)) * rowHeight)
      }
    },
    strip: { ref: strip, style: undefined },
    row: (place: number) => ({ style: far, ref: (view: View | null) => void (rows.current[place] = view) }),
  }
}
