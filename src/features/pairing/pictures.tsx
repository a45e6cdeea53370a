/*
 * Draws the vignettes of the pairing guides as SVG from the shared scenery and the three small
 * parts Waves, Phone and Lamp. Both exported pictures take their colours from useTones and hand
 * Landscape two layers: scenery behind, and the subject in front. StepPicture looks its subject up
 * in fronts by the name of the step, while WifiPicture has a fixed one. Each part draws around its
 * own origin, so a picture only chooses where that origin goes.
 */
import { Circle, G, Path, Rect } from 'react-native-svg'
import { House, Orb, Tree } from '../../ui/drawings/parts'
import { type Tones, useTones } from '../../ui/drawings/tones'
import { Land, Landscape, Meadow } from '../../ui/drawings/Vignette'

/** Where a part of the picture stands, and its colours. */
interface Part {
  t: Tones
  x: number
  /**
   * For a Lamp this is near the foot, as its base reaches from y - 12 to y + 2; for a Phone it is
   * the middle, and for Waves the dot from which they start.
   */
  y: number
}
/**
 * Without fill 'none' the open arcs would be filled as shapes. The const assertion keeps 'round' a
 * literal type, which the props of Path ask for.
 */
const line = { fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const

/** Radio waves that go upwards from a point. */
const Waves = ({ t, x, y, angle = 0 }: Part & { angle?: number }) => (
  <G x={x} y={y} rotation={angle}>
    {[12, 22, 32].map((r, index) => (
      <Path
        key={r}
        d={`M${-r * 0.7} ${-r * 0.7}A${r} ${r} 0 0 1 ${r * 0.7} ${-r * 0.7}`}
        {...line}
        stroke={t.tool}
        strokeWidth={5}
        opacity={1 - index * 0.22}
      />
    ))}
    <Circle r={4} fill={t.tool} />
  </G>
)
/**
 * The screen runs from -31 to 27, so its middle is -2, where the circle sits; this leaves a wider
 * edge below (9) than above (5).
 */
const Phone = ({ t, x, y }: Part) => (
  <G x={x} y={y}>
    <Rect x={-19} y={-36} width={38} height={72} rx={8} fill={t.tool} />
    <Rect x={-15} y={-31} width={30} height={58} rx={4} fill={t.wall} />
    <Circle cy={-2} r={8} fill={t.lamp} />
  </G>
)
/** A new device: a lamp that glows. */
const Lamp = ({ t, x, y }: Part) => (
  <G x={x} y={y}>
    <Circle cy={-26} r={34} fill={t.lamp} opacity={0.25} />
    <Circle cy={-26} r={17} fill={t.lamp} />
    <Rect x={-9} y={-12} width={18} height={14} rx={3} fill={t.tool} />
  </G>
)

/** The home and its Wi-Fi. */
export function WifiPicture({ size }: { size: number }) {
  const { t } = useTones()
  // SVG paints in order, so the meadow comes last and covers the feet of the house and the trees.
  const behind = (
    <>
      <Orb t={t} x={148} y={60} r={13} rings={[2, 1.5]} />
      <Land t={t} />
      <Tree t={t} x={42} y={150} r={9} isFar />
      <House t={t} x={56} y={152} scale={0.72} />
      <Tree t={t} x={162} y={152} r={10} />
      <Meadow t={t} />
    </>
  )
  return <Landscape size={size} behind={behind} front={<Waves t={t} x={100} y={90} />} />
}

export type StepPictureName = 'power' | 'near' | 'wifi' | 'phone'
/**
 * The Record type makes a new step name without a picture a type error. In 'near', the angle of 90
 * turns the waves clockwise to the right: they start at x 98, beside the phone's edge at 85, and
 * the widest ends at 130, just before the bulb at 135.
 */
const fronts: Record<StepPictureName, (t: Tones) => React.ReactNode> = {
  power: (t) => <Lamp t={t} x={100} y={150} />,
  near: (t) => (
    <>
      <Phone t={t} x={66} y={122} />
      <Waves t={t} x={98} y={120} angle={90} />
      <Lamp t={t} x={152} y={150} />
    </>
  ),
  // The shift is applied after the scaling, so the phone's middle lands at 1.5 * 100 - 50 = 100
  // across and 1.5 * 108 - 62 = 100 down. A change of the scale needs a new shift.
  phone: (t) => (
    <G scale={1.5} x={-50} y={-62}>
      <Phone t={t} x={100} y={108} />
    </G>
  ),
  wifi: (t) => (
    <>
      <House t={t} x={58} y={156} scale={0.72} />
      <Waves t={t} x={102} y={92} />
    </>
  ),
}
/** The picture for one step of a guide. */
export function StepPicture({ name, size }: { name: StepPictureName; size: number }) {
  const { t } = useTones()
  const behind = (
    <>
      <Land t={t} />
      <Meadow t={t} />
    </>
  )
  // The entry is called as a function, not rendered as a component, so a hook inside it would
  // count as one of StepPicture's own and could change with the name.
  return <Landscape size={size} behind={behind} front={fronts[name](t)} />
}
