import type { TextKey } from '../../../core/texts/I18n'
import type { Params } from '../../templates/template'

/** One of a function's possible values, and the key of its name. */
export interface FunctionOption {
  key: unknown
  nameKey: string
}
/** One function of a device: the key in its state, and its possible values. */
export interface FunctionEntry {
  key: string
  type: string
  nameKey: string
  defaultValue?: unknown
  optionArray?: FunctionOption[]
  min?: number
  max?: number
  step?: number
  /** The device's number is the shown one times this. */
  multiple?: number
  unit?: string
  icon?: { normalIconKey?: string; darkIconKey?: string }
  /** The function's icons. `darkIconKey` goes with `normalIconFunc`. */
  normalIconFunc?: string
  darkIconFunc?: string
  darkIconKey?: string
  /** The value that is sent for a function of the type 'event'. */
  value?: unknown
  /** Params that are sent together with the function. */
  extra?: Params
  /** Names the function by its present option. */
  useOptionName?: boolean
  /** "cct": a white from warm to cold in place of a colour. */
  colorType?: string
  /** A choice can be changed, but not taken back. */
  disallowEmpty?: boolean
}
/** How the value `predicate` of one function affects others while a scene is edited. */
export interface FunctionRule {
  function: string
  predicate: unknown
  disabledFunctions?: string[]
  enabledFunctions?: string[]
  /** One of these must be chosen, too. */
  requiredOneFunctions?: string[]
  /** All of these should be chosen, too. The app doesn't check it. */
  requireFunctions?: string[]
  changedFunctions?: { function: string; value: unknown }[]
}
/** The functions that scenes or timers offer, with their rules. */
export interface FunctionSection {
  functions: string[]
  rules?: FunctionRule[]
  /** The functions that can't be left out. Models use either name. */
  requiredFunctions?: string[]
  requireFunctions?: string[]
  /** Scenes also send the function's `extra`. */
  needExtraParams?: boolean
}
/** The functions for scene conditions, or for scene actions. */
export type SectionName = 'funcsForSceneCondition' | 'funcsForSceneTask'

/** The functions of a device type that a plug-in serves, with their texts and rules. */
export interface FunctionModel extends Params {
  version?: string
  minAppVersion?: string
  /** How many channels the device has. */
  size?: number
  /** The name of the device's picture in `iconTypes`. */
  thingCategory?: string
  /** How the device is connected, such as "wifi" or "zigbee". */
  communicatePriority?: string[]
  /** The ways to send it commands, each with its rank; the lowest is tried first. */
  requestPriority?: Record<string, number>
  icon?: { normalIconKey: string; darkIconKey: string }
  functions?: FunctionEntry[]
  funcsForSceneCondition?: FunctionSection
  funcsForSceneTask?: FunctionSection
  funcsForTimer?: FunctionSection
  funcsForSetting?: string[]
  /** The functions for which the device's page has a control. */
  moreFuncs?: { key: string; interactiveType: string }[]
  /** The functions whose state is shown below the device's name: in rows (`ListItem`), on cards (`PalaceItem`). */
  statusFuncs?: {
    functions: string[]
    showOnListItem?: boolean
    showOnPalaceItem?: boolean
    hiddenWhenInGroup?: boolean
  }
  /** A field of the model that this app doesn't use. */
  switchFuncs?: Params
  /** The plug-in has a page of its own for scenes. */
  customScene?: boolean
  localization?: Record<string, Record<string, string>>
  /** Names for which the app has texts of its own. */
  texts?: Partial<Record<string, TextKey>>
  /** How long a firmware update may take, in seconds. */
  otaDuration?: number
}

/** Means any value in a rule. */
export const anyValue = '$NON_NULL'
export const isSet = (value: unknown): boolean => value !== null && value !== undefined
