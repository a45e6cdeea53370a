import { useSyncExternalStore } from 'react'
import { Appearance, useColorScheme } from 'react-native'
import { DataStorageUtils } from '../storage/DataStorageUtils'
import { currentTheme, type Scheme, type ThemeColors } from './theme'

const schemeKey = 'ColorSchemeLocalKey'

/** The scheme last applied; nothing until one was applied or loaded. */
export let localColorScheme: Scheme | undefined
const listeners = new Set<(scheme: Scheme) => void>()

function apply(scheme: Scheme): void {
  localColorScheme = scheme
  for (const listener of listeners) listener(scheme)
  Appearance.setColorScheme?.(scheme)
  rememberForFirstPaint(scheme)
}

/** The page reads this before any script of the app runs, so that a restart paints its first frame in the right scheme. */
function rememberForFirstPaint(scheme: Scheme): void {
  if (typeof document === 'undefined') return
  document.documentElement.style.colorScheme = scheme
  try {
    localStorage.setItem('scheme', scheme)
  } catch {
    // private windows may refuse; the scheme then shows a moment later
  }
}

/** Makes it the scheme in force for the whole app. */
export function setLocalColorScheme(scheme: Scheme): void {
  apply(scheme)
  void DataStorageUtils.save(schemeKey, scheme)
}

/** Part of the launch: nothing is drawn before the stored scheme is known. */
export const schemeLoaded: Promise<void> = DataStorageUtils.get<Scheme>(schemeKey).then((stored) => {
  if (stored && !localColorScheme) apply(stored)
})

const phoneScheme = (): Scheme => (Appearance.getColorScheme() === 'dark' ? 'dark' : 'light')

export const getQXColorScheme = (): Scheme => localColorScheme ?? phoneScheme()

const subscribe = (listener: () => void) => {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

/** The scheme in force; the component renders again when it changes. */
export function useQXColorScheme(): Scheme {
  const phone = useColorScheme() === 'dark' ? 'dark' : 'light'
  const local = useSyncExternalStore(subscribe, () => localColorScheme)
  return local ?? phone
}

export const getThemeColor = (scheme: Scheme | 'no-preference'): ThemeColors =>
  currentTheme.themeColor[scheme === 'dark' ? 'dark' : 'light']

export { currentTheme, type Scheme, type ThemeColors }
