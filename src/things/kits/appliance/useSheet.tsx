import { type ReactNode, useEffect, useRef } from 'react'
import { openSheet } from '../../../ui/lists/openSheet'

/** Opens sheets that close with their page: nobody sets a device that he has left. */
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
