import type { Params } from '../../../../things/templates/template'
import type { Rgb } from '../../../../ui/colour/colour'
import { transitions } from '../lightScenes'

/** A scene while it is edited. */
export interface SceneDraft {
  /** Two at least: a scene that stands still shows the first one, and the others wait. */
  colors: readonly Rgb[]
  /** As the lamps number them. */
  transition: number
  brightness: number
  speed: number
}

type Triple = readonly [r: number, g: number, b: number]
const toRgb = ([r, g, b]: Triple): Rgb => ({ r, g, b })
const toTriple = ({ r, g, b }: Rgb): Triple => [r, g, b]

export const standsStill = ({ transition }: Pick<SceneDraft, 'transition'>): boolean =>
  transition === transitions.steady

/** A scene of one colour is filled up from the factory's, so that it can begin to move. */
export function readDraft({ rgb = [], tf, br, sp }: Params, factory: Params = {}): SceneDraft {
  const stored: Triple[] = rgb
  const usual: Triple[] = factory['rgb'] ?? []
  const colors = stored.length > 1 ? stored : [...stored, ...usual.slice(stored.length)]
  return {
    colors: colors.map(toRgb),
    transition: tf ?? factory['tf'] ?? transitions.steady,
    brightness: br ?? factory['br'] ?? 100,
    speed: sp ?? factory['sp'] ?? 50,
  }
}

export const writeDraft = (draft: SceneDraft): Params => ({
  br: draft.brightness,
  tf: draft.transition,
  sp: draft.speed,
  rgb: (standsStill(draft) ? draft.colors.slice(0, 1) : draft.colors).map(toTriple),
})
