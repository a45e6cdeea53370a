import type { Scheme } from '../../core/look/ColorSchemeUtil'

/** Styles in the scheme that the caller names, else in the one in force. */
export function useStylesOf<T>(sheet: { use(): T; get(scheme?: Scheme): T }, theme: Scheme | undefined): T {
  const current = sheet.use()
  return theme ? sheet.get(theme) : current
}
