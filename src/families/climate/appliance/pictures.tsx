/*
 * Draws four appliances as small pictures. `paint` hands each drawing its colours `t` and whether
 * the device is on. Later shapes cover earlier ones, so the order of the elements matters.
 */
import { Circle, Path, Rect } from 'react-native-svg'
import { line, paint } from '../../../things/templates/pictures/paint'

/**
 * Only the small inner circle changes when the device is on.
 */
export const AirCleanerPicture = paint((t, on) => (
  <>
    <Path d="M13 43.5 h22" {...line(t.trace, 4)} />
    <Rect x={10} y={4} width={28} height={38} rx={8} fill={t.body} />
    <Circle cx={24} cy={15} r={6.2} fill={t.shade} />
    <Circle cx={24} cy={15} r={2.2} fill={on ? t.glow : t.ink} />
    <Path d="M16.5 27 h15 M16.5 31.5 h15 M16.5 36 h15" {...line(t.trace, 2.2)} />
  </>
))
/**
 * The line across the body shows the state; the two wisps of vapour stay the same.
 */
export const DiffuserPicture = paint((t, on) => (
  <>
    <Path d="M20 14.5 q-3.4 -4.4 0 -9.5 M28 14.5 q-3.4 -4.4 0 -9.5" {...line(t.ink, 2.6)} />
    <Path
      d="M21 18.5 h6 c1.2 6.6 13 9 13 17.4 c0 4.6 -3.4 7.6 -8 7.6 h-16 c-4.6 0 -8 -3 -8 -7.6 c0 -8.4 11.8 -10.8 13 -17.4 Z"
      fill={t.body}
    />
    <Path d="M8.4 34.4 h31.2" {...line(on ? t.glow : t.trace, 3)} />
  </>
))
/**
 * The pipes start at 38, inside the body that ends at 39.5, so no gap shows between them.
 */
export const WaterHeaterPicture = paint((t, on) => (
  <>
    <Path d="M17 38 v7 M31 38 v7" {...line(t.trace, 4)} />
    <Rect x={9} y={3.5} width={30} height={36} rx={11} fill={t.body} />
    <Path d="M24 11 c3.9 4.8 6 7.1 6 10.1 a6 6 0 0 1 -12 0 c0 -3 2.1 -5.3 6 -10.1 Z" fill={on ? t.glow : t.shade} />
    <Path d="M19 33 h10" {...line(t.ink, 2.4)} />
  </>
))
/**
 * Ignores the on state: its four lamps always glow.
 */
export const BathHeaterPicture = paint((t) => (
  <>
    <Rect x={4} y={4} width={40} height={40} rx={9} fill={t.body} />
    {[14.5, 33.5].flatMap((x) =>
      [14.5, 33.5].map((y) => <Circle key={`${x} ${y}`} cx={x} cy={y} r={5.6} fill={t.glow} />),
    )}
    <Circle cx={24} cy={24} r={4} fill={t.shade} />
  </>
))
