/*
 * Draws the appliances' pictures as SVG shapes, each from a function handed to `paint`. The robot,
 * the washer and the bed turn one small circle from `t.ink` to `t.glow` when `on` is set; the
 * keypad ignores that flag. Later shapes cover earlier ones, so their order matters.
 */
import { Circle, Path, Rect } from 'react-native-svg'
import { line, paint } from '../../things/templates/pictures/paint'

export const RobotPicture = paint((t, on) => (
  <>
    <Circle cx={24} cy={24} r={20} fill={t.body} />
    <Path d="M8.5 18 a16.5 16.5 0 0 1 31 0" {...line(t.trace, 3.4)} />
    <Circle cx={24} cy={25} r={7} fill={t.shade} />
    <Circle cx={24} cy={25} r={2.6} fill={on ? t.glow : t.ink} />
    <Path d="M36 37.5 l4.5 4.5 M38.6 35 l5 2.4" {...line(t.ink, 2.2)} />
  </>
))
/**
 * The circle in the body colour lies over the shaded one and leaves a ring 4.1 wide (11.5 − 7.4).
 */
export const WasherPicture = paint((t, on) => (
  <>
    <Rect x={7} y={3.5} width={34} height={41} rx={7} fill={t.body} />
    <Path d="M13 11 h9" {...line(t.trace, 3)} />
    <Circle cx={34} cy={11} r={2.4} fill={on ? t.glow : t.ink} />
    <Circle cx={24} cy={28.5} r={11.5} fill={t.shade} />
    <Circle cx={24} cy={28.5} r={7.4} fill={t.body} />
    <Path d="M17.4 29.5 q3.3 -3.2 6.6 0 t6.6 0" {...line(t.ink, 2.4)} />
  </>
))
export const BedPicture = paint((t, on) => (
  <>
    <Path d="M6 8 v34 M42 30 v12" {...line(t.ink, 3.4)} />
    <Path d="M8 36 h34 v-6 h-17 L12 16.5 l-4 4 Z" fill={t.body} />
    <Path d="M14.6 14.6 l6.4 6.4" {...line(t.trace, 5.6)} />
    <Circle cx={36} cy={33} r={1.8} fill={on ? t.glow : t.ink} />
  </>
))
/**
 * Three rows of three make nine dots in one flat array, so each key needs both x and y to be
 * unique.
 */
export const KeypadPicture = paint((t) => (
  <>
    <Rect x={9} y={3.5} width={30} height={41} rx={7} fill={t.body} />
    <Rect x={14} y={8.5} width={20} height={7} rx={2.5} fill={t.shade} />
    {[22, 29.5, 37].flatMap((y) =>
      [16.5, 24, 31.5].map((x) => <Circle key={`${x} ${y}`} cx={x} cy={y} r={2.3} fill={t.ink} />),
    )}
  </>
))
