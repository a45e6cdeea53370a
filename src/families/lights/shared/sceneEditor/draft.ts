import { readNumber } from '../../../../core/util/outside'
import type { Params } from '../../../../things/templates/template'
import type { Rgb } from '../../../../ui/colour/colour'
import { readColors, transitions, type Triple } from '../lightScenes'

/** A scene as its editor shows it. */
export interface SceneDraft {
  /** At least two: a steady scene shows the first one only, the others are kept. */
  colors: readonly Rgb[]
  /** The lamps' number for the transition. */
  transition: number
  brightness: number
  speed: number
}

const toRgb = ([r, g, b]: Triple): Rgb => ({ r, g, b })
const toTriple = ({ r, g, b }: Rgb): Triple => [r, g, b]

export const isSteady = ({ transition }: Pick<SceneDraft, 'transition'>): boolean => transition === transitions.steady

/** Reads a stored scene. If it has a single colour, the factory's are added, so that it can have a transition. */
export function readDraft({ rgb, tf, br, sp }: Params, factory: Params = {}): SceneDraft {
  const stored = readColors(rgb)
  const colors = stored.length > 1 ? stored : [...stored, ...readColors(factory['rgb']).slice(stored.length)]
  return {
    colors: colors.map(toRgb),
    transition: readNumber(tf) ?? factory['tf'] ?? transitions.steady,
    brightness: readNumber(br) ?? factory['br'] ?? 100,
    speed: readNumber(sp) ?? factory['sp'] ?? 50,
  }
}

/** The changed values in the lamp's own format; values that were only shown aren't written. */
export function writePart(draft: SceneDraft, part: Partial<SceneDraft>): Params {
  const { brightness, transition, speed } = part
  const begins = transition !== undefined && !isSteady({ transition }) // then the added colours are stored, too
  return {
    ...(brightness !== undefined && { br: brightness }),
    ...(transition !== undefined && { tf: transition }),
    ...(speed !== undefined && { sp: speed }),
    ...((part.colors || begins) && { rgb: (part.colors ?? draft.colors).map(toTriple) }),
  }
}
