import type { Metrics } from 'react-native-safe-area-context'
import { maxColumnWidth } from './measures'

const sides = ['top', 'right', 'bottom', 'left'] as const

/** The app's area and safe insets, so that the first page can be rendered without waiting for a measurement. */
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
  const width = Math.min(page.clientWidth, maxColumnWidth)
  const frame = { x: (page.clientWidth - width) / 2, y: 0, width, height: page.clientHeight }
  return { frame, insets: { top: top!, right: right!, bottom: bottom!, left: left! } }
}
