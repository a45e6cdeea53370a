import type { ReactNode } from 'react'
import Svg from 'react-native-svg'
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
  /** What shines or burns while the device is on. */
  glow: string
}

const tones: Record<Scheme, { on: Tones; off: Tones }> = {
  light: {
    on: { body: '#CDEBE1', shade: '#79C4AE', ink: '#0D7A63', glow: '#FFBF47' },
    off: { body: '#E2E9E6', shade: '#BFCCC6', ink: '#6B7B74', glow: '#D3DCD8' },
  },
  dark: {
    on: { body: '#24564A', shade: '#34917A', ink: '#7FE3C9', glow: '#FFCB66' },
    off: { body: '#35423D', shade: '#51625B', ink: '#9FB0A9', glow: '#46544E' },
  },
}

/** A device in its three forms: on, off, and out of reach. */
export const paint = (draw: (tones: Tones, on: boolean) => ReactNode): Picture =>
  function DevicePicture({ size, on = false, online = true }) {
    const scheme = useQXColorScheme()
    const isLit = on && online
    return (
      <Svg width={size} height={size} viewBox="0 0 48 48" opacity={online ? 1 : 0.5} aria-hidden>
        {draw(tones[scheme][isLit ? 'on' : 'off'], isLit)}
      </Svg>
    )
  }
