/*
 * Draws lamps, light strips and fans from the tones that paint supplies. Parts that give light use
 * glow, and some add shine for reflections or rays. When paint knows a lamp's real light, it
 * replaces these two and adds a rim, so the drawings need no state of their own.
 */
import { Circle, Ellipse, G, Path, Rect } from 'react-native-svg'
import { line, paint } from './paint'

export const BulbPicture = paint((t) => (
  <>
    <Path
      d="M24 4 a14.5 14.5 0 0 1 8.4 26.3 c-1.7 1.3 -2.4 2.7 -2.4 4.7 h-12 c0 -2 -0.7 -3.4 -2.4 -4.7 A14.5 14.5 0 0 1 24 4 Z"
      fill={t.glow}
      stroke={t.rim}
    />
    <Path d="M15.5 18.5 a8.5 8.5 0 0 1 6.5 -8.2" {...line(t.shine, 3)} />
    <Rect x={18} y={36.5} width={12} height={3.4} rx={1.7} fill={t.ink} />
    <Rect x={20} y={41.3} width={8} height={3.2} rx={1.6} fill={t.shade} />
  </>
))
/**
 * The band and its lights share this path, so that the lights stay centred. Dashes of 0.1 with
 * round ends look like dots, one every 8.75 units; over a length of about 87 that makes ten.
 * Another shape needs another spacing to end well.
 */
const ribbon = 'M41 36.5 H22.5 A14.5 14.5 0 1 1 37 22'
/** An LED strip. */
export const StripPicture = paint((t) => (
  <>
    <Path d={ribbon} {...line(t.trace, 10)} />
    <Path d={ribbon} {...line(t.glow, 4.6)} strokeDasharray="0.1 8.65" />
  </>
))
export const CeilingLightPicture = paint((t) => (
  <>
    <Path d="M24 4 v9" {...line(t.ink, 3.4)} />
    <Path d="M5 30 a19 18.5 0 0 1 38 0 Z" fill={t.shade} />
    <Ellipse cx={24} cy={30.5} rx={19} ry={5.5} fill={t.glow} stroke={t.rim} />
    <Path d="M14 40.5 l-1.5 3 M24 41.5 v3 M34 40.5 l1.5 3" {...line(t.shine, 2.8)} />
  </>
))
/**
 * The hub is drawn last, as it covers the point where the turned blades meet.
 */
export const FanPicture = paint((t) => (
  <>
    <Circle cx={24} cy={24} r={20} fill={t.body} />
    <G>
      {[0, 120, 240].map((turn) => (
        <Path
          key={turn}
          d="M24 24 c-7.5 -3 -8.5 -13 -2 -18 c7.5 1 10 10 2 18 Z"
          fill={t.shade}
          transform={`rotate(${turn} 24 24)`}
        />
      ))}
    </G>
    <Circle cx={24} cy={24} r={4} fill={t.ink} />
  </>
))
export const FanLightPicture = paint((t) => (
  <>
    <Path d="M24 3.5 v9" {...line(t.ink, 3.4)} />
    <Path d="M21 20 L6 16.5 M27 20 L42 16.5" {...line(t.trace, 6.5)} />
    <Rect x={16.5} y={12.5} width={15} height={12} rx={5} fill={t.ink} />
    <Path d="M11.5 26.5 h25 a12.5 13 0 0 1 -25 0 Z" fill={t.glow} />
    <Path d="M17 30.5 a7.5 7 0 0 0 4 4.6" {...line(t.shine, 2.6)} />
  </>
))
