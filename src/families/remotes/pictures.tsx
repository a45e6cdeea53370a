import { Circle, Ellipse, Path, Rect } from 'react-native-svg'
import { line, paint } from '../../things/templates/pictures/paint'

/** An infrared blaster: a small dome that sends in all directions. */
export const BlasterPicture = paint((t, on) => (
  <>
    <Path d="M13 12 a15 15 0 0 1 22 0 M18.5 17.4 a7.8 7.8 0 0 1 11 0" {...line(t.ink, 3)} />
    <Path d="M6 36 a18 14 0 0 1 36 0 Z" fill={t.body} />
    <Ellipse cx={24} cy={37.5} rx={19} ry={5} fill={t.shade} />
    <Circle cx={24} cy={29.5} r={2.8} fill={on ? t.glow : t.ink} />
  </>
))
/** A bridge that receives and repeats the signals of radio remotes. */
export const BridgePicture = paint((t, on) => (
  <>
    <Path d="M24 22 V6 M17 9.5 a10 10 0 0 0 0 10 M31 9.5 a10 10 0 0 1 0 10" {...line(t.ink, 2.8)} />
    <Rect x={7} y={21} width={34} height={22} rx={9} fill={t.body} />
    <Circle cx={17} cy={32} r={3} fill={on ? t.glow : t.ink} />
    <Path d="M25 32 h8" {...line(t.trace, 3.4)} />
  </>
))
