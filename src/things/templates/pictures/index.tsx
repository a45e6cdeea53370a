/*
 * Draws device pictures in a field of 48 by 48, from wall switches to sensors, and finds one by
 * its icon name. Each drawing receives tones and a state from paint, which makes a component of
 * it. For a device that is off or out of reach, paint runs the same drawing with the pale tones
 * inside a group that has an outline, so shapes with only a fill stay visible. Shapes are painted
 * in the order written, and several drawings use that to hide ends and joints.
 */
import { Circle, Ellipse, G, Path, Rect } from 'react-native-svg'
import type { Picture } from '../template'
import { paint, type Tones } from './paint'

/**
 * The fill has to be none, as SVG would otherwise fill the area that an open path spans. The
 * stroke set here also wins over the outline of the group around a device that is off. Without "as
 * const" the word round would widen to string, which the shape props don't accept.
 */
const stroke = (tone: string, width = 2.5) =>
  ({ stroke: tone, strokeWidth: width, strokeLinecap: 'round', strokeLinejoin: 'round', fill: 'none' }) as const

/** A wall plate, on which many devices sit. */
const Plate = ({ t, round = 9 }: { t: Tones; round?: number }) => (
  <Rect x={5} y={5} width={38} height={38} rx={round} fill={t.body} />
)

/** Wall switches with as many keys as channels. */
const keys = (count: 1 | 2 | 3 | 4): Picture =>
  paint((t, on) => {
    // Four keys form two rows of two; fewer stand side by side in one row.
    const columns = count === 4 ? 2 : count
    // The keys share 30 units, with gaps of 2 between columns. One key is 30 wide, two are 14
    // each, three about 8.7 each, and four again 14 because they have two columns.
    const width = (30 - (columns - 1) * 2) / columns
    // Two rows of 14 and a gap of 2 fill the same 30 units.
    const height = count === 4 ? 14 : 30
    return (
      <>
        <Plate t={t} />
        {Array.from({ length: count }, (_, i) => {
          // The plate begins at 5, so 9 leaves a margin of 4 on each side.
          const x = 9 + (i % columns) * (width + 2)
          // A row step is the 14 of a key plus the gap of 2. With four keys, the last one (i = 3)
          // lands at x = 25, y = 25; with fewer, the row is always 0.
          const y = 9 + Math.floor(i / columns) * 16
          // The mark on each key is centred near its lower edge: on the first of two keys it
          // starts at 9 + 7 - 2.5 = 13.5. The state is one value for the whole device, so all
          // marks light up together, whichever channel is on.
          return (
            <G key={i}>
              <Rect x={x} y={y} width={width} height={height} rx={4} fill={t.shade} />
              <Rect x={x + width / 2 - 2.5} y={y + height - 5} width={5} height={2} rx={1} fill={on ? t.glow : t.ink} />
            </G>
          )
        })}
      </>
    )
  })
/**
 * These components are made once, when the module loads. Calling keys during a render would give
 * React a new component type each time and mount the picture anew.
 */
export const SwitchPicture = keys(1)
export const SwitchPicture2 = keys(2)
export const SwitchPicture3 = keys(3)
export const SwitchPicture4 = keys(4)

/**
 * The pins reach down to y = 16 and the body starts at 14, so the body must follow them to hide
 * their ends.
 */
export const PlugPicture = paint((t, on) => (
  <>
    <Rect x={15} y={4} width={4} height={12} rx={2} fill={t.ink} />
    <Rect x={29} y={4} width={4} height={12} rx={2} fill={t.ink} />
    <Path d="M10 14 h28 v8 a14 14 0 0 1 -28 0 Z" fill={t.body} />
    <Path d="M24 36 v8" {...stroke(t.shade, 4)} />
    <Circle cx={24} cy={23} r={4} fill={on ? t.glow : t.shade} />
  </>
))
/**
 * The lamp just fits into the rounded corner: it ends about 11.9 from the corner's centre at 31,
 * 17, and the radius is 12. A rounder plate would let it stick out.
 */
export const SocketPicture = paint((t, on) => (
  <>
    <Plate t={t} round={12} />
    <Circle cx={24} cy={24} r={13} fill={t.shade} />
    <Circle cx={19} cy={24} r={2.4} fill={t.ink} />
    <Circle cx={29} cy={24} r={2.4} fill={t.ink} />
    <Circle cx={38} cy={10} r={2} fill={on ? t.glow : t.ink} />
  </>
))
export const RelayPicture = paint((t, on) => (
  <>
    <Rect x={6} y={13} width={36} height={22} rx={6} fill={t.body} />
    <Rect x={6} y={13} width={8} height={22} rx={4} fill={t.shade} />
    <Rect x={34} y={13} width={8} height={22} rx={4} fill={t.shade} />
    <Circle cx={24} cy={24} r={4} fill={on ? t.glow : t.ink} />
  </>
))
/**
 * The needle is a fixed sign and shows no measured value; only the bar below it follows the state.
 */
export const MeterPicture = paint((t, on) => (
  <>
    <Plate t={t} />
    <Path d="M13 28 a11 11 0 0 1 22 0" {...stroke(t.shade, 4)} />
    <Path d="M24 28 L30 19" {...stroke(t.ink, 3)} />
    <Rect x={15} y={33} width={18} height={4} rx={2} fill={on ? t.glow : t.shade} />
  </>
))

/**
 * No state is needed, since the glow tone itself changes: it is pale while off, and takes the
 * lamp's real colour when paint is given a light.
 */
export const BulbPicture = paint((t) => (
  <>
    <Path
      d="M24 5 a14 14 0 0 1 8 25.5 c-1.6 1.2 -2 2.6 -2 4.5 h-12 c0 -1.9 -0.4 -3.3 -2 -4.5 A14 14 0 0 1 24 5 Z"
      fill={t.glow}
    />
    <Rect x={18} y={36} width={12} height={3} rx={1.5} fill={t.ink} />
    <Rect x={20} y={41} width={8} height={3} rx={1.5} fill={t.shade} />
  </>
))
/**
 * Both lines must use the same path, or the lights leave the band. Round ends add 2 on each side
 * of a dash, so the pattern 1 and 7 appears as spots 5 long with gaps of 3.
 */
export const StripPicture = paint((t) => (
  <>
    <Path d="M7 33 C7 18 20 34 24 24 S41 16 41 15" {...stroke(t.shade, 9)} />
    <Path d="M7 33 C7 18 20 34 24 24 S41 16 41 15" {...stroke(t.glow, 4)} strokeDasharray="1 7" />
  </>
))
export const CeilingLightPicture = paint((t) => (
  <>
    <Rect x={22} y={4} width={4} height={9} rx={2} fill={t.ink} />
    <Path d="M6 29 a18 17 0 0 1 36 0 Z" fill={t.shade} />
    <Ellipse cx={24} cy={30} rx={18} ry={5} fill={t.glow} />
  </>
))
/**
 * One blade is drawn upright and turned about 24, y. The path, the rotation and the hub all use
 * that point, so y moves the whole rotor; the hub comes last to cover the roots of the blades.
 */
const Blades = ({ t, y = 24 }: { t: Tones; y?: number }) => (
  <G>
    {[0, 120, 240].map((turn) => (
      <Path
        key={turn}
        d={`M24 ${y} c-7 -3 -8 -12 -2 -17 c7 1 9 9 2 17 Z`}
        fill={t.shade}
        transform={`rotate(${turn} 24 ${y})`}
      />
    ))}
    <Circle cx={24} cy={y} r={4} fill={t.ink} />
  </G>
)
export const FanPicture = paint((t) => (
  <>
    <Circle cx={24} cy={24} r={20} fill={t.body} />
    <Blades t={t} />
  </>
))
export const FanLightPicture = paint((t) => (
  <>
    <Rect x={22} y={3} width={4} height={12} rx={2} fill={t.ink} />
    <Path d="M4 19 q20 -8 40 0 q-20 6 -40 0 Z" fill={t.shade} />
    <Path d="M13 24 h22 a11 11 0 0 1 -22 0 Z" fill={t.glow} />
  </>
))

/**
 * The cloth is always drawn half open. paint also passes how far a curtain is closed, but this
 * drawing doesn't take it.
 */
export const CurtainPicture = paint((t) => (
  <>
    <Rect x={5} y={6} width={38} height={4} rx={2} fill={t.ink} />
    <Path d="M8 11 h13 c0 13 -4 22 -13 30 Z" fill={t.shade} />
    <Path d="M40 11 h-13 c0 13 4 22 13 30 Z" fill={t.body} />
  </>
))
/**
 * The arrow always points up; its colour tells the state, not the direction of travel.
 */
export const MotorPicture = paint((t, on) => (
  <>
    <Rect x={6} y={8} width={36} height={32} rx={5} fill={t.body} />
    {[14, 20, 26].map((y) => (
      <Rect key={y} x={10} y={y} width={28} height={3} rx={1.5} fill={t.shade} />
    ))}
    <Path d="M20 35 l4 -3.5 l4 3.5" {...stroke(on ? t.ink : t.shade, 2.5)} />
  </>
))
export const ValvePicture = paint((t, on) => (
  <>
    <Rect x={5} y={26} width={38} height={10} rx={4} fill={t.shade} />
    <Rect x={20} y={14} width={8} height={16} rx={3} fill={t.body} />
    <Rect x={12} y={9} width={24} height={6} rx={3} fill={on ? t.ink : t.shade} />
  </>
))

/**
 * The coloured arc lies on nearly the same circle as the long one and must come after it. Its
 * length is fixed and isn't the set temperature.
 */
export const ThermostatPicture = paint((t, on) => (
  <>
    <Circle cx={24} cy={24} r={20} fill={t.body} />
    <Path d="M13 32 a14 14 0 1 1 22 0" {...stroke(t.shade, 3.5)} />
    <Path d="M13 32 a14 14 0 0 1 5 -21" {...stroke(on ? t.glow : t.ink, 3.5)} />
    <Circle cx={24} cy={25} r={4} fill={t.ink} />
  </>
))
export const AirConditionerPicture = paint((t) => (
  <>
    <Rect x={4} y={10} width={40} height={17} rx={6} fill={t.body} />
    <Rect x={9} y={21} width={30} height={3} rx={1.5} fill={t.shade} />
    {[14, 24, 34].map((x) => (
      <Path key={x} d={`M${x} 31 q-3 4 0 8`} {...stroke(t.ink)} />
    ))}
  </>
))
export const HumidifierPicture = paint((t) => (
  <>
    <Path d="M13 22 h22 l3 16 a5 5 0 0 1 -5 5 h-18 a5 5 0 0 1 -5 -5 Z" fill={t.body} />
    <Rect x={18} y={32} width={12} height={4} rx={2} fill={t.shade} />
    <Path d="M20 17 q-3 -5 1 -11 M28 17 q-3 -5 1 -11" {...stroke(t.ink)} />
  </>
))
export const HeaterPicture = paint((t) => (
  <>
    <Rect x={5} y={9} width={38} height={27} rx={6} fill={t.body} />
    {[12, 19, 26, 33].map((x) => (
      <Rect key={x} x={x} y={14} width={4} height={17} rx={2} fill={t.glow} />
    ))}
    <Path d="M12 37 v4 M36 37 v4" {...stroke(t.shade, 4)} />
  </>
))

/**
 * The narrow line over the wide one is the column in the tube. Its height is the same for every
 * reading.
 */
export const TemperaturePicture = paint((t) => (
  <>
    <Circle cx={24} cy={24} r={20} fill={t.body} />
    <Path d="M24 13 v14" {...stroke(t.shade, 7)} />
    <Circle cx={24} cy={31} r={6} fill={t.ink} />
    <Path d="M24 20 v10" {...stroke(t.ink, 3)} />
  </>
))
/**
 * The distance between the two parts never changes; only the lamp reflects the state.
 */
export const DoorSensorPicture = paint((t, on) => (
  <>
    <Rect x={8} y={6} width={17} height={36} rx={5} fill={t.body} />
    <Rect x={30} y={12} width={9} height={24} rx={4} fill={t.shade} />
    <Circle cx={16.5} cy={14} r={2.5} fill={on ? t.glow : t.ink} />
  </>
))
export const MotionPicture = paint((t) => (
  <>
    <Path d="M10 20 a14 14 0 0 1 28 0 v5 h-28 Z" fill={t.body} />
    <Ellipse cx={24} cy={25} rx={14} ry={6} fill={t.shade} />
    <Path d="M16 36 q8 6 16 0 M20 31.5 q4 2.5 8 0" {...stroke(t.ink)} />
  </>
))
/**
 * In each wave, the t step mirrors the control point of the q before it, so the curve rises and
 * then dips by the same amount.
 */
export const SmokePicture = paint((t, on) => (
  <>
    <Circle cx={24} cy={24} r={20} fill={t.body} />
    <Circle cx={24} cy={24} r={12} fill={t.shade} />
    <Path d="M19 26 q2.5 -4 5 0 t5 0 M19 21 q2.5 -4 5 0 t5 0" {...stroke(t.ink, 2.2)} />
    <Circle cx={37} cy={13} r={2.2} fill={on ? t.glow : t.ink} />
  </>
))
export const WaterPicture = paint((t) => (
  <>
    <Path d="M24 5 c8 10 14 16 14 24 a14 14 0 0 1 -28 0 c0 -8 6 -14 14 -24 Z" fill={t.body} />
    <Path d="M17 30 a7 7 0 0 0 7 7" {...stroke(t.ink, 3)} />
  </>
))
export const PresencePicture = paint((t) => (
  <>
    <Circle cx={24} cy={24} r={20} fill={t.body} />
    <Circle cx={24} cy={17} r={5} fill={t.ink} />
    <Path d="M14 35 a10 10 0 0 1 20 0 Z" fill={t.shade} />
  </>
))
export const ButtonPicture = paint((t) => (
  <>
    <Plate t={t} round={14} />
    <Circle cx={24} cy={24} r={11} fill={t.shade} />
    <Circle cx={24} cy={24} r={3} fill={t.ink} />
  </>
))

export const HubPicture = paint((t, on) => (
  <>
    <Path d="M14 14 a14 14 0 0 1 20 0 M18 18.5 a8 8 0 0 1 12 0" {...stroke(t.ink, 2.5)} />
    <Rect x={6} y={25} width={36} height={15} rx={7} fill={t.body} />
    <Circle cx={15} cy={32.5} r={2.5} fill={on ? t.glow : t.shade} />
    <Rect x={22} y={31} width={14} height={3} rx={1.5} fill={t.shade} />
  </>
))
export const PanelPicture = paint((t, on) => (
  <>
    <Rect x={4} y={9} width={40} height={30} rx={6} fill={t.ink} />
    <Rect x={8} y={13} width={15} height={10} rx={3} fill={on ? t.glow : t.shade} />
    <Rect x={25} y={13} width={15} height={10} rx={3} fill={t.body} />
    <Rect x={8} y={25} width={32} height={10} rx={3} fill={t.shade} />
  </>
))
/**
 * The stand comes before the head, which hides its upper end. The glint lies on the dark lens and
 * falls back to the body's colour, so it can be seen in both states.
 */
export const CameraPicture = paint((t, on) => (
  <>
    <Path d="M24 31 v6" {...stroke(t.shade, 5)} />
    <Ellipse cx={24} cy={40} rx={12} ry={4} fill={t.shade} />
    <Circle cx={24} cy={19} r={15} fill={t.body} />
    <Circle cx={24} cy={19} r={8} fill={t.ink} />
    <Circle cx={27} cy={16} r={2.2} fill={on ? t.glow : t.body} />
  </>
))
export const DoorbellPicture = paint((t, on) => (
  <>
    <Rect x={13} y={4} width={22} height={40} rx={10} fill={t.body} />
    <Circle cx={24} cy={14} r={5} fill={t.ink} />
    <Circle cx={24} cy={32} r={6} fill={t.shade} />
    <Circle cx={24} cy={32} r={2.5} fill={on ? t.glow : t.body} />
  </>
))
export const RemotePicture = paint((t) => (
  <>
    <Rect x={14} y={4} width={20} height={40} rx={8} fill={t.body} />
    <Circle cx={24} cy={14} r={5} fill={t.ink} />
    {[25, 32].map((y) => (
      <G key={y}>
        <Circle cx={20} cy={y} r={2.2} fill={t.shade} />
        <Circle cx={28} cy={y} r={2.2} fill={t.shade} />
      </G>
    ))}
  </>
))
export const SpeakerPicture = paint((t) => (
  <>
    <Rect x={11} y={4} width={26} height={40} rx={9} fill={t.body} />
    <Circle cx={24} cy={30} r={8} fill={t.shade} />
    <Circle cx={24} cy={14} r={4} fill={t.ink} />
  </>
))
/**
 * This is also the default of getDeviceIcon: a name that isn't in iconTypes ends here, unless the
 * caller gives a picture of its own.
 */
export const UnknownPicture = paint((t) => (
  <>
    <Plate t={t} />
    <Path d="M19 20 a5 5 0 1 1 7 4.6 c-1.6 0.8 -2 1.8 -2 3.4" {...stroke(t.ink, 3)} />
    <Circle cx={24} cy={34} r={1.9} fill={t.ink} />
  </>
))

/** Pictures that the user may choose for a device, by the name that the cloud keeps. */
export const iconTypes: Record<string, Picture> = {
  plug: PlugPicture,
  socket: SocketPicture,
  switch: SwitchPicture,
  bulb: BulbPicture,
  strip: StripPicture,
  ceilingLight: CeilingLightPicture,
  fan: FanPicture,
  fanLight: FanLightPicture,
  curtain: CurtainPicture,
  heater: HeaterPicture,
  humidifier: HumidifierPicture,
  speaker: SpeakerPicture,
  valve: ValvePicture,
}

/** The picture of that icon type; "default" is the type's own. */
export const getDeviceIcon = (iconType: string, own: Picture = UnknownPicture): Picture => iconTypes[iconType] ?? own
