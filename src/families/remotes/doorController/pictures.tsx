/*
 * Draws the two icons of the door controller, one for people and one for pets, in the colours that
 * `paint` passes in as `t`. Both choose between two fixed drawings by `closed` and share the frame
 * and ground line around them; nothing is drawn for places in between.
 */
import { Circle, Path, Rect } from 'react-native-svg'
import { line, paint } from '../../../things/templates/pictures/paint'

/**
 * The value of `closed` for a door that is fully shut, also used when none is given. Only exactly
 * 100 counts: 99 is drawn as open, just like 0.
 */
const shut = 100

/** A door in its frame: closed, or standing open towards us. */
export const DoorPicture = paint((t, _, closed = shut) => (
  <>
    <Rect x={10} y={4} width={28} height={40} rx={2.5} fill={t.body} />
    {closed === shut ? (
      <>
        <Rect x={13} y={7} width={22} height={37} rx={1} fill={t.shade} />
        <Path d="M17 12 h14 v10 h-14 Z M17 27 h14 v12 h-14 Z" {...line(t.body, 1.2)} />
        <Circle cx={31.6} cy={25} r={1.4} fill={t.ink} />
      </>
    ) : (
      <>
        <Rect x={13} y={7} width={22} height={37} fill={t.ink} opacity={0.16} stroke="none" />
        <Path d="M13 7 L25 11.5 V47 L13 44 Z" fill={t.shade} />
        <Circle cx={22.2} cy={28} r={1.4} fill={t.ink} />
      </>
    )}
    <Path d="M5 44.5 h38" {...line(t.ink, 2)} />
  </>
))

/** A small door within a large one; its flap swings up. */
export const PetDoorPicture = paint((t, _, closed = shut) => (
  <>
    <Rect x={8} y={4} width={32} height={40} rx={3} fill={t.body} />
    <Rect x={14} y={19} width={20} height={23} rx={6} fill={t.ink} opacity={0.16} stroke="none" />
    {closed === shut ? (
      <Rect x={14} y={19} width={20} height={23} rx={6} fill={t.shade} />
    ) : (
      <Path d="M14.5 21 h19 l3.6 -8.5 h-26.2 Z" fill={t.shade} />
    )}
    <Path d="M14 19.5 h20" {...line(t.ink, 2.4)} />
    <Circle cx={24} cy={33} r={2.6} fill={t.ink} />
    {[
      [20, 29.4],
      [24, 28],
      [28, 29.4],
    ].map(([cx, cy]) => (
      <Circle key={cx} cx={cx} cy={cy} r={1.3} fill={t.ink} />
    ))}
    <Path d="M4 44.5 h40" {...line(t.ink, 2)} />
  </>
))
