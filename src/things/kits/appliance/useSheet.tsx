import { type ReactNode, useEffect, useRef } from 'react'
import { openSheet } from '../../../ui/lists/openSheet'

/** Opens sheets that close together with their page. */
export function useSheet(): (title: string, draw: (close: () => void) => ReactNode) => void {
  const closeLast = useRef<() => void>(undefined)
  useEffect(() => () => closeLast.current?.(), [])
  return (title, draw) => {
    const onClosed = () => void (closeLast.current = undefined)
    openSheet({ title, onClosed }, (close) => {
      closeLast.current = close
      return draw(close)
    })
  }
}
