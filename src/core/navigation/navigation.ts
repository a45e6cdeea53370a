import { CommonActions, createNavigationContainerRef, StackActions } from '@react-navigation/native'
import type { Routes } from '../module'

export const navigationRef = createNavigationContainerRef<Record<string, object | undefined>>()

type Params<R> = R extends keyof Routes ? [params?: Routes[R]] : [params?: object]

/** Opens a screen from anywhere, also from code outside React. */
export function globalNavigate<R extends string>(routeName: R, ...[params]: Params<R>): void {
  if (navigationRef.isReady()) navigationRef.dispatch(CommonActions.navigate(routeName, params as object | undefined))
}
/** The same, always as a new screen on top. */
export function globalPush<R extends string>(routeName: R, ...[params]: Params<R>): void {
  if (navigationRef.isReady()) navigationRef.dispatch(StackActions.push(routeName, params as object | undefined))
}

/** Where to go once a signed-in user is confirmed. */
export const NavigationStore = {
  afterAuthRoute: { route: 'AppNavigator', params: {} as object },
  setAfterAuthRoute(route = 'AppNavigator', params: object = {}): void {
    this.afterAuthRoute = { route, params }
  },
}

/** Route changes land on the next turn; readers wait for it. */
const settled = <T>(read: () => T): Promise<T> => new Promise((done) => setTimeout(() => done(read()), 0))

export const RouteNameTracker = {
  preRouteName: '',
  currentRouteName: '',
  setPreRouteName(name: string): void {
    this.preRouteName = name
  },
  setCurrentRouteName(name: string): void {
    this.currentRouteName = name
  },
  getPreRouteName: (): Promise<string> => settled(() => RouteNameTracker.preRouteName),
  getCurrentRouteName: (): Promise<string> => settled(() => RouteNameTracker.currentRouteName),
}
