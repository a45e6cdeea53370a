import { CommonActions, createNavigationContainerRef, StackActions } from '@react-navigation/native'
import { AppEventEmitter } from '../events/AppEventEmitter'
import type { Routes, ScreenNavigation } from '../module'

export { NavigationStore } from './NavigationStore'

/** The app's navigator, for code outside React. */
export const navigationRef = createNavigationContainerRef<Record<string, object | undefined>>()

type Params<R> = R extends keyof Routes ? [params?: Routes[R]] : [params?: object]

/** The first screen of each tab, with its tab. Navigating to one never opens a second copy. */
export const tabOfScreen = new Map<string, string>()

function navigate(routeName: string, params?: object): void {
  if (!navigationRef.isReady()) return
  const tab = tabOfScreen.get(routeName)
  const inTab = { screen: tab, params: { screen: routeName, params, pop: true } }
  navigationRef.dispatch(tab ? CommonActions.navigate('Home', inTab) : CommonActions.navigate(routeName, params))
}
/** Opens a screen from anywhere, also from code outside React. */
export const globalNavigate = <R extends string>(routeName: R, ...[params]: Params<R>): void =>
  navigate(routeName, params as object | undefined)
/** Like `globalNavigate`, but always opens a new screen on top. */
export function globalPush<R extends string>(routeName: R, ...[params]: Params<R>): void {
  if (navigationRef.isReady()) navigationRef.dispatch(StackActions.push(routeName, params as object | undefined))
}

/** Reports whether the message centre is in front. That screen sets the function while it exists. */
export const messageHome = { isFocused: (): boolean => false }
const pageSettleTime = 200

/**
 * Opens the screen for a push notice. If the message centre is in front, only its tab changes: use `globalNavigate`
 * for screens that must open in any case.
 */
export function dispatchNotifyNavigate<R extends 'MessageHomeScreen' | 'SceneLogHistoryList'>(
  routeName: R,
  ...[params]: Params<R>
): void {
  const changeTab = () => AppEventEmitter.emit(AppEventEmitter.EVENT.CHANGE_MESSAGE_TAB_PAGE, params)
  if (messageHome.isFocused()) return changeTab()
  navigate(routeName, params as object | undefined)
  setTimeout(changeTab, pageSettleTime)
}

/** Goes back to a screen further down in the stack and closes those above it. */
export function goBackWithRouteName(navigation: ScreenNavigation, routeName: string): void {
  ;(navigation as ScreenNavigation & { popTo(name: string): void }).popTo(routeName)
}

/** Closes the screen with this route key and all above it; without a key, only the screen in front. */
export function closeFrom(navigation: ScreenNavigation, key?: string): void {
  const { routes } = (navigation as ScreenNavigation & { getState(): { routes: { key: string }[] } }).getState()
  const place = key ? routes.findIndex((route) => route.key === key) : -1
  navigation.pop(place < 0 ? 1 : routes.length - place)
}

/** Goes back to the first screen of the stack. False when it is in front already. */
export function closeAll(navigation: ScreenNavigation): boolean {
  const { index } = (navigation as ScreenNavigation & { getState(): { index: number } }).getState()
  if (index > 0) navigation.popToTop()
  return index > 0
}

/** Reads in the next tick, when the tracked route names are up to date. */
const readNextTick = <T>(read: () => T): Promise<T> => new Promise((done) => setTimeout(() => done(read()), 0))

/** Keeps the names of the current and the previous screen. */
export const RouteNameTracker = {
  preRouteName: '',
  currentRouteName: '',
  setPreRouteName(name: string): void {
    this.preRouteName = name
  },
  setCurrentRouteName(name: string): void {
    this.currentRouteName = name
  },
  getPreRouteName: (): Promise<string> => readNextTick(() => RouteNameTracker.preRouteName),
  getCurrentRouteName: (): Promise<string> => readNextTick(() => RouteNameTracker.currentRouteName),
}
