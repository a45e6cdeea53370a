import { createContext, use, useState } from 'react'
import { isRecord, toRecord } from '../../../../core/util/outside'
import { tagOf } from '../../../../things/changes/ofThing'
import { useTouched } from '../../../../things/kits/pacer/DragSender'
import { useChosen } from '../../../../things/kits/useChosen'
import { hexToRgb, rgbToHex } from '../../../../ui/colour/colour'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { beltModes } from '../protocol/state'
import { type BeltLight, getShownLight, useBeltDrag } from '../protocol/useBeltDrag'
import { DEFAULT_CUSTOMIZE_COLOR, mayEdit, type PresetColor, type PresetColors } from './colors'

type Belt = RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL

/** Shared state of the pickers on the page of older LED strips. */
export interface PickerState {
  belt: Belt
  /** The change that the user is making on a picker. */
  drag: { held: BeltLight | undefined }
  /** Whether there is such a change. Unlike `drag.held`, it doesn't render the page again with each value. */
  isTouched: boolean
  /** The shown picker, by the mode that it sets. */
  showWho: number
  setShowWho(mode: number): void
  /** The preset that is ticked. */
  tickWho: string
  /** The user's presets, with the present change of the ticked one. It is a function for the same reason as `getLight`. */
  getPresets(): PresetColors
  /**
   * The belt's light with the user's present change. A function, so that only the picker is rendered again while a
   * finger moves.
   */
  getLight(): Required<BeltLight>
  /** A value from a picker. It also changes the ticked preset, if that is of the same kind. */
  pick(light: BeltLight, isLast: boolean): void
  setBright(bright: number, isLast: boolean): void
  /** Ticks a preset and sends it; the second press only takes the tick away. */
  press(key: string, preset: PresetColor): void
}

export const LightBeltContext = createContext<PickerState | undefined>(undefined)
LightBeltContext.displayName = 'LightBeltContext'
/** The shared state, for pickers inside `LightBeltContext`. */
export const useColor = (): PickerState => use(LightBeltContext)!

const toPreset = ({ mode, color, temperature, bright }: BeltLight): PresetColor =>
  color ? { color: rgbToHex(color.r, color.g, color.b), mode } : { percent: temperature ?? bright ?? 50, mode }

function toLight({ mode, color, percent = 50 }: PresetColor): BeltLight {
  if (color) return { mode, color: hexToRgb(color) }
  return mode === beltModes.warmth ? { mode, temperature: percent } : { mode, bright: percent }
}

const isPreset = (preset: unknown): preset is PresetColor => isRecord(preset) && typeof preset['mode'] === 'number'

/** The user's six presets, and a function that changes one. Changes of other phones to the other presets stay. */
function useCustomColors({ thing }: Belt, key: string) {
  const stored = tagOf<PresetColors>(thing, key, toRecord)
  const [pending, setPending] = useState<PresetColors>({}) // being stored; for groups they stay here, because groups have no tags
  const known = thing.groupThing ? {} : stored.getKnown()
  const change = async (name: string, preset: PresetColor) => {
    setPending((before) => ({ ...before, [name]: preset }))
    if (thing.groupThing) return
    await stored.change((fresh) => ({ ...fresh, [name]: preset }))
    setPending(({ [name]: latest, ...others }) =>
      latest && latest !== preset ? { ...others, [name]: latest } : others,
    )
  }
  const own = Object.entries({ ...known, ...pending }).filter(([, preset]) => isPreset(preset))
  return [{ ...DEFAULT_CUSTOMIZE_COLOR, ...Object.fromEntries(own) }, change] as const
}

/** Creates the state that the pickers share. */
export function usePickerState(belt: Belt): PickerState {
  const drag = useBeltDrag(belt.thing, belt)
  const own = Math.min(belt.mode, beltModes.rhythm) % beltModes.rhythm // scenes and music show the ring
  const [opened, setShowWho] = useChosen<number>(belt.mode)
  const [tickWho, setTickWho] = useState('')
  const [customColors, changeCustomizeColor] = useCustomColors(belt, belt.getPresetTagUserKey())
  const isEditing = (light?: BeltLight): light is BeltLight => light !== undefined && mayEdit(tickWho, light.mode)
  const touched = useTouched(drag, 'mode')
  const showWho = opened ?? touched ?? own
  const send = (light: BeltLight, isLast: boolean) => drag[isLast ? 'end' : 'move'](light)
  return {
    belt,
    drag,
    isTouched: touched !== undefined,
    showWho,
    setShowWho,
    tickWho,
    getPresets: () => {
      const { held } = drag
      return isEditing(held) ? { ...customColors, [tickWho]: toPreset(held) } : customColors
    },
    getLight: () => getShownLight(belt, drag.held),
    pick(light, isLast) {
      if (!isEditing(light)) setTickWho('')
      else if (isLast) void changeCustomizeColor(tickWho, toPreset(light))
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
