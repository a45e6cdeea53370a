import { NavigationContext } from '@react-navigation/native'
import { reaction, runInAction } from 'mobx'
import { use, useEffect } from 'react'
import { StatusBar } from 'react-native'
import {
  getQXColorScheme,
  getThemeColor,
  onColorScheme,
  type Scheme,
  useQXColorScheme,
} from '../../core/look/ColorSchemeUtil'
import { fullWindow } from '../../core/look/fullWindow'
import { StatusBarStyleManager } from '../../native/general'
import { phone } from '../../native/phone'

/** Height of the status bar, under which Android shows the app. 0 on iPhones and in browsers. */
export const statusBarHeight = phone.isAndroid ? (StatusBar.currentHeight ?? 0) : 0
/** Keeps a header below the status bar. No page uses it. */
export const statusBarWithNavBarStyle = phone.isAndroid ? { marginTop: statusBarHeight } : {}
/** Keeps tabs at the top of a page below the status bar. No page uses it. */
export const statusBarWithTabBarStyle = phone.isAndroid ? { paddingTop: statusBarHeight } : {}

/** The visible pages that set the colours of the status bar. The last one counts. */
const pages = new Map<object, { scheme: Scheme; color: string }>()

/** Makes the phone's clock and battery readable on the page that is in front. */
function updateStatusBar(): void {
  const page = [...pages.values()].at(-1)
  runInAction(() => (fullWindow.besideColor = page?.color))
  const scheme = fullWindow.isOn ? 'dark' : (page?.scheme ?? getQXColorScheme())
  if (phone.isAndroid) StatusBar.setBarStyle(scheme === 'dark' ? 'light-content' : 'dark-content')
  else StatusBarStyleManager.setColorScheme(scheme)
}

/** Keeps the status bar readable from now on. Returns how to stop. */
export function startStatusBar(): () => void {
  if (phone.isAndroid) {
    StatusBar.setBackgroundColor('transparent')
    StatusBar.setTranslucent(true)
  }
  updateStatusBar()
  const stops = [onColorScheme(updateStatusBar), reaction(() => fullWindow.isOn, updateStatusBar)]
  return () => stops.forEach((stop) => stop())
}

/**
 * While the page is in front, adapts the phone's status bar to the surrounding colour scheme, and the sides of a wide
 * window to `color`. Renders nothing.
 */
export function StatusBarScheme(props: { color?: string }): null {
  const scheme = useQXColorScheme()
  const { color = getThemeColor(scheme).appBackgroundColor } = props
  const navigation = use(NavigationContext)
  useEffect(() => {
    const key = {}
    const hide = () => void (pages.delete(key) && updateStatusBar())
    const show = () => {
      pages.set(key, { scheme, color })
      updateStatusBar()
    }
    if (navigation?.isFocused() ?? true) show()
    const stops = [navigation?.addListener('focus', show), navigation?.addListener('blur', hide)]
    return () => {
      hide()
      stops.forEach((stop) => stop?.())
    }
  }, [navigation, scheme, color])
  return null
}
