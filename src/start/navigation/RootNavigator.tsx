import { type NavigationAction, ThemeProvider, useTheme } from '@react-navigation/native'
import type { ComponentType } from 'react'
import { View } from 'react-native'
import { LogUtil } from '../../core/log/LogUtil'
import type { ScreenProps } from '../../core/module'
import { globalNavigate, navigationRef } from '../../core/navigation/navigation'
import { getSlot } from '../../core/registry'
import type { RootScreen } from '../../core/slots'
import { InitRouteDaemon } from './InitRouteDaemon'
import { lazyScreen } from './lazyScreen'
import { createSwitchNavigator, createTabsNavigator } from './navigators'
import { getScreen, getStackScreens, Stack, stackOptions } from './screens'
import { TabBar } from './TabBar'
import { getTabs, type Tab } from './tabs'

const Root = createSwitchNavigator()
const Tabs = createTabsNavigator()

/** Makes a tab's first screen, with the tab bar below it. */
function withTabBar({ name, root }: Tab): ComponentType<any> {
  const Screen = getScreen(root)
  return function TabRoot(props: ScreenProps<any>) {
    return (
      <View style={{ flex: 1 }}>
        <View style={{ flex: 1 }}>
          <Screen {...props} />
        </View>
        <TabBar current={name} navigation={props.navigation} />
      </View>
    )
  }
}

/** Makes the navigation stack of a tab: its first screen, and above it any screen of the app. */
function createTabStack(tab: Tab): ComponentType {
  let First: ComponentType<any> | undefined
  const first = <Stack.Screen key={tab.root} name={tab.root} getComponent={() => (First ??= withTabBar(tab))} />
  return () => (
    <Stack.Navigator initialRouteName={tab.root} screenOptions={stackOptions}>
      {[first, ...getStackScreens().filter(({ key }) => key !== tab.root)]}
    </Stack.Navigator>
  )
}

let tabScreens: React.JSX.Element[] | undefined
const getTabScreens = () =>
  (tabScreens ??= getTabs().map((tab) => (
    <Tabs.Screen key={tab.name} name={tab.name} component={createTabStack(tab)} />
  )))

/** The app's tabs. */
const Home = () => <Tabs.Navigator>{getTabScreens()}</Tabs.Navigator>

/** The app for a signed-in user. */
const AppNavigator = () => (
  <Stack.Navigator screenOptions={stackOptions}>
    <Stack.Screen name="Home" component={Home} />
  </Stack.Navigator>
)

/** The sign-in, and the pages that it leads to. */
const AuthNavigator = () => (
  <Stack.Navigator initialRouteName="LoginScreen" screenOptions={stackOptions}>
    {getStackScreens()}
  </Stack.Navigator>
)

/** The pages for new users and for users of an older version. They are shown once, so their code is loaded only then. */
const guidePages = {
  newUser: () => import('../guide/ViewPageScreen'),
  olderVersion: () => import('../guide/AppGuideScreen'),
}
const guides: Partial<Record<keyof typeof guidePages, ComponentType>> = {}
const getGuide = (name: keyof typeof guidePages) => () => (guides[name] ??= lazyScreen(guidePages[name]))

/** The guide for users of an older version. */
const AppGuideNavigator = () => (
  <Stack.Navigator screenOptions={stackOptions}>
    <Stack.Screen name="AppGuide" getComponent={getGuide('olderVersion')} />
  </Stack.Navigator>
)

/** Makes the transparent page that a module shows above the app. New params mount it anew. */
function createRootPage({ load }: RootScreen): ComponentType<any> {
  const Screen = lazyScreen(load)
  return function StandAlone({ route: { params } }: ScreenProps<any>) {
    const theme = useTheme()
    return (
      <ThemeProvider value={{ ...theme, colors: { ...theme.colors, background: 'transparent' } }}>
        <Stack.Navigator key={JSON.stringify(params)} screenOptions={stackOptions}>
          <Stack.Screen name="StandAlone" component={Screen} initialParams={params} />
        </Stack.Navigator>
      </ThemeProvider>
    )
  }
}
const rootPages = new Map<string, ComponentType<any>>()
const getRootPage = (page: RootScreen) => () => {
  if (!rootPages.has(page.route)) rootPages.set(page.route, createRootPage(page))
  return rootPages.get(page.route)!
}

/** A page above the app can't open the app's pages itself: this goes back to the app first, and opens the page there. */
export function onUnhandledAction(action: NavigationAction): void {
  const state = navigationRef.getRootState()
  const isOverApp = getSlot('rootScreens').some(({ route }) => route === state?.routes[state.index]!.name)
  const asksForPage = 'name' in (action.payload ?? {})
  if (!isOverApp || !asksForPage) return LogUtil.warn('no such page: ', action.type)
  globalNavigate('AppNavigator')
  setTimeout(() => navigationRef.dispatch(action), 0) // the app's navigator may just be mounting
}

/** The app's top level: one of these at a time, without a way back. Only a widget's page lies over the app. */
export const RootNavigator = () => (
  <Root.Navigator initialRouteName="InitRouteDaemon">
    <Root.Screen name="InitRouteDaemon" component={InitRouteDaemon} />
    <Root.Screen name="AppNavigator" component={AppNavigator} options={{ stays: true }} />
    <Root.Screen name="AuthNavigator" component={AuthNavigator} />
    <Root.Screen name="ViewPageScreen" getComponent={getGuide('newUser')} />
    <Root.Screen name="AppGuideNavigator" component={AppGuideNavigator} />
    {getSlot('rootScreens').map((page) => (
      <Root.Screen key={page.route} name={page.route} getComponent={getRootPage(page)} options={{ liesOver: true }} />
    ))}
  </Root.Navigator>
)
