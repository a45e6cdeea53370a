import type { FunctionEntry, FunctionOption } from './model'

// Short forms for the parts of a `FunctionModel`.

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
