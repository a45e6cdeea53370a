import type { Params } from '../../../../things/templates/template'
import type { Rgb } from '../../../../ui/colour/colour'
import { readColors, transitions, type Triple } from '../lightScenes'

/** A scene as its editor shows it. */
export interface SceneDraft {
  /** Two at least: a scene that stands still shows the first one, and the others wait. */
  colors: readonly Rgb[]
  /** As the lamps number them. */
  transition: number
  brightness: number
  speed: number
}

const toRgb = ([r, g, b]: Triple): Rgb => ({ r, g, b })
const toTriple = ({ r, g, b }: Rgb): Triple => [r, g, b]

export const standsStill = ({ transition }: Pick<SceneDraft, 'transition'>): boolean =>
  transition === transitions.steady

/** A scene of one colour is filled up from the factory's, so that it can begin to move. */
export function readDraft({ rgb, tf, br, sp }: Params, factory: Params = {}): SceneDraft {
  const stored = readColors(rgb)
  const colors = stored.length > 1 ? stored : [...stored, ...readColors(factory['rgb']).slice(stored.length)]
  return {
    colors: colors.map(toRgb),
    transition: tf ?? factory['tf'] ?? transitions.steady,
    brightness: br ?? factory['br'] ?? 100,
    speed: sp ?? factory['sp'] ?? 50,
  }
}

/** What has been changed, in the lamps' words; what was only shown stays as it is. */
export function writePart(draft: SceneDraft, part: Partial<SceneDraft>): Params {
  const { brightness, transition, speed } = part
  const begins = transition !== undefined && !standsStill({ transition }) // with the colours that fill it up
  return {
    ...(brightness !== undefined && { br: brightness }),
    ...(transition !== undefined && { tf: transition }),
    ...(speed !== undefined && { sp: speed }),
    ...((part.colors || begins) && { rgb: (part.colors ?? draft.colors).map(toTriple) }),
  }
}
