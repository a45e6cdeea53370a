import { createContext, useContext } from 'react'
import { getThemeColor, type Scheme, type ThemeColors } from '../../core/look/ColorSchemeUtil'

/** A device's page is light or dark by itself: it lights up with a lamp. What stands on it follows. */
export const PageScheme = createContext<Scheme>('light')

export const usePageColors = (): ThemeColors => getThemeColor(useContext(PageScheme))

/** Styles made with `createStyles`, as the page wants them. */
export function usePageStyles<T>(sheet: { use(): T; get(scheme?: Scheme): T }): T {
  sheet.use() // follows the width of the screen
  return sheet.get(useContext(PageScheme))
}
