import { type ReactNode, useId } from 'react'
import Svg, { Circle, ClipPath, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg'
import { Cloud, House, Orb, Stars, Tree } from './parts'
import { type Tones, useTones } from './tones'

/** Drawings are 200 × 200. The landscape is in a circle of this radius around the middle. */
const radius = 84

/** Two rows of hills behind a house. */
export const Land = ({ t }: { t: Tones }) => (
  <G>
    <Path d="M0 126C40 104 84 106 118 118S170 128 200 112V200H0Z" fill={t.hills[0]} />
    <Path d="M0 150C50 126 100 130 140 140S180 148 200 138V200H0Z" fill={t.hills[1]} />
  </G>
)
/** The hill in front of a house. */
export const Meadow = ({ t }: { t: Tones }) => (
  <Path d="M0 166C50 148 110 152 150 160S190 164 200 158V200H0Z" fill={t.hills[2]} />
)

interface Drawing {
  /** Drawn within the circle. */
  behind: ReactNode
  /** May reach beyond the circle. */
  front?: ReactNode
}
type Draw = (t: Tones) => Drawing

const line = { fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const

/** A house with a plug that isn't connected to anything. */
const noDevices: Draw = (t) => ({
  behind: (
    <>
      <Orb t={t} x={124} y={72} r={17} />
      <Land t={t} />
      <Tree t={t} x={50} y={146} r={8} isFar />
      <House t={t} x={66} y={146} scale={0.72} isLit={false} />
      <Tree t={t} x={166} y={150} r={10} />
      <Meadow t={t} />
    </>
  ),
  front: (
    <G>
      <Path d="M86 148C86 172 70 168 70 180S96 190 112 178" {...line} stroke={t.tool} strokeWidth={4} />
      <Path d="M112 178L124 170" {...line} stroke={t.tool} strokeWidth={9} />
      <G x={134} y={164} rotation={-32}>
        <Rect x={-14} y={-12} width={22} height={24} rx={7} fill={t.lamp} />
        <Path d="M8-6H18M8 6H18" {...line} stroke={t.tool} strokeWidth={4} />
      </G>
    </G>
  ),
})

/** The path of the sun over the house. */
const noScenes: Draw = (t) => ({
  behind: (
    <>
      <Path d="M38 118A64 64 0 0 1 162 118" {...line} stroke={t.ring} strokeWidth={3} strokeDasharray="1 9" />
      <Orb t={t} x={100} y={52} r={15} rings={[1.8]} />
      <Circle cx={50} cy={86} r={8} fill={t.lamp} />
      <Circle cx={150} cy={86} r={8} fill={t.hills[2]} />
      <Land t={t} />
      <House t={t} x={60} y={148} scale={0.66} />
      <Meadow t={t} />
    </>
  ),
})

/** A sun with the hands of a clock. */
const noTimers: Draw = (t) => ({
  behind: (
    <>
      <Orb t={t} x={100} y={78} r={34} rings={[1.9, 1.45]} />
      {[0, 90, 180, 270].map((angle) => (
        <G key={angle} x={100} y={78} rotation={angle}>
          <Path d="M0-27V-23" {...line} stroke={t.orbInk} strokeWidth={3} />
        </G>
      ))}
      <Path d="M100 60V78L112 85" {...line} stroke={t.orbInk} strokeWidth={4} />
      <Land t={t} />
      <House t={t} x={38} y={150} scale={0.42} />
      <Tree t={t} x={140} y={150} r={8} isFar />
      <Tree t={t} x={156} y={152} r={11} />
      <Meadow t={t} />
    </>
  ),
})

/** A letter box with its flag down. */
const noMessages: Draw = (t) => ({
  behind: (
    <>
      <Orb t={t} x={70} y={70} r={16} />
      <Land t={t} />
      <House t={t} x={36} y={144} scale={0.4} />
      <Meadow t={t} />
    </>
  ),
  front: (
    <G>
      <Path d="M128 126V178" {...line} stroke={t.trunk} strokeWidth={8} />
      <Path d="M102 128V108A18 18 0 0 1 120 90H148A18 18 0 0 1 166 108V128Z" fill={t.tool} />
      <Path d="M102 128V108A18 18 0 0 1 138 108V128Z" fill={t.side} />
      <Path d="M110 111H130" {...line} stroke={t.edge} strokeWidth={4} />
      <Path d="M150 106H168" {...line} stroke={t.lamp} strokeWidth={5} />
    </G>
  ),
})

/** A magnifying glass over bare hills. */
const nothingFound: Draw = (t) => ({
  behind: (
    <>
      <Orb t={t} x={138} y={62} r={15} />
      <Land t={t} />
      <Tree t={t} x={152} y={148} r={10} />
      <Meadow t={t} />
    </>
  ),
  front: (
    <G>
      <Path d="M118 134L146 164" {...line} stroke={t.tool} strokeWidth={13} />
      <Circle cx={90} cy={104} r={38} fill={t.ring} opacity={0.25} />
      <Circle cx={90} cy={104} r={38} fill="none" stroke={t.tool} strokeWidth={8} />
      <Path d="M68 98A24 24 0 0 1 84 81" {...line} stroke={t.orb} strokeWidth={5} opacity={0.9} />
    </G>
  ),
})

/** A cloud that is crossed out. */
const offline: Draw = (t) => ({
  behind: (
    <>
      <Orb t={t} x={136} y={64} r={16} />
      <Land t={t} />
      <House t={t} x={62} y={148} scale={0.7} />
      <Meadow t={t} />
    </>
  ),
  front: (
    <G>
      <Cloud t={t} x={112} y={54} scale={1.25} />
      <Path d="M101 44L123 66M123 44L101 66" {...line} stroke={t.tool} strokeWidth={6} />
    </G>
  ),
})

/** A shower over the house. */
const failed: Draw = (t) => ({
  behind: (
    <>
      <Orb t={t} x={62} y={62} r={16} />
      <Land t={t} />
      <House t={t} x={58} y={148} scale={0.7} />
      <Meadow t={t} />
    </>
  ),
  front: (
    <G>
      <Cloud t={t} x={132} y={50} scale={0.9} isDark />
      <Cloud t={t} x={108} y={58} scale={1.2} />
      <Path d="M86 90L82 100M106 90L102 100M126 90L122 100" {...line} stroke={t.tool} strokeWidth={5} />
    </G>
  ),
})

/** A quiet landscape. A page may draw an icon into its sun: see `sun` in `tones`. */
const empty: Draw = (t) => ({
  behind: (
    <>
      <Orb t={t} x={100} y={78} r={34} rings={[1.9, 1.45]} />
      <Land t={t} />
      <Tree t={t} x={44} y={148} r={8} isFar />
      <Tree t={t} x={58} y={152} r={11} />
      <House t={t} x={112} y={150} scale={0.42} />
      <Meadow t={t} />
    </>
  ),
})

const drawings = { empty, offline, failed, noDevices, noScenes, noMessages, noTimers, nothingFound }
export type VignetteName = keyof typeof drawings

const stars = [
  [44, 64, 1.2],
  [66, 38, 1],
  [158, 66, 1.2],
  [146, 36, 0.9],
  [92, 26, 1],
  [36, 92, 0.9],
] as const

/** A small drawing for empty pages and errors, in the style of the first screens. */
export function Vignette({ name, size }: { name: VignetteName; size: number }) {
  const { t } = useTones()
  return <Landscape size={size} {...drawings[name](t)} />
}

/** A round landscape under a day or night sky, with these drawings on a field of 200 × 200. */
export function Landscape({ size, behind, front }: Drawing & { size: number }) {
  const { t, isNight } = useTones()
  const id = useId()
  return (
    <Svg width={size} height={size} viewBox="0 0 200 200" aria-hidden>
      <Defs>
        <LinearGradient id={`sky${id}`} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={t.sky[0]} />
          <Stop offset="0.45" stopColor={t.sky[1]} />
          <Stop offset="0.75" stopColor={t.sky[2]} />
        </LinearGradient>
        <ClipPath id={`land${id}`}>
          <Circle cx={100} cy={100} r={radius} />
        </ClipPath>
      </Defs>
      <G clipPath={`url(#land${id})`}>
        <Rect width={200} height={200} fill={`url(#sky${id})`} />
        {isNight && <Stars places={stars} />}
        {behind}
      </G>
      {front}
    </Svg>
  )
}
