/*
 * Draws sensors around the centre 24, with tones supplied by `paint`. The door, motion and smoke
 * pictures light a dot when on, while the temperature, water and presence ones take no on state
 * and so look the same either way.
 */
import { Circle, Path, Rect } from 'react-native-svg'
import { line, paint } from './paint'

export const TemperaturePicture = paint((t) => (
  <>
    <Circle cx={24} cy={24} r={20} fill={t.body} />
    <Path d="M24 14 v14" {...line(t.trace, 8)} />
    <Circle cx={24} cy={31} r={7} fill={t.shade} />
    <Path d="M24 20 v10" {...line(t.ink, 3)} />
    <Circle cx={24} cy={31} r={4} fill={t.ink} />
  </>
))
export const DoorSensorPicture = paint((t, on) => (
  <>
    <Rect x={6} y={4} width={21} height={40} rx={7} fill={t.body} />
    <Rect x={31} y={10} width={11} height={28} rx={5} fill={t.shade} />
    <Circle cx={16.5} cy={13} r={2.8} fill={on ? t.glow : t.ink} />
    <Path d="M12.5 35 h8" {...line(t.trace, 3)} />
  </>
))
/**
 * The lens starts at y 16.5, inside the housing that ends at 21, so it has to be painted after the
 * housing to show its straight top edge.
 */
export const MotionPicture = paint((t, on) => (
  <>
    <Rect x={8} y={4} width={32} height={17} rx={7} fill={t.body} />
    <Path d="M11 16.5 h26 a13 13 0 0 1 -26 0 Z" fill={t.shade} />
    <Circle cx={24} cy={10.5} r={2} fill={on ? t.glow : t.ink} />
    <Path d="M16.5 36 a13 13 0 0 0 15 0 M11.5 41.5 a21 21 0 0 0 25 0" {...line(t.ink, 2.8)} />
  </>
))
/**
 * The inner disc sits 1 above the centre, which leaves a rim from y 35.5 to 44 for the dot at
 * 39.8.
 */
export const SmokePicture = paint((t, on) => (
  <>
    <Circle cx={24} cy={24} r={20} fill={t.body} />
    <Circle cx={24} cy={23} r={12.5} fill={t.shade} />
    <Path d="M18 26 q3 -4.5 6 0 t6 0 M18 20 q3 -4.5 6 0 t6 0" {...line(t.ink, 2.6)} />
    <Circle cx={24} cy={39.8} r={1.9} fill={on ? t.glow : t.ink} />
  </>
))
export const WaterPicture = paint((t) => (
  <>
    <Path d="M24 3.5 c8.5 10.5 14.5 16.5 14.5 25 a14.5 15 0 0 1 -29 0 c0 -8.5 6 -14.5 14.5 -25 Z" fill={t.shade} />
    <Path d="M16.5 28.5 a7.8 8 0 0 0 7 8" {...line(t.body, 3.4)} />
  </>
))
export const PresencePicture = paint((t) => (
  <>
    <Circle cx={24} cy={24} r={20} fill={t.body} />
    <Circle cx={24} cy={17.5} r={5.6} fill={t.ink} />
    <Path d="M12.5 37 a11.5 11.5 0 0 1 23 0 a20 20 0 0 1 -23 0 Z" fill={t.shade} />
  </>
))
