/*
 * Draws climate devices, curtains and valves as SVG shapes in a field of 48 by 48. The drawings
 * take their colours from the tones that paint hands them, so one set of shapes serves the light
 * and dark schemes and all states. Later shapes cover earlier ones, so their order matters.
 */
import { Circle, Path, Rect } from 'react-native-svg'
import { line, paint } from './paint'

/**
 * The second arc starts where the first does and covers part of it. Its end is fixed and shows no
 * real temperature; while off, both have the same colour and look like one ring.
 */
export const ThermostatPicture = paint((t, on) => (
  <>
    <Circle cx={24} cy={24} r={20} fill={t.body} />
    <Path d="M14.1 33.9 a14 14 0 1 1 19.8 0" {...line(t.trace, 4)} />
    <Path d="M14.1 33.9 a14 14 0 0 1 4.9 -23" {...line(on ? t.glow : t.trace, 4)} />
    <Circle cx={24} cy={24} r={5} fill={t.ink} />
  </>
))
export const AirConditionerPicture = paint((t, on) => (
  <>
    <Rect x={3} y={8} width={42} height={20} rx={7} fill={t.body} />
    <Rect x={9} y={21} width={30} height={3.4} rx={1.7} fill={t.shade} />
    <Circle cx={37.5} cy={14.5} r={2} fill={on ? t.glow : t.ink} />
    <Path d="M13 32.5 q-3.5 4.5 0 9 M24 32.5 q-3.5 4.5 0 9 M35 32.5 q-3.5 4.5 0 9" {...line(t.ink, 2.8)} />
  </>
))
export const HumidifierPicture = paint((t) => (
  <>
    <Path d="M18 15.5 q-3 -4.5 0.5 -10 M29 15.5 q-3 -4.5 0.5 -10" {...line(t.ink, 2.8)} />
    <Path
      d="M14.5 20 h19 a3 3 0 0 1 3 2.6 l2.4 16 a5.5 5.5 0 0 1 -5.4 6.4 h-19 a5.5 5.5 0 0 1 -5.4 -6.4 l2.4 -16 a3 3 0 0 1 3 -2.6 Z"
      fill={t.body}
    />
    <Path d="M24 25 c3.6 4.4 5.6 6.6 5.6 9.4 a5.6 5.6 0 0 1 -11.2 0 c0 -2.8 2 -5 5.6 -9.4 Z" fill={t.shade} />
  </>
))
/**
 * The feet come first, so that the body hides their upper ends.
 */
export const HeaterPicture = paint((t) => (
  <>
    <Path d="M12 36 v6 M36 36 v6" {...line(t.trace, 4.5)} />
    <Rect x={4} y={8} width={40} height={29} rx={7} fill={t.body} />
    {[11.5, 18.5, 25.5, 32.5].map((x) => (
      <Rect key={x} x={x} y={14} width={4} height={17} rx={2} fill={t.glow} />
    ))}
  </>
))
/**
 * The halves mirror each other about x = 24, so 7 becomes 41. A change to one needs the opposite x
 * steps and arc direction in the other.
 */
export const CurtainPicture = paint((t) => (
  <>
    <Path d="M7 11 h15 c0 11 -3 17.5 -9.5 21 c2.8 3 4 6.6 4 12 H9 a2 2 0 0 1 -2 -2 Z" fill={t.shade} />
    <Path d="M41 11 h-15 c0 11 3 17.5 9.5 21 c-2.8 3 -4 6.6 -4 12 H39 a2 2 0 0 0 2 -2 Z" fill={t.shade} />
    <Path d="M13 15 v9 M35 15 v9" {...line(t.body, 2.6)} />
    <Path d="M6 8.5 h36" {...line(t.ink, 4.5)} />
  </>
))
export const ValvePicture = paint((t, on) => (
  <>
    <Rect x={7} y={25} width={34} height={13} fill={t.body} />
    <Rect x={3.5} y={21.5} width={7} height={20} rx={3} fill={t.shade} />
    <Rect x={37.5} y={21.5} width={7} height={20} rx={3} fill={t.shade} />
    <Path d="M24 11 v13" {...line(t.trace, 6)} />
    <Path d="M14 9.5 h20" {...line(t.ink, 6)} />
    <Circle cx={24} cy={31.5} r={3} fill={on ? t.glow : t.ink} />
  </>
))
