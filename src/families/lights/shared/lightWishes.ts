/*
 * Translates between a light's stored operation and the flat wish that the editor shows. Reading
 * fills gaps with defaults; writing changes the operation in place, first its kind and then the
 * values of that kind.
 */
import { I18n } from '../../../core/texts/I18n'
import { fromHsv, hexToRgb, rgb2Hsv } from '../../../ui/colour/colour'
import { type ActionForms, choose, getKind, type LightOperation, noKind } from './lightActions'
import type { Wish } from './LightChoice'

/** The operation as the editor shows it. Brightness is one for white and colour, however they are stored. */
export function readWish(op: LightOperation, { white, color, scenes }: ActionForms): Wish {
  const kind = getKind(op)
  const ofWhite = op[white.key] ?? {}
  const ofColor = (color && op[color.key]) ?? {}
  // A colour is stored either as hue and saturation or as red, green and blue; with neither, red
  // is shown.
  const { hue: h, saturation: s, r = 255, g = 0, b = 0 } = ofColor
  return {
    kind,
    brightness: (kind === 'color' ? ofColor : ofWhite).br ?? 100,
    temperature: ofWhite.ct ?? 50,
    color: h === undefined ? { r, g, b } : hexToRgb(fromHsv({ h, s: (s ?? 100) / 100, v: 1 })),
    scene: scenes.find((scene) => I18n.t(scene.title) === op.sceneLeft)?.key,
  }
}

export function writeWish(op: LightOperation, wish: Wish, { white, color, scenes }: ActionForms): void {
  const { kind, brightness, temperature, color: rgb } = wish
  if (kind !== getKind(op)) {
    if (kind) choose(kind)(op, true)
    else Object.assign(op, noKind)
  }
  if (kind === 'white') op[white.key] = { ...op[white.key], br: brightness, ct: temperature }
  if (kind === 'color' && color && rgb) {
    const { h, s } = rgb2Hsv(rgb)
    // Brightness goes into `br`, so only hue and saturation are kept. The remainder turns a hue of
    // 359.6, rounded to 360, into 0.
    const own = color.marks.colorMode ? { hue: Math.round(h) % 360, saturation: Math.round(s * 100) } : rgb
    op[color.key] = { ...op[color.key], br: brightness, ...own }
  }
  // Without a chosen scene the first one counts.
  const scene = kind === 'scene' && scenes.find(({ key }) => key === (wish.scene ?? scenes[0]?.key))
  if (scene) op.sceneLeft = I18n.t(scene.title)
}
