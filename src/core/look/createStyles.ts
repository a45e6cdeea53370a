import { StyleSheet, useWindowDimensions } from 'react-native'
import { getQXColorScheme, getThemeColor, type Scheme, type ThemeColors, useQXColorScheme } from './ColorSchemeUtil'
import { columnWidth } from './measures'
import { minLineHeight } from './type'

/**
 * Creates styles that depend on the colour scheme, the width of the screen or the language's line height. Components call
 * `use()`, which follows changes of these; `get()` reads the styles once.
 */
export function createStyles<T extends StyleSheet.NamedStyles<T>>(
  build: (colors: ThemeColors, scheme: Scheme) => T & StyleSheet.NamedStyles<any>,
): { use(): T; get(scheme?: Scheme): T } {
  const made = new Map<string, T>()
  const get = (scheme = getQXColorScheme()): T => {
    const key = `${scheme} ${columnWidth()} ${minLineHeight()}`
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
