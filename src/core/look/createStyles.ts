import { StyleSheet, useWindowDimensions } from 'react-native'
import { getQXColorScheme, getThemeColor, type Scheme, type ThemeColors, useQXColorScheme } from './ColorSchemeUtil'
import { columnWidth } from './measures'
import { leastLine } from './type'

/**
 * Styles that depend on the scheme, the width of the screen or the height of letters: made when first used, kept for
 * each set of the three. `use()` in a component follows them; `get()` reads them once.
 */
export function createStyles<T extends StyleSheet.NamedStyles<T>>(
  build: (colors: ThemeColors, scheme: Scheme) => T & StyleSheet.NamedStyles<any>,
): { use(): T; get(scheme?: Scheme): T } {
  const made = new Map<string, T>()
  const get = (scheme = getQXColorScheme()): T => {
    const key = `${scheme} ${columnWidth()} ${leastLine()}`
    let styles = made.get(key)
    if (!styles) made.set(key, (styles = StyleSheet.create(build(getThemeColor(scheme), scheme)) as T))
    return styles
  }
  return {
    get,
    use() {
      useWindowDimensions()
      return get(useQXColorScheme())
    },
  }
}
