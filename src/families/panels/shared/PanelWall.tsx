/*
 * Draws the backdrop of the panel pages as vector graphics, so it scales to the width and height
 * of its container. A scheme selects one set of colours from walls, and the same set supplies
 * wallColors for the area around the picture. Shapes are painted in order: wall, glow, case, then
 * the screen with its sky, hills and tiles.
 */
import { useId } from 'react'
import { I18n } from '../../../core/texts/I18n'
import Svg, { Circle, Defs, G, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg'

/** The wall's colours: in the light scheme, and in the dark one. */
const walls = {
  light: { wall: ['#1F4A40', '#12302A'], shine: 0.5, sky: ['#F4B266', '#F7D9A8'], hill: '#3E7F6C', land: '#245A4C' },
  dark: { wall: ['#12221E', '#0C1513'], shine: 0.28, sky: ['#14403A', '#2B7364'], hill: '#174A40', land: '#0E312A' },
} as const

/** The colour of the wall at the top of the picture, by scheme. */
export const wallColors = { light: walls.light.wall[0], dark: walls.dark.wall[0] }

/** A picture of a lit panel on a dark wall. Texts fit beside it; they are white in both schemes. */
export function PanelWall({ scheme }: { scheme: keyof typeof walls }) {
  // Each pair of colours runs from top to bottom. The lower sky colour also tints the glow, whose
  // strength is shine.
  const { wall, shine, sky, hill, land } = walls[scheme]
  // The gradients are found by id, so each picture needs ids of its own. Otherwise two pictures on
  // one page could take each other's colours.
  const id = useId()
  const fill = (name: string) => `url(#${id}${name})`
  // The picture covers its container and is anchored at the bottom right, so any cropping takes
  // from the left or the top. The panel, from x 490 to 706 of 750, stays in view while the left
  // side is free for texts. In languages read from the right, the whole drawing is mirrored, as
  // the texts then stand on the other side.
  return (
    <Svg
      width="100%"
      height="100%"
      viewBox="0 0 750 344"
      preserveAspectRatio="xMaxYMax slice"
      style={{ transform: [{ scaleX: I18n.isRTL() ? -1 : 1 }] }}
    >
      <Defs>
        <LinearGradient id={`${id}wall`} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={wall[0]} />
          <Stop offset="1" stopColor={wall[1]} />
        </LinearGradient>
        <LinearGradient id={`${id}sky`} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={sky[0]} />
          <Stop offset="1" stopColor={sky[1]} />
        </LinearGradient>
        <RadialGradient id={`${id}shine`} cx="0.5" cy="0.5" r="0.5">
          <Stop offset="0" stopColor={sky[1]} stopOpacity={shine} />
          <Stop offset="1" stopColor={sky[1]} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Rect width={750} height={344} fill={fill('wall')} />
      <Circle cx={598} cy={222} r={190} fill={fill('shine')} />
      <Rect x={490} y={146} width={216} height={150} rx={18} fill="#0B100F" />
      <G>
        <Rect x={500} y={156} width={196} height={130} rx={10} fill={fill('sky')} />
        <Circle cx={666} cy={226} r={11} fill="#FFFDF4" fillOpacity={0.9} />
        <Path
          d="M500 246C540 220 590 226 626 238S676 244 696 232V276A10 10 0 0 1 686 286H510A10 10 0 0 1 500 276Z"
          fill={hill}
        />
        <Path d="M500 262C560 246 620 258 696 250V276A10 10 0 0 1 686 286H510A10 10 0 0 1 500 276Z" fill={land} />
        {[516, 560, 604].map((x) => (
          <Rect key={x} x={x} y={172} width={34} height={34} rx={8} fill="#FFFFFF" fillOpacity={0.82} />
        ))}
      </G>
    </Svg>
  )
}
