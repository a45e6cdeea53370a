import { StatusBar } from 'react-native'
import type { Scheme } from '../../core/look/ColorSchemeUtil'
import { phone } from '../../native/phone'

/** Android draws the app under its status bar; elsewhere, and in the browser, there is nothing to keep clear of. */
export const statusBarHeight = phone.isAndroid ? (StatusBar.currentHeight ?? 0) : 0
export const statusBarWithNavBarStyle = phone.isAndroid ? { marginTop: statusBarHeight } : {}
export const statusBarWithTabBarStyle = phone.isAndroid ? { paddingTop: statusBarHeight } : {}

export function setStatusBar(scheme: Scheme): void {
  if (!phone.isAndroid) return
  StatusBar.setBarStyle(scheme === 'dark' ? 'light-content' : 'dark-content')
  StatusBar.setBackgroundColor('transparent')
  StatusBar.setTranslucent(true)
}
