import { useEffect } from 'react'
import { View } from 'react-native'
import { AppLauncher } from '../../core/launch/AppLauncher'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import type { ScreenNavigation } from '../../core/module'
import { NavigationStore } from '../../core/navigation/navigation'
import { DataStore } from '../../core/session/DataStore'

/** Where a user goes who has seen the introduction: into the app when signed in, else to the sign-in. */
export function getEntrance(): { route: string; params?: object } {
  return DataStore.currentUserStore?.at ? NavigationStore.afterAuthRoute : { route: 'AuthNavigator' }
}

/** Newcomers get the first-launch pages; who knows an older Orvane gets the short guide to this one. */
export function getFirstRoute(): { route: string; params?: object } {
  const { settingStore } = DataStore
  if (!settingStore?.showedViewPage) return { route: 'ViewPageScreen' }
  if (!settingStore.showAppGuide5_0) return { route: 'AppGuideNavigator' }
  return getEntrance()
}

/** The first screen of every start: empty, and gone as soon as the stores are loaded. */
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
