import type { FunctionEntry, FunctionOption, FunctionRule } from './model'

export const option = (key: unknown, nameKey: string): FunctionOption => ({ key, nameKey })
export const yesNo = (key: string, nameKey: string, yes = 'SWITCH_ON', no = 'SWITCH_OFF'): FunctionEntry => ({
  key,
  type: 'boolean',
  nameKey,
  optionArray: [option(true, yes), option(false, no)],
})
export const choice = (
  key: string,
  nameKey: string,
  options: Record<string, string>,
  defaultValue?: string,
): FunctionEntry => ({
  key,
  type: 'enum',
  nameKey,
  optionArray: Object.entries(options).map(([value, name]) => option(value, name)),
  ...(defaultValue !== undefined && { defaultValue }),
})
export const amount = (key: string, nameKey: string, range: Partial<FunctionEntry> = {}): FunctionEntry => ({
  key,
  type: 'number',
  nameKey,
  ...range,
})
export const controls = (...keys: string[]) => keys.map((key) => ({ key, interactiveType: 'control' }))
export const deviceIcon = {
  normalIconKey: 'functionICon/deviceIcon.png',
  darkIconKey: 'functionICon/deviceIcon_dark.png',
}
export const noIcon = { normalIconKey: '', darkIconKey: '' }

export const startup = { on: 'START_UP_ON', off: 'START_UP_OFF', stay: 'START_UP_STAY' }
export const clears = (key: string, predicate: unknown, other: string): FunctionRule => ({
  function: key,
  predicate,
  changedFunctions: [{ function: other, value: null }],
})

export const withAnswer = { ASYNC: 102 }
export const event = (key: string): FunctionEntry => ({
  key,
  type: 'event',
  nameKey: key,
  value: true,
  extra: { [key]: true, ...withAnswer },
})
