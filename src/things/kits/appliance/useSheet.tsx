import { type ReactNode, useEffect, useRef } from 'react'
import { openSheet } from '../../../ui/lists/openSheet'

/** Returns a function that opens a sheet, which closes together with the page. */
export function useSheet(): (title: string, render: (close: () => void) => ReactNode) => void {
  const closeLast = useRef<() => void>(undefined)
  useEffect(() => () => closeLast.current?.(), [])
  return (title, render) => {
    const onClosed = () => void (closeLast.current = undefined)
    openSheet({ title, onClosed }, (close) => {
      closeLast.current = close
      return render(close)
    })
  }
}
