import { useEffect } from 'react'
import { announce } from '../toasts/announce'
import { QXText, type QXTextProps } from './QXText'

/** A text that changes by itself. Screen readers say each new text. */
export function LiveText({ children, ...props }: Omit<QXTextProps, 'children'> & { children: string }) {
  useEffect(() => void (children.trim() && announce(children)), [children])
  return (
    <QXText accessibilityLiveRegion="polite" {...props}>
      {children}
    </QXText>
  )
}
