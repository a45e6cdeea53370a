import type { ReactNode } from 'react'
import Svg, { Rect } from 'react-native-svg'
import { type Scheme, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import type { Picture } from '../template'

/** The few tones that every device is drawn with. */
export interface Tones {
  /** Large surfaces. */
  body: string
  /** Smaller parts, and the side that lies in shadow. */
  shade: string
  /** Fine marks. */
  ink: string
  /** What shines or burns while the device is on, and its brightest spot. */
  glow: string
  shine: string
}

const tones: Record<Scheme, { on: Tones; off: Tones }> = {
  light: {
    on: { body: '#C6E9DD', shade: '#74C3AB', ink: '#0B7A62', glow: '#FFB938', shine: '#FFE2A0' },
    off: { body: '#DDE5E2', shade: '#B7C5BF', ink: '#6A7A73', glow: '#C9D4CF', shine: '#E6ECEA' },
  },
  dark: {
    on: { body: '#24584B', shade: '#36967F', ink: '#84E6CD', glow: '#FFC65C', shine: '#FFE9BC' },
    off: { body: '#38463F', shade: '#576861', ink: '#A3B4AD', glow: '#4C5C55', shine: '#6C7F77' },
  },
}

/** A device in its three forms: on, off, and out of reach. Each is drawn on a field of 48 by 48. */
export const paint = (draw: (tones: Tones, on: boolean) => ReactNode): Picture =>
  function DevicePicture({ size, on = false, online = true }) {
    const scheme = useQXColorScheme()
    const isLit = on && online
    return (
      <Svg width={size} height={size} viewBox="0 0 48 48" opacity={online ? 1 : 0.55} aria-hidden>
        {draw(tones[scheme][isLit ? 'on' : 'off'], isLit)}
      </Svg>
    )
  }

export const line = (tone: string, width = 2.5) =>
  ({ stroke: tone, strokeWidth: width, strokeLinecap: 'round', strokeLinejoin: 'round', fill: 'none' }) as const

/** What is mounted on a wall. */
export const Plate = ({ tones: { body }, round = 10 }: { tones: Tones; round?: number }) => (
  <Rect x={5} y={5} width={38} height={38} rx={round} fill={body} />
)
