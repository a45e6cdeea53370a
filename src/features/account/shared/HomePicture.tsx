/*
 * Draws a house on hills as an SVG, in colours that follow the light or dark scheme. `HomePicture`
 * picks the tones, defines the gradients for sky and path, and stacks sky, house, garden and a
 * last hill. Later shapes cover earlier ones, so their order is part of the picture. The parts
 * share one coordinate space, which the view box scales to the height asked for.
 */
import { useId } from 'react'
import Svg, { Circle, Defs, Ellipse, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'

/** One house that answers like the sun or the moon behind it: in rings, from early in the morning until late at night. */
const tones = {
  light: {
    sky: ['#B5D8CF', '#DDEDE3', '#FDEBC8'],
    rings: [0.2, 0.32, 0.5],
    ring: '#FFFFFF',
    orb: '#FFFDF4',
    hills: ['#BCDACE', '#94C4B4', '#72B09D'],
    trees: ['#3B8A76', '#4E9C87'],
    trunk: '#2C6A5A',
    wall: '#FFFFFF',
    side: '#E3ECE7',
    roof: '#0C7761',
    edge: '#095E4D',
    glow: '#FFF3D9',
  },
  dark: {
    sky: ['#070F0D', '#0E2520', '#1F4F44'],
    rings: [0.05, 0.09, 0.14],
    ring: '#A9E2D0',
    orb: '#F8EECF',
    hills: ['#17392F', '#122C26', '#0F221D'],
    trees: ['#0A1915', '#0D201B'],
    trunk: '#08120F',
    wall: '#3B4F48',
    side: '#2B3C36',
    roof: '#0F6E5B',
    edge: '#0A4D40',
    glow: '#8A7443',
  },
} as const
/**
 * Either scheme's tones. `as const` gives the two different literal types, so both need the same
 * keys and list lengths for the parts to read them alike.
 */
type Tones = (typeof tones)['light' | 'dark']

/**
 * Stands outside `tones`, so the door and windows are lit the same in both schemes.
 */
const lamp = '#FFCD6C'
const width = 390
/**
 * The y of the lower edge, not the full height: with `top` at -40 the view box is 290 units tall.
 * The hills' paths close at 250 and have to move with it.
 */
const height = 250
/** More sky, for tall screens. */
const top = -40

/**
 * x, y and radius. x is also the React key, so each star needs its own. A negative y lies in the
 * extra sky: -12 is 28 units below the top edge at -40.
 */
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
/** x, y of the foot, radius; far ones are lighter. */
const trees = [
  [131, 207, 8, 1],
  [150, 206, 11, 0],
  [322, 210, 12, 1],
  [342, 210, 9, 0],
] as const

/**
 * The rings go from large to small, each with the opacity at its index in `rings`, so their tints
 * add up towards the orb. In the light scheme the innermost area lets 0.8 × 0.68 × 0.5 = 0.272 of
 * the sky through. The hills come last and hide the lower part of the rings.
 */
const Sky = ({ t, id, night }: { t: Tones; id: string; night: boolean }) => (
  <G>
    <Rect y={top} width={width} height={height - top} fill={`url(#sky${id})`} />
    {night && stars.map(([x, y, r]) => <Circle key={x} cx={x} cy={y} r={r} fill="#FFFFFF" opacity={0.7} />)}
    {[112, 78, 50].map((r, index) => (
      <Circle key={r} cx={236} cy={126} r={r} fill={t.ring} opacity={t.rings[index]} />
    ))}
    <Circle cx={236} cy={126} r={29} fill={t.orb} />
    <Path d="M0 176C60 150 118 150 178 168S300 196 390 158V250H0Z" fill={t.hills[0]} />
    <Path d="M0 206C70 176 150 176 220 190S340 208 390 190V250H0Z" fill={t.hills[1]} />
  </G>
)

/**
 * Coordinates are relative to the group at 176, 196, so the house moves as a whole; its walls end
 * at y 4, which is 200 in the picture. The chimney comes first, so the roof covers its foot.
 */
const House = ({ t }: { t: Tones }) => (
  <G x={176} y={196}>
    <Rect x={78} y={-78} width={9} height={20} fill={t.edge} />
    <Path d="M0 4V-36L27-62L54-36V4Z" fill={t.wall} />
    <Path d="M54 4V-36H118V4Z" fill={t.side} />
    <Path d="M27-66H93L124-34H58Z" fill={t.roof} />
    <Path
      d="M-5-33L27-65L59-33"
      fill="none"
      stroke={t.edge}
      strokeWidth={5}
      strokeLinejoin="round"
      strokeLinecap="round"
    />
    <Circle cx={27} cy={-41} r={5} fill={lamp} />
    <Rect x={17} y={-26} width={20} height={30} rx={2} fill={lamp} />
    <Path d="M27-26V4" stroke={t.wall} strokeWidth={1.6} />
    {[65, 83, 101].map((x) => (
      <Rect key={x} x={x} y={-25} width={11} height={15} rx={1.5} fill={lamp} />
    ))}
  </G>
)

/**
 * A tree's last number picks its tone, and its sizes follow from the radius. For the one at y 206
 * with radius 11, the trunk rises to 206 - 22 = 184, and the crown is centred at 176.3 and reaches
 * down to 193.9, hiding the trunk's upper end.
 */
const Garden = ({ t, id }: { t: Tones; id: string }) => (
  <G>
    <Path d="M0 222C60 198 130 196 200 200S330 214 390 202V250H0Z" fill={t.hills[2]} />
    {trees.map(([x, y, r, tone]) => (
      <G key={x}>
        <Path d={`M${x} ${y}V${y - 2 * r}`} stroke={t.trunk} strokeWidth={2.2} />
        <Ellipse cx={x} cy={y - 2.7 * r} rx={r} ry={1.6 * r} fill={t.trees[tone]} />
      </G>
    ))}
    <Path
      d="M194 200C198 214 214 222 196 236S150 246 150 250H214C214 246 232 240 232 230S214 210 212 200Z"
      fill={`url(#path${id})`}
    />
  </G>
)

/** The picture across the top of the first screens. Its lowest hill is the page itself. */
export function HomePicture({ height: shown }: { height: number }) {
  const scheme = useQXColorScheme()
  const t = tones[scheme]
  const id = useId() // pictures of screens below share the page
  // Used for the lowest hill and for the end of the path's gradient, so both blend into the screen
  // below the picture.
  const page = getThemeColor(scheme).appBackgroundColor
  // "slice" fills the whole area and crops what is left over, and "xMidYMax" holds the lower edge
  // in place. At 390 by 200 the scale is 1, so the upper 90 units go and y 50 to 250 remains. At
  // 390 by 400 the scale is about 1.38, and the sides are cropped equally.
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
      <Sky t={t} id={id} night={scheme === 'dark'} />
      <House t={t} />
      <Garden t={t} id={id} />
      <Path d="M0 236C80 218 150 226 215 234S330 240 390 226V250H0Z" fill={page} />
    </Svg>
  )
}
