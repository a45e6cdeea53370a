import { beltModes } from '../protocol/state'

/** A colour, or a white by its percent, and the picker that it belongs to. */
export interface PresetColor {
  color?: string
  percent?: number
  mode: number
}
/** Presets by their keys. */
export type PresetColors = Readonly<Record<string, PresetColor>>

const inDisk = (color: string): PresetColor => ({ color, mode: beltModes.disk })

/** Presets that can't be changed. */
export const DEFAULT_CLASSIC_COLOR: PresetColors = {
  'c-color-1': inDisk('#FF0000'),
  'c-color-2': inDisk('#FF5610'),
  'c-color-3': inDisk('#FCE101'),
  'c-color-4': inDisk('#05E325'),
  'c-color-5': inDisk('#03F0D1'),
  'c-color-6': inDisk('#0167F3'),
}
/** The presets that each user can change. */
export const DEFAULT_CUSTOMIZE_COLOR: PresetColors = {
  'color-1': { color: '#FF0000', mode: beltModes.ring },
  'color-2': inDisk('#FF5610'),
  'color-3': inDisk('#FCE101'),
  'color-4': inDisk('#05E325'),
  CCT: { percent: 50, mode: beltModes.warmth },
  W: { percent: 50, mode: beltModes.white },
}

const isColor = (mode: number) => mode < beltModes.warmth
/** Whether a picker of this mode can change the preset: colours only change colours, and each white only its own kind. */
export const mayEdit = (key: string, mode: number): boolean => {
  const preset = DEFAULT_CUSTOMIZE_COLOR[key]
  return preset !== undefined && (isColor(mode) ? isColor(preset.mode) : preset.mode === mode)
}
