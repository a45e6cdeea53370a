import type { FunctionEntry, FunctionOption } from './model'

// Short forms for a `FunctionModel`, which describes what a device can do and report.

export const option = (key: unknown, nameKey: string): FunctionOption => ({ key, nameKey })
/** A function that is on or off. */
export const yesNo = (key: string, nameKey: string, yes = 'SWITCH_ON', no = 'SWITCH_OFF'): FunctionEntry => ({
  key,
  type: 'boolean',
  nameKey,
  optionArray: [option(true, yes), option(false, no)],
})
/** A function with several options: their values, each with the key of its name. */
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
/** A function that is a number. */
export const amount = (key: string, nameKey: string, range: Partial<FunctionEntry> = {}): FunctionEntry => ({
  key,
  type: 'number',
  nameKey,
  ...range,
})
/** The functions for which the device's page has a control. */
export const controls = (...keys: string[]) => keys.map((key) => ({ key, interactiveType: 'control' }))
export const deviceIcon = {
  normalIconKey: 'functionICon/deviceIcon.png',
  darkIconKey: 'functionICon/deviceIcon_dark.png',
}
