import { createContext, use, useState } from 'react'
import { changeTag } from '../../../../things/changes/changeTag'
import { I18n } from '../../../../core/texts/I18n'
import { hexToRgb, rgbToHex } from '../../../../ui/colour/colour'
import { ToastUtil } from '../../../../ui/toasts/ToastUtil'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { beltModes } from '../protocol/state'
import { type BeltLight, getShownLight, useBeltFinger } from '../protocol/useBeltFinger'
import { DEFAULT_CUSTOMIZE_COLOR, mayEdit, type PresetColor, type PresetColors } from './colors'

type Belt = RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL
type Held = { held: BeltLight | undefined }

/** What the pickers of the older belts' page share. */
export interface Disk {
  belt: Belt
  finger: Held
  /** The picker on show, by the mode that it sets. */
  showWho: number
  setShowWho(mode: number): void
  /** The preset that is ticked. */
  tickWho: string
  customColors: PresetColors
  /** As it is, with what a finger has just set. Asked while drawing, so that only the picker follows the finger. */
  getLight(): Required<BeltLight>
  /** From a picker: a ticked preset of its kind changes along. */
  pick(light: BeltLight, isLast: boolean): void
  setBright(bright: number, isLast: boolean): void
  /** Ticks a preset and sends it; the second press only takes the tick away. */
  press(key: string, preset: PresetColor): void
}

export const LightBeltContext = createContext<Disk | undefined>(undefined)
LightBeltContext.displayName = 'LightBeltContext'
export const useColor = (): Disk => use(LightBeltContext)!

const toPreset = ({ mode, color, temperature, bright }: BeltLight): PresetColor =>
  color ? { color: rgbToHex(color.r, color.g, color.b), mode } : { percent: temperature ?? bright ?? 50, mode }

function toLight({ mode, color, percent = 50 }: PresetColor): BeltLight {
  if (color) return { mode, color: hexToRgb(color) }
  return mode === beltModes.warmth ? { mode, temperature: percent } : { mode, bright: percent }
}

/** The user's six presets. Each is stored by itself, so that two phones don't undo each other. */
function useCustomColors({ thing }: Belt, key: string) {
  const [edited, edit] = useState<PresetColors>({})
  const stored = thing.groupThing ? {} : (thing.rawTags[key] as PresetColors | undefined)
  const save = async (name: string, preset: PresetColor) => {
    if (thing.groupThing) return
    const { error, record } = await changeTag<PresetColor>(thing, key, (fresh) => ({ ...fresh, [name]: preset }))
    if (error) {
      edit({})
      ToastUtil.showToast(I18n.t('OPERATE_FAIL'))
    } else thing.updateTags({ [key]: record })
  }
  const change = (name: string, preset: PresetColor, isLast: boolean) => {
    edit((before) => ({ ...before, [name]: preset }))
    if (isLast) void save(name, preset)
  }
  return [{ ...DEFAULT_CUSTOMIZE_COLOR, ...stored, ...edited }, change] as const
}

export function useDisk(belt: Belt): Disk {
  const finger = useBeltFinger(belt.thing, belt)
  const own = Math.min(belt.mode, beltModes.rhythm) % beltModes.rhythm // scenes and music leave the ring
  const [opened, open] = useState<{ mode: number; while: number }>()
  const [tickWho, setTickWho] = useState('')
  const [customColors, changeCustomizeColor] = useCustomColors(belt, belt.getPresetTagUserKey())
  const setShowWho = (mode: number) => open({ mode, while: belt.mode })
  const showWho = opened?.while === belt.mode ? opened.mode : own
  const send = (light: BeltLight, isLast: boolean) => finger[isLast ? 'end' : 'move'](light)
  return {
    belt,
    finger,
    showWho,
    setShowWho,
    tickWho,
    customColors,
    getLight: () => getShownLight(belt, finger.held),
    pick(light, isLast) {
      if (mayEdit(tickWho, light.mode)) changeCustomizeColor(tickWho, toPreset(light), isLast)
      else setTickWho('')
      send(light, isLast)
    },
    setBright(bright, isLast) {
      if (tickWho === 'W') setTickWho('')
      send({ mode: showWho, bright }, isLast)
    },
    press(key, preset) {
      if (key === tickWho) return setTickWho('')
      setTickWho(key)
      setShowWho(preset.mode)
      send(toLight(preset), true)
    },
  }
}
