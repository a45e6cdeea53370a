/*
 * Defines the module drawings as SVG scenes that share a landscape and differ in what stands in
 * it. Each one is a function from the current tones to its layers, and `createDrawing` makes that
 * a component that needs only a size. Positions are fixed numbers in the drawing's own
 * coordinates, so parts that belong together have to be moved together.
 */
import type { ComponentType, ReactNode } from 'react'
import { Circle, G, Path, Rect } from 'react-native-svg'
import { House, Orb, Tree } from '../../../ui/drawings/parts'
import { type Tones, useTones } from '../../../ui/drawings/tones'
import { Land, Landscape, Meadow } from '../../../ui/drawings/Vignette'

/** The parts of a drawing: `behind` is drawn within its circle, `front` may reach beyond it. */
interface Layers {
  /**
   * Later elements cover earlier ones, so the order counts: the orb comes first, then the land and
   * the house, and the meadow last.
   */
  behind: ReactNode
  front?: ReactNode
}
/**
 * An SVG path is filled with black unless told otherwise, hence the 'none' for open lines. `as
 * const` keeps the values as literal types, which the props for line ends and joins ask for.
 */
const lineStyle = { fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const

/**
 * The outer call runs once, when the module loads. `useTones` is a hook and so has to wait for the
 * inner function, the component, which builds the layers anew with the present tones at each
 * render.
 */
const createDrawing =
  (getLayers: (t: Tones) => Layers): ComponentType<{ size: number }> =>
  ({ size }) => <Landscape size={size} {...getLayers(useTones().t)} />

/** A house with one large switch. */
export const OperationDrawing = createDrawing((t) => ({
  behind: (
    <>
      <Orb t={t} x={64} y={62} r={15} />
      <Land t={t} />
      <House t={t} x={40} y={148} scale={0.72} isLit={false} />
      <Meadow t={t} />
    </>
  ),
  front: (
    <G>
      <Rect x={124} y={86} width={54} height={88} rx={27} fill={t.tool} />
      <Circle cx={151} cy={147} r={21} fill={t.wall} />
      <Path d="M143 141A11 11 0 1 0 159 141M151 135V146" {...lineStyle} stroke={t.tool} strokeWidth={4.5} />
    </G>
  ),
}))

/** A house with a chart of its consumption. */
export const EnergyDrawing = createDrawing((t) => ({
  behind: (
    <>
      <Orb t={t} x={134} y={66} r={26} rings={[1.8, 1.4]} />
      <Path d="M138 50L125 69H134L130 83L144 63H135Z" fill={t.orbInk} />
      <Land t={t} />
      <House t={t} x={26} y={146} scale={0.6} />
      <Meadow t={t} />
    </>
  ),
  front: (
    <G>
      {[26, 44, 34, 62, 50].map((height, index) => (
        <Rect
          key={index}
          x={102 + index * 17}
          y={178 - height}
          width={11}
          height={height}
          rx={5}
          fill={index === 3 ? t.lamp : t.tool}
        />
      ))}
    </G>
  ),
}))

/** A house with its lamps on. */
export const PresenceDrawing = createDrawing((t) => ({
  behind: (
    <>
      <Orb t={t} x={146} y={56} r={14} />
      <Circle cx={90} cy={120} r={52} fill={t.glow} opacity={0.5} />
      <Land t={t} />
      <Tree t={t} x={34} y={148} r={9} isFar />
      <House t={t} x={46} y={148} scale={0.84} />
      <Circle cx={118} cy={133} r={4} fill={t.edge} />
      <Path d="M111 146A7 7 0 0 1 125 146Z" fill={t.edge} />
      <Tree t={t} x={164} y={152} r={11} />
      <Meadow t={t} />
    </>
  ),
}))

/** A house with a camera. */
export const CamerasDrawing = createDrawing((t) => ({
  behind: (
    <>
      <Orb t={t} x={60} y={58} r={15} />
      <Land t={t} />
      <House t={t} x={24} y={148} scale={0.7} />
      <Meadow t={t} />
    </>
  ),
  front: (
    <G>
      <Path d="M152 176V128" {...lineStyle} stroke={t.trunk} strokeWidth={8} />
      <Path d="M118 108L88 96V140L118 128Z" fill={t.lamp} opacity={0.55} />
      <Rect x={116} y={94} width={64} height={38} rx={15} fill={t.tool} />
      <Circle cx={133} cy={113} r={11} fill={t.wall} />
      <Circle cx={133} cy={113} r={5} fill={t.edge} />
    </G>
  ),
}))
