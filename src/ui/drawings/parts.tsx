import { Circle, Ellipse, G, Path, Rect } from 'react-native-svg'
import type { Tones } from './tones'

interface Part {
  /** The colours of the drawing. */
  t: Tones
  /** Place of the part: the middle of an orb or a cloud, the foot of a tree, the left foot of a house. */
  x?: number
  y?: number
  scale?: number
}

/** Sun or moon in its rings. */
export const Orb = ({
  t,
  x = 0,
  y = 0,
  r = 29,
  rings = [3.86, 2.69, 1.72],
}: Part & { r?: number; rings?: number[] }) => (
  <G x={x} y={y}>
    {rings.map((part, index) => (
      <Circle key={part} r={r * part} fill={t.ring} opacity={t.rings[index + 3 - rings.length]} />
    ))}
    <Circle r={r} fill={t.orb} />
  </G>
)

export const Stars = ({ places }: { places: readonly (readonly [x: number, y: number, r: number])[] }) => (
  <G>
    {places.map(([x, y, r]) => (
      <Circle key={`${x} ${y}`} cx={x} cy={y} r={r} fill="#FFFFFF" opacity={0.7} />
    ))}
  </G>
)

/** A house, 130 wide and 70 high. */
export const House = ({ t, x = 0, y = 0, scale = 1, isLit = true }: Part & { isLit?: boolean }) => {
  const light = isLit ? t.lamp : t.unlit
  return (
    <G x={x} y={y} scale={scale}>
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
      <Circle cx={27} cy={-41} r={5} fill={light} />
      <Rect x={17} y={-26} width={20} height={30} rx={2} fill={light} />
      <Path d="M27-26V4" stroke={t.wall} strokeWidth={1.6} />
      {[65, 83, 101].map((left) => (
        <Rect key={left} x={left} y={-25} width={11} height={15} rx={1.5} fill={light} />
      ))}
    </G>
  )
}

/** A tree. With `isFar` it is lighter. */
export const Tree = ({ t, x = 0, y = 0, r = 10, isFar = false }: Part & { r?: number; isFar?: boolean }) => (
  <G x={x} y={y}>
    <Path d={`M0 0V${-2 * r}`} stroke={t.trunk} strokeWidth={r / 5} />
    <Ellipse cy={-2.7 * r} rx={r} ry={1.6 * r} fill={t.trees[isFar ? 1 : 0]} />
  </G>
)

/** A cloud, 68 wide and 36 high. */
export const Cloud = ({ t, x = 0, y = 0, scale = 1, isDark = false }: Part & { isDark?: boolean }) => (
  <G x={x} y={y} scale={scale}>
    <Path d="M-20 18A14 14 0 0 1-22-10A20 20 0 0 1 15-13A16 16 0 0 1 20 18Z" fill={isDark ? t.cloudShade : t.cloud} />
  </G>
)
