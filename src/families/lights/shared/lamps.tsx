/*
 * Draws the lamp pictures and gathers them, with some shared ones, in a table by kind. Each
 * drawing is a function handed to `paint`, which supplies `t`; fills and strokes come from its
 * fields, so no colour is fixed here. Later shapes cover earlier ones, so their order matters.
 */
import { Circle, Ellipse, Path, Rect } from 'react-native-svg'
import { BulbPicture, CeilingLightPicture, StripPicture } from '../../../things/templates/pictures'
import { line, paint } from '../../../things/templates/pictures/paint'
import type { Picture } from '../../../things/templates/template'

/** A shade that looks down on a table. */
const DeskLampPicture = paint((t) => (
  <>
    <Path d="M15 42 V27 L27 13" {...line(t.ink, 3)} />
    <Rect x={6} y={41} width={18} height={4} rx={2} fill={t.shade} />
    <Path d="M24.5 9.5 L33.5 17.5 L26 27 Z M22 13 l9 8" fill={t.shade} />
    <Path d="M29.5 6.5 a5 5 0 0 1 6.7 6 L43 25 L23 23.5 L25.6 9 Z" fill={t.shade} />
    <Path d="M23 23.5 L43 25 a10.2 7 4 0 1 -20 -1.5 Z" fill={t.glow} stroke={t.rim} />
    <Circle cx={15} cy={27} r={2.6} fill={t.ink} />
  </>
))
/** A shade on a round foot, beside a bed. */
const BedLampPicture = paint((t) => (
  <>
    <Path d="M24 29 v9" {...line(t.ink, 3.2)} />
    <Ellipse cx={24} cy={40.5} rx={10.5} ry={4} fill={t.shade} />
    <Path
      d="M15.5 5 h17 a2 2 0 0 1 1.9 1.4 L40.5 27 a2 2 0 0 1 -1.9 2.6 H9.4 A2 2 0 0 1 7.5 27 L13.6 6.4 A2 2 0 0 1 15.5 5 Z"
      fill={t.glow}
      stroke={t.rim}
    />
    <Path d="M17.5 9.5 l-3.8 13" {...line(t.shine, 3)} />
  </>
))
/**
 * Here the flame takes the glow and the body the shade. The flame ends near y 22, and the wick
 * bridges the gap to the body's top at 25.
 */
const CandlePicture = paint((t) => (
  <>
    <Path d="M24 3.5 c4.8 5.4 7 8.4 7 11.8 a7 7 0 0 1 -14 0 c0 -3.4 2.2 -6.4 7 -11.8 Z" fill={t.glow} stroke={t.rim} />
    <Path d="M24 22 v3" {...line(t.ink, 2.4)} />
    <Rect x={14.5} y={25} width={19} height={19.5} rx={4} fill={t.shade} />
    <Path d="M19 30 v5" {...line(t.shine, 2.8)} />
  </>
))

/** One drawing for each kind of lamp, on cards, pages and in editors. */
export const lamps = {
  bulb: BulbPicture,
  desk: DeskLampPicture,
  ceiling: CeilingLightPicture,
  bed: BedLampPicture,
  candle: CandlePicture,
  strip: StripPicture,
} satisfies Record<string, Picture>
/**
 * Follows the table's keys, so a new entry extends it. `satisfies` checks the pictures without
 * widening the keys to `string`.
 */
export type LampKind = keyof typeof lamps
