/*
 * Draws power devices as SVG pictures. Each drawing function goes to `paint`, which supplies the
 * colour tones and the on state and yields a component. Shapes are laid out around 24 and painted
 * in order, so a later one covers an earlier one. Being on moves nothing: it only turns one accent
 * of a picture, or one on each key, to `glow`.
 */
import { Circle, G, Path, Rect } from 'react-native-svg'
import type { Picture } from '../template'
import { line, paint, Plate } from './paint'

/** Draws a wall switch with this number of keys; four stand in two rows. */
const keys = (count: 1 | 2 | 3 | 4): Picture =>
  paint((tones, on) => {
    const columns = count === 4 ? 2 : count
    // The columns share 30 units with gaps of 2: one key is 30 wide, two are 14 each, three are 26
    // / 3, about 8.67.
    const width = (30 - (columns - 1) * 2) / columns
    const height = count === 4 ? 14 : 30
    return (
      <>
        <Plate tones={tones} />
        {Array.from({ length: count }, (_, i) => {
          const x = 9 + (i % columns) * (width + 2)
          // The step of 16 is a height of 14 plus a gap of 2, so four keys start at y 9, 9, 25 and
          // 25.
          const y = 9 + Math.floor(i / columns) * 16
          return (
            <G key={i}>
              <Rect x={x} y={y} width={width} height={height} rx={4.5} fill={tones.shade} />
              <Rect
                x={x + width / 2 - 2.5}
                y={y + 3.5}
                width={5}
                height={2}
                rx={1}
                fill={on ? tones.glow : tones.ink}
              />
            </G>
          )
        })}
      </>
    )
  })
/**
 * Made once at module level, so the component keeps its identity; calling `keys` during a render
 * would make React remount the picture.
 */
export const SwitchPicture = keys(1)
export const SwitchPicture2 = keys(2)
export const SwitchPicture3 = keys(3)
export const SwitchPicture4 = keys(4)

/**
 * Pins and cord come first so that the body hides their inner ends: the pins reach y 16, past its
 * top edge at 14.
 */
export const PlugPicture = paint((t, on) => (
  <>
    <Path d="M17.5 6 v10 M30.5 6 v10" {...line(t.ink, 4.5)} />
    <Path d="M24 34 v9" {...line(t.trace, 5)} />
    <Path d="M10 14 h28 a2 2 0 0 1 2 2 v6 a16 15 0 0 1 -32 0 v-6 a2 2 0 0 1 2 -2 Z" fill={t.body} />
    <Path d="M25.5 18.5 l-5 6.5 h7 l-5 6.5" {...line(on ? t.glow : t.trace, 2.8)} />
  </>
))
export const SocketPicture = paint((t, on) => (
  <>
    <Plate tones={t} round={12} />
    <Circle cx={24} cy={24} r={14} fill={t.shade} />
    <Path d="M24 10.6 v4.4 M24 33 v4.4" {...line(on ? t.glow : t.ink, 3)} />
    <Circle cx={18.2} cy={24} r={2.3} fill={t.ink} />
    <Circle cx={29.8} cy={24} r={2.3} fill={t.ink} />
  </>
))
/**
 * The lever is drawn open in both states; only the contact dot changes.
 */
export const RelayPicture = paint((t, on) => (
  <>
    <Rect x={4} y={10} width={40} height={28} rx={7} fill={t.body} />
    <Path d="M13 5 v5 M24 5 v5 M35 5 v5 M13 38 v5 M24 38 v5 M35 38 v5" {...line(t.trace, 4)} />
    <Path d="M11 25.5 h6.5 l9 -6.5 M31 25.5 h6" {...line(t.ink, 2.8)} />
    <Circle cx={30} cy={25.5} r={2.8} fill={on ? t.glow : t.ink} />
  </>
))
/**
 * The needle is fixed and shows no reading.
 */
export const MeterPicture = paint((t, on) => (
  <>
    <Plate tones={t} />
    <Path d="M13 27 a11 11 0 0 1 22 0" {...line(t.trace, 4.5)} />
    <Path d="M24 27 L29.5 19.5" {...line(t.ink, 3)} />
    <Circle cx={24} cy={27} r={2.6} fill={t.ink} />
    <Rect x={14} y={34} width={20} height={4} rx={2} fill={on ? t.glow : t.shade} />
  </>
))
export const ButtonPicture = paint((t, on) => (
  <>
    <Plate tones={t} round={15} />
    <Circle cx={24} cy={24} r={12} fill={t.shade} />
    <Circle cx={24} cy={24} r={3} fill={on ? t.glow : t.ink} />
  </>
))
export const RemotePicture = paint((t, on) => (
  <>
    <Rect x={13} y={3} width={22} height={42} rx={8} fill={t.body} />
    <Circle cx={24} cy={14} r={6} fill={t.shade} />
    <Circle cx={24} cy={14} r={2} fill={on ? t.glow : t.ink} />
    {[25, 31.5, 38].map((y) => (
      <G key={y}>
        <Circle cx={19.5} cy={y} r={2.2} fill={t.ink} />
        <Circle cx={28.5} cy={y} r={2.2} fill={t.ink} />
      </G>
    ))}
  </>
))
