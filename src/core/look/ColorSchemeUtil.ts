import { createContext, useContext, useSyncExternalStore } from 'react'
import { Appearance } from 'react-native'
import { DataStorageUtils } from '../storage/DataStorageUtils'
import { LanguageContext } from '../texts/LanguageContext'
import { currentTheme, type Scheme, type ThemeColors } from './theme'

const schemeKey = 'ColorSchemeLocalKey'

/** The scheme last applied; nothing until one was applied or loaded. */
export let localColorScheme: Scheme | undefined
const listeners = new Set<(scheme: Scheme) => void>()

/** Draws everything in this scheme without remembering it; the gallery shows both schemes at once this way. */
export function showColorScheme(scheme: Scheme): void {
  localColorScheme = scheme
  for (const listener of listeners) listener(scheme)
  Appearance.setColorScheme(scheme)
}

/**
 * The page reads this before any script of the app runs: a restart paints its first frame in the right scheme, and has
 * the texts and the types of the home's devices on their way.
 */
export function rememberForFirstPaint(what: 'scheme' | 'language' | 'families', value: string): void {
  if (typeof document === 'undefined') return
  try {
    localStorage.setItem(what, value)
  } catch {
    // private windows may refuse; it then shows a moment later
  }
}

/** Told of each change; answers how to stop. */
export function onColorScheme(listener: (scheme: Scheme) => void): () => void {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

/** Makes it the scheme in force for the whole app. */
export function setLocalColorScheme(scheme: Scheme): void {
  showColorScheme(scheme)
  rememberForFirstPaint('scheme', scheme)
  void DataStorageUtils.save(schemeKey, scheme)
}

/** Part of the launch: nothing is drawn before the stored scheme is known. */
export const schemeLoaded: Promise<void> = DataStorageUtils.get<Scheme>(schemeKey).then((stored) => {
  if (stored && !localColorScheme) showColorScheme(stored)
})

const phoneScheme = (): Scheme => (Appearance.getColorScheme() === 'dark' ? 'dark' : 'light')

export const getQXColorScheme = (): Scheme => localColorScheme ?? phoneScheme()

function subscribe(listener: () => void): () => void {
  listeners.add(listener)
  const phone = Appearance.addChangeListener(listener)
  return () => {
    listeners.delete(listener)
    phone.remove()
  }
}

/** For a part of the screen that is light or dark by itself, as a device's page that goes dark with its lamp. */
export const SchemeContext = createContext<Scheme | undefined>(undefined)

/** The scheme in force; the component renders again when it or the language changes. */
export function useQXColorScheme(): Scheme {
  useContext(LanguageContext)
  const around = useContext(SchemeContext)
  const scheme = useSyncExternalStore(subscribe, getQXColorScheme)
  return around ?? scheme
}

export const getThemeColor = (scheme: Scheme | 'no-preference'): ThemeColors =>
  currentTheme.themeColor[scheme === 'dark' ? 'dark' : 'light']

export { currentTheme, type Scheme, type ThemeColors }
