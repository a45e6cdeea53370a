import { LogUtil } from '../../../core/log/LogUtil'
import type { Thing } from '../../model/Thing'
import type { SceneOperationClass } from '../../scenes/sceneContract'
import type { SceneTemplate } from '../../templates/template'
import {
  anyValue,
  type FunctionEntry,
  type FunctionModel,
  type FunctionOption,
  type FunctionRule,
  type FunctionSection,
  isSet,
  type SectionName,
} from './model'

/** The scene operation for each type of function. Filled by `DynamicDeviceOperations.tsx`, which loads later. */
export const DynamicDeviceOperations: Record<string, SceneOperationClass> = {}

/** Whether a rule applies to this value. */
const holds = ({ predicate }: FunctionRule, value: unknown): boolean =>
  predicate === value || (predicate === anyValue && isSet(value))
/** The functions that scenes offer as conditions, or as actions. */
const getSection = (thing: Thing, isCondition: boolean): FunctionSection | undefined =>
  getModel(thing)[isCondition ? 'funcsForSceneCondition' : 'funcsForSceneTask']

/** The scene operation for a function. */
export const getDynamicDeviceOperation = (entry: FunctionEntry): SceneOperationClass | undefined =>
  DynamicDeviceOperations[entry.type]

/** The model of a device's functions. It is set when the state object is made, so that is read first. */
export function getModel(device?: Thing): FunctionModel {
  void device?.protocol
  return device?.dynamicDeviceJSON ?? {}
}
/** Finds a function in a device's model. */
export const getDynamicDeviceFunctionByKey = (key?: string, model?: FunctionModel): FunctionEntry | undefined =>
  key ? model?.functions?.find((entry) => entry.key === key) : undefined

/** Makes the scene conditions and actions of a device type from its model. */
export function DynamicDeviceScene(model: FunctionModel): SceneTemplate {
  if (!model.functions?.length) return {}
  const getOperations = (section: FunctionSection | undefined, takesColour: boolean) => {
    const found = (section?.functions ?? []).flatMap((key) => {
      const entry = getDynamicDeviceFunctionByKey(key, model)
      const Operation = entry && getDynamicDeviceOperation(entry)
      return Operation && (takesColour || entry.type !== 'color') ? [[key, Operation] as const] : []
    })
    return found.length ? Object.fromEntries(found) : undefined
  }
  const conditionOperations = getOperations(model.funcsForSceneCondition, false)
  const taskOperations = getOperations(model.funcsForSceneTask, true)
  return {
    ...(conditionOperations && { conditionOperations }),
    ...(taskOperations && { taskOperations }),
    meanWhile: false,
    customScene: model.customScene ?? false,
  }
}

/** Finds one of a function's options by its value. */
export const getOptionItemByFunctionOptionKey = (
  optionKey: unknown,
  entry?: FunctionEntry,
): FunctionOption | undefined => entry?.optionArray?.find(({ key }) => key === optionKey)

/** A function's label; with `useOptionName` that of its present option. */
export function getNameByFunctionNameKey(
  nameKey?: string,
  model?: FunctionModel,
  language = 'zh',
  entry?: FunctionEntry,
  value?: unknown,
): string | undefined {
  const labels = model?.localization?.[language]
  if (!nameKey || !labels) return undefined
  const option = entry?.useOptionName ? getOptionItemByFunctionOptionKey(value, entry) : undefined
  return labels[option?.nameKey ?? nameKey]
}

/** The rules about what a function's value does to others. */
export function getOperationRulesByFunctionKey(
  functionKey?: string,
  model?: FunctionModel,
  section: SectionName = 'funcsForSceneTask',
): FunctionRule[] | undefined {
  if (!functionKey || !model) return undefined
  return (model[section]?.rules ?? []).filter((rule) => rule.function === functionKey)
}

/** Whether the value of one function disables the function `targetKey`. The first rule that disables nothing ends the search. */
export function getDisableRuleByOperationRules(
  rules: readonly FunctionRule[],
  targetKey: string,
  value: unknown,
): boolean {
  for (const rule of rules) {
    if (!rule.disabledFunctions) return false
    if (rule.disabledFunctions.includes(targetKey) && holds(rule, value)) return true
  }
  return false
}

/** Whether the value of one function enables the function `targetKey`. No page uses it. */
export const getEnableRuleByOperationRules = (
  rules: readonly FunctionRule[],
  targetKey: string,
  value: unknown,
): boolean =>
  rules.some(({ enabledFunctions, predicate }) => enabledFunctions?.includes(targetKey) && predicate === value)

/** Whether scenes must set this function, as long as `flag` is true. No page uses it. */
export const getRequireRulesResult = (section: FunctionSection | undefined, key: string, flag: boolean): boolean =>
  flag && Boolean(section?.requiredFunctions?.includes(key))

/** The value that a function gets when another one changes. The last rule that applies decides, even if it doesn't name it. */
export const getChangedFunctionResult = (
  rules: readonly FunctionRule[] = [],
  functionKey: string,
  value: unknown,
): unknown =>
  rules
    .findLast((rule) => rule.changedFunctions?.length && holds(rule, value))
    ?.changedFunctions!.find((change) => change.function === functionKey)?.value

/** The functions that disable an operation, each with the values that do, by the operation's key. */
export type InitRules = Record<string, { key: string; value: unknown[] }[]>

/** The operations that are disabled in a new scene entry, each with the functions whose default values disable it. */
export function setOperationInitRules(thing: Thing, isCondition: boolean): InitRules | undefined {
  const rules = getSection(thing, isCondition)?.rules
  if (!rules?.length) return undefined
  const disabled: InitRules = {}
  for (const rule of rules) {
    const entry = getDynamicDeviceFunctionByKey(rule.function, thing.dynamicDeviceJSON)
    if (!entry || (entry.defaultValue ?? null) !== rule.predicate) continue
    for (const key of rule.disabledFunctions ?? []) {
      const entries = (disabled[key] ??= [])
      const own = entries.find((other) => other.key === entry.key)
      if (!own) entries.push({ key: entry.key, value: [rule.predicate] })
      else if (!own.value.includes(rule.predicate)) own.value.push(rule.predicate)
    }
  }
  return disabled
}

interface Choice {
  key: string
  value?: unknown
}
type Choices = readonly { key: string; disable?: boolean }[]

/** The functions of which one must be chosen, too: a fan that is turned on needs its speed or its mode. */
export function getMissingFunctions(
  thing: Thing,
  isCondition: boolean,
  operation: Choice,
  operations: Choices,
): readonly string[] {
  const rules = (getSection(thing, isCondition)?.rules ?? []).filter(
    ({ function: key, predicate }) =>
      key === operation.key && (predicate === operation.value || predicate === anyValue),
  )
  const isThere = (key: string) => operations.some((other) => other.key === key && other.disable === false)
  return rules.flatMap(({ requiredOneFunctions = [] }) =>
    requiredOneFunctions.some(isThere) ? [] : requiredOneFunctions,
  )
}
/** Whether no function is missing, see `getMissingFunctions`. */
export function verifySceneRequiredOneFunctions(
  thing: Thing,
  isCondition: boolean,
  operation: Choice,
  operations: Choices,
): boolean {
  try {
    return !getMissingFunctions(thing, isCondition, operation, operations).length
  } catch (error) {
    LogUtil.error('DynamicDeviceFunctions ', thing.uiid, ' ', (error as Error).message)
    return false
  }
}

/** A function's icon for this colour scheme. No page uses it. */
export function getIconSourceByFunctionKey(entry: FunctionEntry, theme: string): string | undefined {
  const { normalIconFunc, darkIconFunc, darkIconKey } = entry
  if (theme !== 'dark') return normalIconFunc
  return normalIconFunc ? darkIconKey : darkIconFunc
}

/** Whether the app can open plug-ins. No page uses it. */
export const isLocalDynamicLoading = (): boolean => true
