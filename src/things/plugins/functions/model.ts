import type { TextKey } from '../../../core/texts/I18n'
import type { Params } from '../../templates/template'

export interface FunctionOption {
  key: unknown
  nameKey: string
}
/** One function of a device: a key of its state, and what it may be. */
export interface FunctionEntry {
  key: string
  type: string
  nameKey: string
  defaultValue?: unknown
  optionArray?: FunctionOption[]
  min?: number
  max?: number
  step?: number
  /** The device counts in smaller units: what is shown times this. */
  multiple?: number
  unit?: string
  icon?: { normalIconKey?: string; darkIconKey?: string }
  normalIconFunc?: string
  darkIconFunc?: string
  darkIconKey?: string
  /** What an event sends. */
  value?: unknown
  /** Goes along with the function. */
  extra?: Params
  useOptionName?: boolean
  /** "cct": how warm a white is, no colour. */
  colorType?: string
  /** A choice can be changed, but not taken back. */
  disallowEmpty?: boolean
}
/** What one function does to others while a scene is edited. */
export interface FunctionRule {
  function: string
  predicate: unknown
  disabledFunctions?: string[]
  enabledFunctions?: string[]
  requiredOneFunctions?: string[]
  requireFunctions?: string[]
  changedFunctions?: { function: string; value: unknown }[]
}
export interface FunctionSection {
  functions: string[]
  rules?: FunctionRule[]
  requiredFunctions?: string[]
  requireFunctions?: string[]
  needExtraParams?: boolean
}
export type SectionName = 'funcsForSceneCondition' | 'funcsForSceneTask'

/** How a device that a plug-in serves describes itself. */
export interface FunctionModel extends Params {
  version?: string
  minAppVersion?: string
  size?: number
  thingCategory?: string
  communicatePriority?: string[]
  requestPriority?: Record<string, number>
  icon?: { normalIconKey: string; darkIconKey: string }
  functions?: FunctionEntry[]
  funcsForSceneCondition?: FunctionSection
  funcsForSceneTask?: FunctionSection
  funcsForTimer?: FunctionSection
  funcsForSetting?: string[]
  moreFuncs?: { key: string; interactiveType: string }[]
  statusFuncs?: {
    functions: string[]
    showOnListItem?: boolean
    showOnPalaceItem?: boolean
    hiddenWhenInGroup?: boolean
  }
  switchFuncs?: Params
  customScene?: boolean
  localization?: Record<string, Record<string, string>>
  /** Names for which the app has words of its own, which its page of the type uses too. */
  texts?: Partial<Record<string, TextKey>>
  /** In seconds. */
  otaDuration?: number
}

/** Stands in a rule for any value. */
export const anyValue = '$NON_NULL'
