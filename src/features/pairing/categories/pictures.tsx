/*
 * Draws three category pictures as SVG, each from a function that gets the colours `t` and the
 * flag `on` and is wrapped by `paint`. `on` changes only the fill of one small circle, the
 * picture's light. Later shapes cover earlier ones, so the order of the elements matters: the
 * outdoor camera's body hides the end of its bracket.
 */
import { Circle, G, Path, Rect } from 'react-native-svg'
import { line, paint } from '../../../things/templates/pictures/paint'

/** The sign of Matter: three lines that meet. */
export const MatterPicture = paint((t, on) => (
  <>
    <Circle cx={24} cy={24} r={20} fill={t.body} />
    {[0, 120, 240].map((angle) => (
      <G key={angle} rotation={angle} origin="24, 24">
        <Path d="M16.5 9.5 Q17.5 18.5 24 18.5 Q30.5 18.5 31.5 9.5" {...line(t.ink, 3.4)} />
      </G>
    ))}
    <Circle cx={24} cy={24} r={2.4} fill={on ? t.glow : t.ink} />
  </>
))
/**
 * The rune is a single stroke that crosses itself, so its line has no gaps. It mirrors around x =
 * 24, with its points 6.5 to either side, at 17.5 and 30.5.
 */
export const BluetoothPicture = paint((t, on) => (
  <>
    <Rect x={11} y={4} width={26} height={40} rx={12} fill={t.body} />
    <Path d="M17.5 18 L30.5 30 L24 36 V12 L30.5 18 L17.5 30" {...line(t.ink, 3)} />
    <Circle cx={24} cy={40} r={1.6} fill={on ? t.glow : t.ink} />
  </>
))
/** A camera that hangs under a roof. */
export const OutdoorCameraPicture = paint((t, on) => (
  <>
    <Path d="M8 42 V32 h10 l6 -6" {...line(t.trace, 5)} />
    <G rotation={-14} origin="26, 18">
      <Rect x={7} y={9} width={34} height={18} rx={8} fill={t.body} />
      <Circle cx={33} cy={18} r={6} fill={t.ink} />
      <Circle cx={35} cy={16} r={1.8} fill={on ? t.glow : t.body} />
    </G>
  </>
))
