import type { Metrics } from 'react-native-safe-area-context'
import { widestColumn } from './measures'

const sides = ['top', 'right', 'bottom', 'left'] as const

/** Where the app lies between notches and bars: with it the first page is drawn at once, not after a measurement. */
export function getFirstMetrics(): Metrics {
  const { body, documentElement: page } = document
  const probe = document.createElement('div')
  for (const side of sides) probe.style.setProperty(`padding-${side}`, `env(safe-area-inset-${side})`)
  body.append(probe)
  const { paddingTop, paddingRight, paddingBottom, paddingLeft } = getComputedStyle(probe)
  const [top, right, bottom, left] = [paddingTop, paddingRight, paddingBottom, paddingLeft].map(
    (padding) => Number.parseInt(padding, 10) || 0,
  )
  probe.remove()
  const width = Math.min(page.clientWidth, widestColumn)
  const frame = { x: (page.clientWidth - width) / 2, y: 0, width, height: page.clientHeight }
  return { frame, insets: { top: top!, right: right!, bottom: bottom!, left: left! } }
}
