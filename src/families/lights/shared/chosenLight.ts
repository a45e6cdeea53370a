/*
 * Translates between a timer action under edit and the `ChosenLight` that the editor shows.
 * Reading takes the kind from the action's flags and the values from the white or colour param;
 * writing merges a partial change back into the same `op`.
 */
import { I18n } from '../../../core/texts/I18n'
import { fromHsv, hexToRgb, rgb2Hsv } from '../../../ui/colour/colour'
import { type ActionForms, chooseKind, getKind, type LightOperation, noKind } from './lightActions'
import { firstColor, type ChosenLight } from './LightChoice'

/**
 * Reads the light that a stored action sets, for the editor. White and colour share one brightness; values that the action leaves out
 * stay out.
 */
export function readChosenLight(op: LightOperation, { white, color, scenes }: ActionForms): ChosenLight {
  const kind = getKind(op)
  const ofWhite = op[white.key] ?? {}
  const ofColor = (color && op[color.key]) ?? {}
  const { hue: h, saturation: s, r, g = 0, b = 0 } = ofColor
  // Red decides whether a plain colour exists; a missing green or blue counts as 0.
  const plain = r === undefined ? undefined : { r, g, b }
  return {
    kind,
    brightness: (kind === 'color' ? ofColor : ofWhite).br,
    temperature: ofWhite.ct,
    color: h === undefined ? plain : hexToRgb(fromHsv({ h, s: (s ?? 100) / 100, v: 1 })),
    scene: scenes.find((scene) => I18n.t(scene.title) === op.sceneLeft)?.key,
  }
}

/** Writes the user's changes into the action; its other values stay. */
export function writeChosenLight(op: LightOperation, change: ChosenLight, { white, color, scenes }: ActionForms): void {
  // A change that carries `kind: undefined` clears the kind, while one without the field leaves it
  // alone.
  if ('kind' in change && change.kind !== getKind(op)) {
    if (change.kind) chooseKind(change.kind)(op, true)
    else Object.assign(op, noKind)
  }
  // Read again, because the flags may just have changed and the values belong to the new kind.
  const kind = getKind(op)
  const { brightness: br, temperature: ct, color: rgb } = change
  const bright = br !== undefined && { br }
  if (kind === 'white') op[white.key] = { ...op[white.key], ...bright, ...(ct !== undefined && { ct }) }
  if (kind === 'color' && color) {
    const { h, s } = rgb2Hsv(rgb ?? firstColor)
    // Rounding can give 360, which wraps to 0: a hue of 359.6 is stored as 0.
    const own = color.marks.colorMode ? { hue: Math.round(h) % 360, saturation: Math.round(s * 100) } : rgb
    op[color.key] = { ...op[color.key], ...bright, ...(rgb && own) }
  }
  const scene = kind === 'scene' && scenes.find(({ key }) => key === change.scene)
  if (scene) op.sceneLeft = I18n.t(scene.title)
}
