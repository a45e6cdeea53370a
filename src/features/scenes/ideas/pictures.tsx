/*
 * Draws a small landscape for each idea as vector shapes. IdeaPicture picks the tones, paints the
 * sky as a gradient over the whole field and then calls the idea's entry in drawings, which
 * returns the shapes on top. The entries hold no state and get their tones as an argument, so one
 * drawing serves different colour schemes. Shapes are painted in the order in which they are
 * written: what comes later covers what came before, so moving a line changes what stands in
 * front.
 */
import { type ReactNode, useId } from 'react'
import { View } from 'react-native'
import Svg, { Circle, Defs, Ellipse, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg'
import { Cloud, House, Orb, Stars, Tree } from '../../../ui/drawings/parts'
import { nightTones, type Tones, useTones } from '../../../ui/drawings/tones'
import type { RECOMMEND_KEY } from './ideas'

/** The size of the drawings below. A banner shows the middle of them. */
const field = { width: 750, height: 300 }

/**
 * Two ridges, the second over the first. Both paths run down to y = 300, the bottom of the field,
 * so no sky shows below them.
 */
const Hills = ({ t }: { t: Tones }) => (
  <G>
    <Path d="M0 186C120 140 260 150 400 178S640 190 750 150V300H0Z" fill={t.hills[0]} />
    <Path d="M0 226C150 186 330 196 470 216S680 222 750 200V300H0Z" fill={t.hills[1]} />
  </G>
)
/**
 * The nearest ground. The drawings place it after their houses and trees, so that it lies in front
 * of them.
 */
const Meadow = ({ t }: { t: Tones }) => (
  <Path d="M0 256C170 228 380 236 540 250S700 254 750 246V300H0Z" fill={t.hills[2]} />
)

/**
 * For strokes without an area. Without fill "none", SVG would fill the shape between the ends of
 * the curve with black.
 */
const line = { fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const
type Draw = (t: Tones) => ReactNode

/**
 * Keyed by the values of RECOMMEND_KEY, not by its names (LEAVE_HOME, not LEVEL_HOME); an idea
 * without a drawing does not compile. The fan's blades turn around the origin of their group,
 * which is the hub at 560, 142. Folds of the curtains are mirrored at the middle, x = 375: the one
 * at x = 40 ends at 24.8, its twin runs from 710 to 725.2.
 */
const drawings: Record<(typeof RECOMMEND_KEY)[keyof typeof RECOMMEND_KEY], Draw> = {
  /** The way leads up to a door with light behind it. */
  GO_HOME: (t) => (
    <>
      <Orb t={t} x={176} y={112} r={30} />
      <Hills t={t} />
      <Tree t={t} x={318} y={222} r={16} isFar />
      <House t={t} x={430} y={232} scale={1.25} />
      <Tree t={t} x={626} y={238} r={22} />
      <Meadow t={t} />
      <Path d="M462 238C452 262 380 262 330 300H440C470 270 492 262 486 238Z" fill={t.ring} opacity={0.4} />
    </>
  ),
  /** A dark house, and a person on the road. */
  LEAVE_HOME: (t) => (
    <>
      <Orb t={t} x={560} y={96} r={24} />
      <Cloud t={t} x={420} y={82} scale={1.2} />
      <Hills t={t} />
      <House t={t} x={92} y={230} scale={1.05} isLit={false} />
      <Tree t={t} x={300} y={232} r={18} />
      <Meadow t={t} />
      <Path d="M0 282C220 262 520 262 750 276" {...line} stroke={t.ring} strokeWidth={10} opacity={0.4} />
      <G x={500} y={262}>
        <Path d="M-52 0V-14L-34-18L-20-34H18L36-16L52-13V0Z" fill={t.roof} />
        <Path d="M-24-18L-14-29H-2V-18ZM4-18V-29H15L26-18Z" fill={t.lamp} />
        <Circle cx={-28} r={9} fill={t.edge} />
        <Circle cx={28} r={9} fill={t.edge} />
      </G>
    </>
  ),
  // The glow comes after the hills and before the house, so it lies on the ground and behind the
  // walls.
  NIGHT_LIGHT: (t) => (
    <>
      <Stars
        places={[
          [80, 70, 2],
          [190, 40, 1.6],
          [300, 92, 1.4],
          [420, 46, 2],
          [700, 104, 1.6],
        ]}
      />
      <Orb t={t} x={598} y={84} r={26} />
      <Hills t={t} />
      <Ellipse cx={254} cy={232} rx={210} ry={46} fill={t.glow} opacity={0.5} />
      <House t={t} x={170} y={234} scale={1.25} />
      <Tree t={t} x={136} y={240} r={20} />
      <Meadow t={t} />
    </>
  ),
  /** A fan in front of a hot sun. */
  NIGHT_FAN: (t) => (
    <>
      <Orb t={t} x={210} y={112} r={44} />
      <Hills t={t} />
      <House t={t} x={320} y={228} scale={0.7} />
      <Meadow t={t} />
      <G x={560} y={142}>
        <Path d="M0 0V128M-40 130H40" {...line} stroke={t.tool} strokeWidth={9} />
        <Circle r={66} fill={t.ring} opacity={0.35} />
        {[0, 120, 240].map((turn) => (
          <G key={turn} rotation={turn}>
            <Ellipse cx={8} cy={-34} rx={16} ry={29} fill={t.tool} />
          </G>
        ))}
        <Circle r={66} fill="none" stroke={t.tool} strokeWidth={6} />
        <Circle r={11} fill={t.lamp} />
      </G>
    </>
  ),
  /** The sun comes up between the curtains. */
  WINDOW: (t) => (
    <>
      <Orb t={t} x={375} y={150} r={44} />
      <Hills t={t} />
      <Meadow t={t} />
      <Path d="M0 0H196C186 110 150 190 104 300H0Z" fill={t.side} />
      <Path d="M750 0H554C564 110 600 190 646 300H750Z" fill={t.side} />
      {[40, 92, 142].map((x) => (
        <G key={x}>
          <Path d={`M${x} 0C${x - 2} 110 ${x * 0.8} 200 ${x * 0.62} 300`} {...line} stroke={t.wall} strokeWidth={8} />
          <Path
            d={`M${750 - x} 0C${752 - x} 110 ${750 - x * 0.8} 200 ${750 - x * 0.62} 300`}
            {...line}
            stroke={t.wall}
            strokeWidth={8}
          />
        </G>
      ))}
      <Rect width={750} height={12} fill={t.roof} />
    </>
  ),
}
export type IdeaDrawing = keyof typeof drawings

/** An idea's picture: a small landscape that fills the width. */
export function IdeaPicture({ name, height }: { name: IdeaDrawing; height: number }) {
  // Each picture needs its own id for the gradient: on the web, pictures on one page share their
  // ids, and url(#…) could find the sky of another one.
  const id = useId()
  const { t: present } = useTones()
  // The night light keeps its night tones under a light theme too. The hook above still runs for
  // it, since hooks must be called in each render.
  const t = name === 'NIGHT_LIGHT' ? nightTones : present
  // "slice" fills the view and cuts off what hangs over. In a view of 375 by 100 the scale is 0.5,
  // the drawing becomes 150 high, and 25 are lost at the top and at the bottom. The offsets index
  // / 2 put three sky colours at 0, 0.5 and 1.
  return (
    <View style={{ height, overflow: 'hidden' }}>
      <Svg
        width="100%"
        height="100%"
        viewBox={`0 0 ${field.width} ${field.height}`}
        preserveAspectRatio="xMidYMid slice"
      >
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
            {t.sky.map((color, index) => (
              <Stop key={color} offset={index / 2} stopColor={color} />
            ))}
          </LinearGradient>
        </Defs>
        <Rect {...field} fill={`url(#${id})`} />
        {drawings[name](t)}
      </Svg>
    </View>
  )
}
