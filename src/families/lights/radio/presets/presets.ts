import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { changeTag } from '../../../../things/changes/changeTag'
import type { Thing } from '../../../../things/model/Thing'
import { rgbToHex, temperatureColor } from '../../../../ui/colour/colour'
import { ToastUtil } from '../../../../ui/toasts/ToastUtil'
import { dim } from '../../shared/lightScenes'
import { callFrame } from '../call/callOut'
import type { BLUETOOTH_LIGHT183_QJ_PROTOCOL, Preset } from '../protocols/BLUETOOTH_LIGHT183_QJ_PROTOCOL'

/** Six lights that the lamp keeps itself; this is what they are until somebody changes them. */
const white = (br: number, ct: number): Preset => ({ switch: 'on', ltype: 'white', light: br, white: { br, ct } })
const first: readonly Preset[] = [
  white(100, 0),
  white(100, 50),
  white(100, 100),
  white(60, 50),
  white(20, 100),
  white(5, 100),
]

const tag = 'lightScenes'
interface Kept extends Preset {
  index: number
}
const toList = (stored: unknown): Kept[] => (Array.isArray(stored) ? stored : [])

export const getPreset = ({ rawTags }: Thing, index: number): Preset =>
  toList(rawTags[tag]).find((one) => one.index === index) ?? first[index]!
export const isOwnPreset = ({ rawTags }: Thing, index: number): boolean =>
  toList(rawTags[tag]).some((one) => one.index === index)

/** Another phone may have changed them since the home was loaded. A group has none of its own. */
export async function refreshPresets({ thing }: BLUETOOTH_LIGHT183_QJ_PROTOCOL): Promise<void> {
  if (thing.groupThing) return
  const { record } = await changeTag<Kept>(thing, tag, () => undefined)
  if (record) thing.updateTags({ [tag]: record })
}

/** The presets as scenes offer them. */
export const getPresetSource = () =>
  first.map((_, type) => ({ type, name: I18n.t(`SELF_DEV_SCENE_${type + 1}` as TextKey) }))

const off = '#2B2A33'
export function getPresetColor(preset: Preset): string {
  const { ltype, white: light, color } = preset
  if (ltype === 'color' && color) return rgbToHex(color.r, color.g, color.b)
  if (ltype === 'white' && light) return dim(temperatureColor(100 - light.ct), preset.light ?? light.br)
  return preset.switch === 'on' ? temperatureColor(50) : off
}

/** Tells the lamp, and then the home; nothing in place of a preset gives back the first one. True when both have it. */
export async function savePreset(
  lamp: BLUETOOTH_LIGHT183_QJ_PROTOCOL,
  index: number,
  preset?: Preset,
): Promise<boolean> {
  const { thing } = lamp
  const tell = (next: Preset) => callFrame(lamp, lamp.getLightScenes(index, next))
  if (!(await tell(preset ?? first[index]!))) return false
  const { error, failed, record } = await changeTag<Kept>(thing, tag, (fresh) => {
    const others = toList(fresh).filter((one) => one.index !== index)
    return (preset ? [...others, { index, ...preset }] : others) as never
  })
  if (failed === 'signedOut') return false
  if (record) thing.updateTags({ [tag]: record })
  // the lamp gets back what the home still has
  if (error && (await tell(getPreset(thing, index)))) ToastUtil.showToast(I18n.t('OPERATE_FAIL'))
  return !error
}
