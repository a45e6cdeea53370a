import type { Scheme } from '../../core/look/ColorSchemeUtil'

/** The styles for a given colour scheme; by default for the present one. */
export function useStylesOf<T>(sheet: { use(): T; get(scheme?: Scheme): T }, theme: Scheme | undefined): T {
  const current = sheet.use()
  return theme ? sheet.get(theme) : current
}
