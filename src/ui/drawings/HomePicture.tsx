/*
 * Draws a landscape with a house for the top of a screen, in the tones that `useTones` gives, with
 * stars only at night. Shapes are painted from back to front, and the last hill takes the page's
 * background colour, so the picture runs into the page without an edge.
 */
import { useId } from 'react'
import Svg, { Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { House, Orb, Stars, Tree } from './parts'
import { type Tones, useTones } from './tones'

/**
 * Units of the drawing, not pixels. With `top` the view is 290 high, from -40 to 250. It is scaled
 * to cover its space and held at the bottom: 390 wide and 250 high, it shows 0 to 250 and cuts off
 * the 40 above.
 */
const width = 390
const height = 250
/** The picture begins above 0: tall screens show more sky. */
const top = -40

const stars = [
  [40, 42, 1.3],
  [74, -6, 1],
  [210, 4, 1.2],
  [338, -12, 0.9],
  [88, 76, 1],
  [128, 30, 1.1],
  [60, 112, 0.9],
  [20, 84, 0.8],
  [176, 54, 0.9],
  [300, 28, 1.1],
  [352, 70, 1.3],
  [336, 118, 0.9],
] as const

/**
 * The path's fill refers to a gradient that `HomePicture` defines under the same `id`, so this
 * must be drawn within that picture.
 */
const Garden = ({ t, id }: { t: Tones; id: string }) => (
  <G>
    <Path d="M0 222C60 198 130 196 200 200S330 214 390 202V250H0Z" fill={t.hills[2]} />
    <Tree t={t} x={131} y={207} r={8} isFar />
    <Tree t={t} x={150} y={206} r={11} />
    <Tree t={t} x={322} y={210} r={12} isFar />
    <Tree t={t} x={342} y={210} r={9} />
    <Path
      d="M194 200C198 214 214 222 196 236S150 246 150 250H214C214 246 232 240 232 230S214 210 212 200Z"
      fill={`url(#path${id})`}
    />
  </G>
)

/** The landscape at the top of the first screens. Its lowest hill has the colour of the page. */
export function HomePicture({ height: shown }: { height: number }) {
  const { t, isNight } = useTones()
  const id = useId() // pictures of screens below share the page
  const page = getThemeColor(useQXColorScheme()).appBackgroundColor
  // Later shapes cover earlier ones, so their order is the depth: sky, stars, orb, two hills,
  // house, garden, page. The garden path fades to the page's colour where the last hill covers its
  // end.
  return (
    <Svg
      width="100%"
      height={shown}
      viewBox={`0 ${top} ${width} ${height - top}`}
      preserveAspectRatio="xMidYMax slice"
      aria-hidden
    >
      <Defs>
        <LinearGradient id={`sky${id}`} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={t.sky[0]} />
          <Stop offset="0.5" stopColor={t.sky[1]} />
          <Stop offset="0.8" stopColor={t.sky[2]} />
        </LinearGradient>
        <LinearGradient id={`path${id}`} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={t.glow} />
          <Stop offset="1" stopColor={page} />
        </LinearGradient>
      </Defs>
      <Rect y={top} width={width} height={height - top} fill={`url(#sky${id})`} />
      {isNight && <Stars places={stars} />}
      <Orb t={t} x={236} y={126} />
      <Path d="M0 176C60 150 118 150 178 168S300 196 390 158V250H0Z" fill={t.hills[0]} />
      <Path d="M0 206C70 176 150 176 220 190S340 208 390 190V250H0Z" fill={t.hills[1]} />
      <House t={t} x={176} y={196} />
      <Garden t={t} id={id} />
      <Path d="M0 236C80 218 150 226 215 234S330 240 390 226V250H0Z" fill={page} />
    </Svg>
  )
}
