import { Circle, G, Path, Rect } from 'react-native-svg'
import { line, paint, type Tones } from '../../templates/pictures/paint'
import type { Picture } from '../../templates/template'

// Drawings of curtains, blinds and doors at any position.

/** How the cloth of a curtain or blind is drawn. */
interface Cloth {
  /** Height of one fold or slat. */
  step: number
  /** Its lower edge, from the left to the right. */
  edge(y: number): string
  width: number
}
/** Draws the lower edge of a slat; `folded` draws that of a soft fold. */
const straight = (y: number) => `M9.5 ${y} h29`
const folded = (y: number) => `M9.5 ${y - 1} q14.5 3 29 0`
const cloths = {
  shutter: { step: 3.6, edge: straight, width: 0.9 },
  roller: { step: 99, edge: straight, width: 1 },
  zebra: { step: 6.4, edge: straight, width: 2.9 },
  roman: { step: 8, edge: folded, width: 1.2 },
  pleated: { step: 2.4, edge: straight, width: 0.6 },
} satisfies Record<string, Cloth>

const defaultClosed = 40
const round = (value: number) => Math.round(value * 100) / 100

/** A cloth or door that hangs from the top. Its folds move with the lower end: the upper ones vanish behind the rail. */
function Hanging({
  t,
  cloth,
  closed,
  top,
  room,
}: {
  t: Tones
  cloth: Cloth
  closed: number
  top: number
  room: number
}) {
  const length = round((room * closed) / 100)
  const end = top + length
  const count = Math.floor((length - 1) / cloth.step)
  return (
    <>
      {length > 0 && <Rect x={9} y={top} width={30} height={length} fill={t.shade} />}
      {Array.from({ length: Math.max(0, count) }, (_, index) => round(end - (index + 1) * cloth.step)).map(
        (y, index) => (
          <Path key={index} d={cloth.edge(y)} {...line(t.body, cloth.width)} strokeLinecap="butt" />
        ),
      )}
      <Rect x={8.5} y={end - 0.6} width={31} height={1.8} rx={0.9} fill={t.ink} />
    </>
  )
}

const Window = ({ t }: { t: Tones }) => (
  <>
    <Rect x={8} y={9} width={32} height={33} rx={2} fill={t.body} />
    <Path d="M24 11 v30 M10 25.5 h28" {...line(t.trace, 1)} opacity={0.55} />
    <Path d="M6.5 42.8 h35" {...line(t.trace, 2)} />
  </>
)
const Rail = ({ t }: { t: Tones }) => <Rect x={5} y={5} width={38} height={5.4} rx={2.7} fill={t.ink} />

const blind = (cloth: Cloth): Picture =>
  paint((t, _, closed = defaultClosed) => (
    <>
      <Window t={t} />
      <Hanging {...{ t, cloth, closed }} top={9} room={31} />
      <Rail t={t} />
    </>
  ))

/** The left half of a pair of curtains. */
function Panel({ t, width }: { t: Tones; width: number }) {
  const folds = [0.25, 0.5, 0.75].map((part) => `M${round(6 + width * part)} 12 v27`)
  return (
    <>
      <Path d={`M6 9 h${width} v32 q${-width / 2} 2.4 ${-width} 0 Z`} fill={t.shade} />
      <Path d={folds.join(' ')} {...line(t.body, 0.9)} />
    </>
  )
}

const curtains = paint((t, _, closed = defaultClosed) => {
  const width = round(5 + (13 * closed) / 100)
  return (
    <>
      <Window t={t} />
      <Panel t={t} width={width} />
      <G transform="translate(48 0) scale(-1 1)">
        <Panel t={t} width={width} />
      </G>
      <Path d="M4 8 h40" {...line(t.ink, 3)} />
    </>
  )
})

const door = paint((t, _, closed = defaultClosed) => (
  <>
    <Path d="M4 43 V14 L24 4.5 L44 14 V43 Z" fill={t.body} />
    <Rect x={9} y={17} width={30} height={26} fill={t.ink} opacity={0.14} stroke="none" />
    <Hanging t={t} cloth={{ step: 5.2, edge: straight, width: 1 }} closed={closed} top={17} room={25} />
    <Path d="M8 16.4 h32" {...line(t.ink, 2.6)} />
    <Path d="M1.5 43.6 h45" {...line(t.trace, 2)} />
  </>
))

/** The screen of a projector, with its pull cord. */
const screen = paint((t, _, closed = defaultClosed) => {
  const length = round((27 * closed) / 100)
  return (
    <>
      <Rect x={8} y={9} width={32} height={length} fill={t.body} stroke={t.shade} strokeWidth={1.6} />
      <Rect x={7.5} y={8 + length} width={33} height={2} rx={1} fill={t.ink} />
      <Circle cx={24} cy={Math.min(43, 14 + length)} r={1.1} fill={t.ink} />
      <Rail t={t} />
    </>
  )
})

const stripes = [0, 1, 2, 3, 4, 5]
/** An awning comes out towards the viewer, so that its front grows and sinks. */
const awning = paint((t, _, closed = defaultClosed) => {
  const reach = round(3 + (15 * closed) / 100)
  const spread = round((4 * closed) / 100)
  const [top, left, right] = [12, 8, 40]
  const upper = (right - left) / stripes.length
  const lower = (right - left + 2 * spread) / stripes.length
  return (
    <>
      <Rect x={11} y={14} width={26} height={29} rx={2} fill={t.body} />
      <Path d="M24 16 v26" {...line(t.trace, 1)} opacity={0.55} />
      {stripes.map((index) => {
        const from = round(left - spread + index * lower)
        const edge = `q${round(-lower / 2)} 3.6 ${round(-lower)} 0`
        const d = `M${round(left + index * upper)} ${top} h${round(upper)} L${round(from + lower)} ${top + reach} ${edge} Z`
        return <Path key={index} d={d} fill={index % 2 ? t.body : t.shade} stroke={t.shade} strokeWidth={0.6} />
      })}
      <Rect x={6} y={8.6} width={36} height={4.4} rx={2.2} fill={t.ink} />
    </>
  )
})

/** The drawings of everything that a motor moves. `closed` is in percent. */
export const moving = {
  shutter: blind(cloths.shutter),
  curtains,
  roller: blind(cloths.roller),
  zebra: blind(cloths.zebra),
  roman: blind(cloths.roman),
  pleated: blind(cloths.pleated),
  screen,
  awning,
  door,
} satisfies Record<string, Picture>
/** What a motor moves. */
export type MovingKind = keyof typeof moving

/** The kinds of curtains, as their owners choose them: 1 is the first. */
export const curtainKinds = [
  'shutter',
  'curtains',
  'roller',
  'zebra',
  'roman',
  'pleated',
  'screen',
  'awning',
] as const satisfies readonly MovingKind[]
