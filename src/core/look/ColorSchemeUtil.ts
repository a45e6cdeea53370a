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

/** What the browser draws itself, such as scroll bars, has the scheme of the app. */
function colourDocument(): void {
  if (typeof document !== 'undefined' && localColorScheme) document.documentElement.style.colorScheme = localColorScheme
}

function draw(scheme: Scheme): void {
  localColorScheme = scheme
  colourDocument()
  for (const listener of listeners) listener(scheme)
}

/** Draws everything in this scheme without remembering it; the gallery shows both schemes at once this way. */
export function showColorScheme(scheme: Scheme): void {
  draw(scheme)
  Appearance.setColorScheme(scheme)
}

/** While the app has set a scheme, it can't read the phone's own, nor hear when that changes. */
export function unpinColorScheme(): void {
  Appearance.setColorScheme('unspecified')
  colourDocument()
}

/**
 * The page reads this before any script of the app runs: a restart paints its first frame in the right scheme, and has
 * the texts on their way.
 */
export function rememberForFirstPaint(what: 'scheme' | 'followsPhone' | 'language', value: string): void {
  if (typeof document === 'undefined') return
  try {
    localStorage.setItem(what, value)
  } catch {
    // private windows may refuse; it then shows a moment later
  }
}

/** Calls back at each change; answers how to stop. */
export function onColorScheme(listener: (scheme: Scheme) => void): () => void {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

/** Makes it the scheme in force for the whole app. `isPhones`: the phone has it by itself. */
export function setLocalColorScheme(scheme: Scheme, isPhones = false): void {
  if (isPhones) draw(scheme)
  else showColorScheme(scheme)
  rememberForFirstPaint('scheme', scheme)
  rememberForFirstPaint('followsPhone', isPhones ? 'yes' : '')
  void DataStorageUtils.save(schemeKey, scheme)
}

/** Part of the launch: nothing is drawn before the scheme is known. The phone may have changed its own since the last start. */
export const schemeLoaded: Promise<void> = Promise.all([
  DataStorageUtils.get<Scheme>(schemeKey),
  DataStorageUtils.get<number>(StorageKeys.COLOE_SCHEME_MODEL_LOCALKEY),
]).then(([stored, mode]) => {
  const phones = mode === colorMode.followPhone && Appearance.getColorScheme()
  const scheme = phones === 'dark' || phones === 'light' ? phones : stored
  if (scheme && !localColorScheme) draw(scheme)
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
