import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { toList } from '../../../../core/util/outside'
import { tagOf } from '../../../../things/changes/ofThing'
import type { Stored } from '../../../../things/changes/stored'
import type { Thing } from '../../../../things/model/Thing'
import { rgbToHex, temperatureColor } from '../../../../ui/colour/colour'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { dim } from '../../shared/lightScenes'
import { sendFrame } from '../controls/sendCommand'
import type { BLUETOOTH_LIGHT183_QJ_PROTOCOL, Preset } from '../protocols/BLUETOOTH_LIGHT183_QJ_PROTOCOL'

const white = (br: number, ct: number): Preset => ({ switch: 'on', ltype: 'white', light: br, white: { br, ct } })
/** The factory's values of the six presets that are stored in the lamp. */
const factoryPresets: readonly Preset[] = [
  white(100, 0),
  white(100, 50),
  white(100, 100),
  white(60, 50),
  white(20, 100),
  white(5, 100),
]

const tag = 'lightScenes'
interface StoredPreset extends Preset {
  index: number
}
/** The presets that the user has changed; they are stored in a tag. */
const presetsOf = (thing: Thing): Stored<readonly StoredPreset[]> =>
  tagOf<readonly StoredPreset[]>(thing, tag, toList, { tell: () => toast('PRESET_ONLY_IN_LAMP') })
const findStored = (thing: Thing, index: number): StoredPreset | undefined =>
  presetsOf(thing)
    .getKnown()
    .find((one) => one?.index === index)

/** A preset as the user has changed it, or else the factory's one. */
export const getPreset = (thing: Thing, index: number): Preset => findStored(thing, index) ?? factoryPresets[index]!
/** Whether the user has changed this preset. */
export const isOwnPreset = (thing: Thing, index: number): boolean => Boolean(findStored(thing, index))

/** Loads the presets again, because another phone may have changed them. Groups have no presets of their own. */
export async function refreshPresets({ thing }: BLUETOOTH_LIGHT183_QJ_PROTOCOL): Promise<void> {
  if (!thing.groupThing) await presetsOf(thing).refresh!().catch(() => undefined) // if that fails, the known ones stay
}

/** The names of the presets. */
export const getPresetSource = () =>
  factoryPresets.map((_, type) => ({ type, name: I18n.t(`SELF_DEV_SCENE_${type + 1}` as TextKey) }))

const off = '#2B2A33'
/** The colour of a preset's tile. */
export function getPresetColor(preset: Preset): string {
  const { ltype, white: light, color } = preset
  if (ltype === 'color' && color) return rgbToHex(color.r, color.g, color.b)
  if (ltype === 'white' && light) return dim(temperatureColor(100 - light.ct), preset.light ?? light.br)
  return preset.switch === 'on' ? temperatureColor(50) : off
}

/**
 * Stores a preset in the lamp and then in the cloud; without a preset the factory's one is restored. True when both have
 * it. If only the cloud fails, the lamp keeps the preset, and the user can save again.
 */
export async function savePreset(
  lamp: BLUETOOTH_LIGHT183_QJ_PROTOCOL,
  index: number,
  preset?: Preset,
): Promise<boolean> {
  if (!(await sendFrame(lamp, lamp.getLightScenes(index, preset ?? factoryPresets[index]!)))) return false
  return presetsOf(lamp.thing).change((fresh) => [
    ...fresh.filter((one) => one?.index !== index),
    ...(preset ? [{ index, ...preset }] : []),
  ])
}
