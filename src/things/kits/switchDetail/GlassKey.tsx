import { Circle, Path, Rect } from 'react-native-svg'
import { line, paint } from '../../templates/pictures/paint'

/** A key on the black glass of a panel: a ring, lit while its channel is on. */
export const GlassKey = paint((tones, on) => (
  <>
    <Rect x={6} y={6} width={36} height={36} rx={10} fill={on ? '#17211E' : tones.body} />
    <Circle cx={24} cy={24} r={9} fill="none" stroke={on ? tones.glow : tones.ink} strokeWidth={2.6} />
    <Path d="M24 18.5 v6" {...line(on ? tones.shine : tones.ink, 2.6)} />
  </>
))
