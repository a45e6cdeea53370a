import { colord } from 'colord'
import type { ReactNode } from 'react'
import Svg, { G, Rect } from 'react-native-svg'
import { type Scheme, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { hexToRgb, type Rgb } from '../../../ui/colour/colour'
import { glowColor } from '../../../ui/colour/lamplight'
import type { Light } from '../../../ui/sliders/Lamp'
import type { Picture } from '../template'

/** The colours in which every device is drawn. */
export interface Tones {
  /** Large surfaces. */
  body: string
  /** Smaller parts, and the side that lies in shadow. */
  shade: string
  /** The colour of `shade` for parts that are lines. */
  trace: string
  /** Fine marks. */
  ink: string
  /** Parts that shine while the device is on, and their brightest spot. */
  glow: string
  shine: string
  /** The edge of shining parts, if they would be hard to see on the page. */
  rim?: string
}

const tones: Record<Scheme, { on: Tones; off: Tones; alarm: Tones }> = {
  light: {
    on: { body: '#C6E9DD', shade: '#43A084', trace: '#43A084', ink: '#0B7A62', glow: '#FFB938', shine: '#FFE2A0' },
    off: { body: '#F8FAF9', shade: '#F8FAF9', trace: '#AEBAB5', ink: '#66736D', glow: '#F8FAF9', shine: '#AEBAB5' },
    alarm: { body: '#F7CFCA', shade: '#E88A7F', trace: '#E88A7F', ink: '#A8261B', glow: '#D93A2B', shine: '#FFD9D4' },
  },
  dark: {
    on: { body: '#24584B', shade: '#36967F', trace: '#36967F', ink: '#84E6CD', glow: '#FFC65C', shine: '#FFE9BC' },
    off: { body: '#29302E', shade: '#29302E', trace: '#5A6963', ink: '#9BAAA4', glow: '#29302E', shine: '#5A6963' },
    alarm: { body: '#64302A', shade: '#B5564A', trace: '#B5564A', ink: '#FFC0B8', glow: '#FF8375', shine: '#FFDAD5' },
  },
}
/** The line width for a device that is off: it is drawn in lines alone, finer in larger pictures. */
const getOutline = (size: number): number => (size > 80 ? 1.2 : 1.8)

/** The colours for a lamp in its real light. The darker the light, the more it looks like the unlit glass. */
function lightUp(on: Tones, glass: string, { color, brightness }: Light): Tones {
  const strength = 0.7 + (0.3 * Math.min(100, brightness)) / 100
  const [shone, around, dim] = [hexToRgb(color), hexToRgb(glowColor(color)), hexToRgb(glass)]
  const mix = (part: keyof Rgb) => ((shone[part] + around[part]) / 2) * strength + dim[part] * (1 - strength)
  const glow = colord({ r: mix('r'), g: mix('g'), b: mix('b') })
  return { ...on, glow: glow.toHex(), shine: glow.lighten(0.12).toHex(), rim: glow.saturate(0.1).darken(0.14).toHex() }
}

/** Draws a device. `closed` is how far a curtain or blind is closed, in percent. */
type Draw = (tones: Tones, on: boolean, closed: number | undefined) => ReactNode

/** The drawing of a device that is off. Shapes without a line of their own take the one that is set here. */
const Outlined = ({
  tones: off,
  draw,
  width,
  closed,
}: {
  tones: Tones
  draw: Draw
  width: number
  closed?: number
}) => (
  <G stroke={off.ink} strokeWidth={width} strokeLinejoin="round">
    {draw(off, false, closed)}
  </G>
)

/** Makes the picture of a device in its three forms: on, off, and out of reach. `draw` has a field of 48 by 48. */
export const paint = (draw: Draw): Picture =>
  function DevicePicture({ size, on = false, online = true, isAlarm, light, closed }) {
    const scheme = useQXColorScheme()
    const isLit = on && online
    const { on: normal, off, alarm } = tones[scheme]
    const lit = isAlarm ? alarm : normal
    return (
      <Svg width={size} height={size} viewBox="0 0 48 48" opacity={online ? 1 : 0.55} aria-hidden>
        {isLit ? (
          draw(light ? lightUp(lit, off.glow, light) : lit, true, closed)
        ) : (
          <Outlined tones={off} draw={draw} width={getOutline(size)} closed={closed} />
        )}
      </Svg>
    )
  }

/** The props of a shape that is only a line. */
export const line = (tone: string, width = 2.5) =>
  ({ stroke: tone, strokeWidth: width, strokeLinecap: 'round', strokeLinejoin: 'round', fill: 'none' }) as const

/** The plate of a device that is mounted on a wall. */
export const Plate = ({ tones: { body }, round = 10 }: { tones: Tones; round?: number }) => (
  <Rect x={5} y={5} width={38} height={38} rx={round} fill={body} />
)
