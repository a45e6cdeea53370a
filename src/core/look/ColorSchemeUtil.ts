import { createContext, useContext, useSyncExternalStore } from 'react'
import { Appearance } from 'react-native'
import { DataStorageUtils } from '../storage/DataStorageUtils'
import { StorageKeys } from '../storage/StorageKeys'
import { LanguageContext } from '../texts/LanguageContext'
import { currentTheme, type Scheme, type ThemeColors } from './theme'

const schemeKey = 'ColorSchemeLocalKey'
/** Stored values; any other value is dark. */
export const colorMode = { light: 1, followPhone: 3 }

/** The scheme last applied; nothing until one was applied or loaded. */
export let localColorScheme: Scheme | undefined
const listeners = new Set<(scheme: Scheme) => void>()

/** Gives what the browser draws itself, such as scroll bars, the scheme of the app. */
function colourDocument(): void {
  if (typeof document !== 'undefined' && localColorScheme) document.documentElement.style.colorScheme = localColorScheme
}

/** Shows everything that the app renders in this scheme. */
function applyScheme(scheme: Scheme): void {
  localColorScheme = scheme
  colourDocument()
  for (const listener of listeners) listener(scheme)
}

/** Shows the whole app in this scheme without storing it; the gallery shows both schemes this way. */
export function showColorScheme(scheme: Scheme): void {
  applyScheme(scheme)
  Appearance.setColorScheme(scheme)
}

/** Lets the phone's own scheme be read again: after `showColorScheme` the phone reports the app's scheme instead. */
export function unpinColorScheme(): void {
  Appearance.setColorScheme('unspecified')
  colourDocument()
}

/** Saves a value that the browser's page reads before the app's scripts run, to begin with the right colours and texts. */
export function rememberForFirstPaint(what: 'scheme' | 'followsPhone' | 'language', value: string): void {
  if (typeof document === 'undefined') return
  try {
    localStorage.setItem(what, value)
  } catch {
    // private windows may refuse; it then shows a moment later
  }
}

/** Calls `listener` with each new scheme. Returns a function that stops this. */
export function onColorScheme(listener: (scheme: Scheme) => void): () => void {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

/** Applies a scheme to the whole app and stores it. `isPhones`: the scheme is the phone's own, which the app follows. */
export function setLocalColorScheme(scheme: Scheme, isPhones = false): void {
  if (isPhones) applyScheme(scheme)
  else showColorScheme(scheme)
  rememberForFirstPaint('scheme', scheme)
  rememberForFirstPaint('followsPhone', isPhones ? 'yes' : '')
  void DataStorageUtils.save(schemeKey, scheme)
}

/** Resolves when the scheme of the last run, or the phone's own, is applied. The launch waits for it. */
export const schemeLoaded: Promise<void> = Promise.all([
  DataStorageUtils.get<Scheme>(schemeKey),
  DataStorageUtils.get<number>(StorageKeys.COLOE_SCHEME_MODEL_LOCALKEY),
]).then(([stored, mode]) => {
  const phones = mode === colorMode.followPhone && Appearance.getColorScheme()
  const scheme = phones === 'dark' || phones === 'light' ? phones : stored
  if (scheme && !localColorScheme) applyScheme(scheme)
})

const phoneScheme = (): Scheme => (Appearance.getColorScheme() === 'dark' ? 'dark' : 'light')

/** The scheme of the app now. Components use `useQXColorScheme`. */
export const getQXColorScheme = (): Scheme => localColorScheme ?? phoneScheme()

/** Calls the listener when the scheme of the app or of the phone changes. Returns a function that stops this. */
function onSchemeChange(listener: () => void): () => void {
  listeners.add(listener)
  const phone = Appearance.addChangeListener(listener)
  return () => {
    listeners.delete(listener)
    phone.remove()
  }
}

/** Sets another scheme for a part of the screen, such as the page of a lamp, which goes dark when the lamp is off. */
export const SchemeContext = createContext<Scheme | undefined>(undefined)

/** The scheme in force; the component renders again when it or the language changes. */
export function useQXColorScheme(): Scheme {
  useContext(LanguageContext)
  const around = useContext(SchemeContext)
  const scheme = useSyncExternalStore(onSchemeChange, getQXColorScheme)
  return around ?? scheme
}

/** The colours of a scheme. */
export const getThemeColor = (scheme: Scheme | 'no-preference'): ThemeColors =>
  currentTheme.themeColor[scheme === 'dark' ? 'dark' : 'light']

export { currentTheme, type Scheme, type ThemeColors }
