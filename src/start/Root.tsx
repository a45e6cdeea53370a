/*
 * Draws the frame in which pages appear: a background, a centred column of limited width, then the
 * layers for safe areas, language, keyboard and overlays, and innermost the navigation. The colour
 * scheme is turned into one theme, which colours both the background and the navigation. The
 * navigation reports back through trackRoute, when it is ready and after state changes, and so
 * keeps RouteNameTracker in step with what is shown. The error boundary sits inside the overlay
 * host, so an error while pages render replaces the navigation but leaves the host mounted.
 */
import { DarkTheme, DefaultTheme, NavigationContainer, type Theme } from '@react-navigation/native'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useMemo, useState } from 'react'
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { trackScreen } from '../connectivity/statistics/GAEventUtil'
import { getThemeColor, type Scheme, useQXColorScheme } from '../core/look/ColorSchemeUtil'
import { getFirstMetrics } from '../core/look/firstMetrics'
import { fullWindow } from '../core/look/fullWindow'
import { maxColumnWidth } from '../core/look/measures'
import { navigationRef, RouteNameTracker } from '../core/navigation/navigation'
import { I18n } from '../core/texts/I18n'
import { LanguageRoot } from '../core/texts/LanguageRoot'
import { OverlayHost } from '../ui/overlays/OverlayHost'
import { useOnePress } from '../ui/overlays/useOnePress'
import { PermissionExplanation } from '../ui/permissions/PermissionExplanation'
import { ErrorBoundary } from '../ui/small/ErrorBoundary'
import { GestureRoot } from './GestureRoot'
import { BrokenPage } from './navigation/BrokenPage'
import { getFirstState } from './navigation/InitRouteDaemon'
import { onUnhandledAction, RootNavigator } from './navigation/RootNavigator'

function getTheme(scheme: Scheme): Theme {
  const base = scheme === 'dark' ? DarkTheme : DefaultTheme
  const { highLightTextColor, appBackgroundColor, itemBackgroundColor, textColor, separatorColor } =
    getThemeColor(scheme)
  // The library's colours come first, so that the five below override them and those not named
  // here stay defined.
  const colors = {
    ...base.colors,
    primary: highLightTextColor,
    background: appBackgroundColor,
    card: itemBackgroundColor,
    text: textColor,
    border: separatorColor,
  }
  return { ...base, colors }
}

/** Reports the screen that is now shown to the statistics. */
function trackRoute(): void {
  const { name, params } = navigationRef.getCurrentRoute() ?? {}
  // State changes also arrive when only the params differ. Going from one page to another of the
  // same route name therefore counts as no change and isn't reported.
  if (!name || name === RouteNameTracker.currentRouteName) return
  trackScreen(name, params)
  // The previous name has to be saved before the current one is overwritten. From A to B this
  // leaves A as previous and B as current; in the other order both would be B.
  RouteNameTracker.setPreRouteName(RouteNameTracker.currentRouteName)
  RouteNameTracker.setCurrentRouteName(name)
}

/** Opens the page that fits the user (introduction, sign-in or home), also when it is rendered again after an error. */
const App = observer(function App({ theme }: { theme: Theme }) {
  // The function itself is passed, so it runs once per mount and not on each render. The container
  // reads its initial state only when it mounts.
  const [firstState] = useState(getFirstState)
  return (
    <NavigationContainer
      direction={I18n.isRTL() ? 'rtl' : 'ltr'}
      documentTitle={{ enabled: false }} // a browser's tab would be called like the route
      ref={navigationRef}
      initialState={firstState}
      theme={theme}
      onReady={trackRoute}
      onStateChange={trackRoute}
      onUnhandledAction={onUnhandledAction}
    >
      <RootNavigator />
    </NavigationContainer>
  )
})

/** The background around the app in a wide window. */
const Desk = observer(function Desk({ color, children }: { color: string; children: ReactNode }) {
  return (
    <GestureRoot style={[styles.desk, { backgroundColor: fullWindow.besideColor ?? color }]}>{children}</GestureRoot>
  )
})

export const Root = observer(function Root() {
  const scheme = useQXColorScheme()
  // Keeps the same theme object while the scheme is unchanged; a new one on each render would make
  // everything that reads the navigation theme render again.
  const theme = useMemo(() => getTheme(scheme), [scheme])
  // With metrics at hand the provider can render its children at once, instead of waiting until
  // the insets have been measured.
  const [firstMetrics] = useState(getFirstMetrics)
  const onePress = useOnePress()
  return (
    <Desk color={theme.colors.background}>
      <View id="column" {...onePress} style={[styles.column, fullWindow.isOn && styles.whole]}>
        <SafeAreaProvider initialMetrics={firstMetrics}>
          <LanguageRoot>
            <KeyboardAvoidingView behavior="padding" style={styles.fill}>
              {/* dialogs and sheets keep clear of the keyboard, too */}
              <View style={styles.fill}>
                <OverlayHost>
                  <ErrorBoundary name="Root" fallback={(again) => <BrokenPage why="broken" onRetry={again} />}>
                    <App theme={theme} />
                  </ErrorBoundary>
                  <PermissionExplanation />
                </OverlayHost>
              </View>
            </KeyboardAvoidingView>
          </LanguageRoot>
        </SafeAreaProvider>
      </View>
    </Desk>
  )
})

/**
 * In the column's style array `whole` comes after `column`, so its maxWidth wins when fullWindow
 * is on. Otherwise the column fills a narrow window, stops growing at maxColumnWidth and is
 * centred by `desk`.
 */
const styles = StyleSheet.create({
  desk: { flex: 1, alignItems: 'center', overflow: 'hidden' },
  /** A phone's layout isn't stretched over a wide window. */
  column: { flex: 1, width: '100%', maxWidth: maxColumnWidth },
  whole: { maxWidth: '100%' },
  fill: { flex: 1 },
})
