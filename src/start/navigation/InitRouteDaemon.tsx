import type { InitialState } from '@react-navigation/native'
import { useEffect } from 'react'
import { View } from 'react-native'
import { AppLauncher } from '../../core/launch/AppLauncher'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import type { ScreenNavigation } from '../../core/module'
import { NavigationStore } from '../../core/navigation/navigation'
import { DataStore } from '../../core/session/DataStore'

/** The first page after the introduction: the app if the user is signed in, else the sign-in. */
export function getEntrance(): { route: string; params?: object } {
  return DataStore.currentUserStore?.at ? NavigationStore.afterAuthRoute : { route: 'AuthNavigator' }
}

/** The app's first page: the introduction for new users, a short guide for users of an older version, else the entrance. */
export function getFirstRoute(): { route: string; params?: object } {
  const { settingStore, currentUserStore } = DataStore
  // deleting an account also forgets that the introduction was seen; a signed-in user doesn't need it
  if (!settingStore?.showedViewPage) return currentUserStore?.at ? getEntrance() : { route: 'ViewPageScreen' }
  if (!settingStore.showAppGuide5_0) return { route: 'AppGuideNavigator' }
  return getEntrance()
}

/** The first route of an app whose stores are loaded before it is rendered. */
export function getFirstState(): InitialState | undefined {
  if (!AppLauncher.hasFinished()) return undefined
  const { route: name, params } = getFirstRoute()
  return { routes: [{ name, ...(params && { params }) }] }
}

/** The first screen if the app is rendered before its stores are loaded: empty, and replaced once they are. */
export function InitRouteDaemon({ navigation }: { navigation: ScreenNavigation }) {
  const colors = getThemeColor(useQXColorScheme())
  useEffect(() => {
    void AppLauncher.waitForLauch().then(() => {
      const { route, params } = getFirstRoute()
      navigation.navigate(route, params)
    })
  }, [navigation])
  return <View style={{ flex: 1, backgroundColor: colors.appBackgroundColor }} />
}
