/*
 * Draws hubs, panels and other devices with a screen, lens or sound, plus the picture for unknown
 * ones. Each drawing is a function of tones and state that paint wraps into a component. Where a
 * small lamp or glint depends on the state, it gets the glow tone only while the device is on and
 * online.
 */
import { Circle, Ellipse, Path, Rect } from 'react-native-svg'
import { line, paint, Plate } from './paint'

/**
 * Both arcs bend around nearly the same point, about 24, 24.5, so they look like waves from one
 * source.
 */
export const HubPicture = paint((t, on) => (
  <>
    <Path d="M13 13.5 a15.5 15.5 0 0 1 22 0 M18 18.6 a8.5 8.5 0 0 1 12 0" {...line(t.ink, 3)} />
    <Rect x={4} y={24} width={40} height={18} rx={9} fill={t.body} />
    <Circle cx={14} cy={33} r={3} fill={on ? t.glow : t.ink} />
    <Path d="M23 33 h12" {...line(t.trace, 3.6)} />
  </>
))
export const PanelPicture = paint((t) => (
  <>
    <Rect x={3} y={8} width={42} height={32} rx={7} fill={t.shade} />
    <Rect x={7.5} y={12.5} width={15.5} height={11} rx={3.5} fill={t.glow} />
    <Rect x={25} y={12.5} width={15.5} height={11} rx={3.5} fill={t.body} />
    <Rect x={7.5} y={25.5} width={33} height={10} rx={3.5} fill={t.body} />
    <Path d="M12.5 30.5 h11" {...line(t.ink, 2.8)} />
  </>
))
/**
 * The head is drawn after the stand, whose upper end at y = 30 would otherwise show on it, as the
 * head reaches down to 34.5.
 */
export const CameraPicture = paint((t, on) => (
  <>
    <Path d="M24 30 v8" {...line(t.trace, 6)} />
    <Ellipse cx={24} cy={40.5} rx={13} ry={4} fill={t.shade} />
    <Circle cx={24} cy={19} r={15.5} fill={t.body} />
    <Circle cx={24} cy={19} r={8.5} fill={t.ink} />
    <Circle cx={27} cy={16} r={2.3} fill={on ? t.glow : t.body} />
  </>
))
export const DoorbellPicture = paint((t, on) => (
  <>
    <Rect x={12} y={3} width={24} height={42} rx={11} fill={t.body} />
    <Circle cx={24} cy={14.5} r={5.6} fill={t.ink} />
    <Circle cx={24} cy={32.5} r={7} fill={t.shade} />
    <Circle cx={24} cy={32.5} r={2.6} fill={on ? t.glow : t.ink} />
  </>
))
export const SpeakerPicture = paint((t, on) => (
  <>
    <Rect x={9} y={3} width={30} height={42} rx={10} fill={t.body} />
    <Circle cx={24} cy={30} r={9.5} fill={t.shade} />
    <Circle cx={24} cy={30} r={3.6} fill={t.ink} />
    <Circle cx={24} cy={12.5} r={3.6} fill={on ? t.glow : t.ink} />
  </>
))
/**
 * The question mark is a line and a separate dot, both in ink, so it stays readable in every
 * state.
 */
export const UnknownPicture = paint((t) => (
  <>
    <Plate tones={t} />
    <Path d="M18.6 19.5 a5.6 5.6 0 1 1 7.9 5.1 c-1.8 0.9 -2.5 2 -2.5 3.9" {...line(t.ink, 3.4)} />
    <Circle cx={24} cy={34.5} r={2.2} fill={t.ink} />
  </>
))
/**
 * The box starts at y = 24 and hides the aerials' round lower ends, so it has to come after them.
 */
export const RouterPicture = paint((t, on) => (
  <>
    <Path d="M14 25 V9 M34 25 V9" {...line(t.trace, 3.6)} />
    <Path d="M19.5 15 a6.4 6.4 0 0 1 9 0" {...line(t.ink, 2.8)} />
    <Rect x={5} y={24} width={38} height={17} rx={8} fill={t.body} />
    <Circle cx={15} cy={32.5} r={2.8} fill={on ? t.glow : t.ink} />
    <Path d="M24 32.5 h10" {...line(t.trace, 3.4)} />
  </>
))
