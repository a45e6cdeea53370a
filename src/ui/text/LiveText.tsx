import { useEffect } from 'react'
import { announce } from '../toasts/announce'
import { QXText, type QXTextProps } from './QXText'

/** Words that change by themselves: a screen reader says them as they come, on phones of both systems and in browsers. */
export function LiveText({ children, ...props }: Omit<QXTextProps, 'children'> & { children: string }) {
  useEffect(() => void (children.trim() && announce(children)), [children])
  return (
    <QXText accessibilityLiveRegion="polite" {...props}>
      {children}
    </QXText>
  )
}
