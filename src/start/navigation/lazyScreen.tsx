import type { StackNavigationOptions } from '@react-navigation/stack'
import { type ComponentType, useEffect, useLayoutEffect, useState } from 'react'
import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import type { Load, ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { ErrorBoundary } from '../../ui/small/ErrorBoundary'
import { BrokenPage } from './BrokenPage'
import { ComingPage } from './ComingPage'

/**
 * A screen's component. It may define its header; a function for that is called again when the screen's params change.
 */
type Screen = ComponentType<any> & {
  navigationOptions?: StackNavigationOptions | ((props: ScreenProps<any>) => StackNavigationOptions)
}

let resolveFirstScreen: () => void
/** Resolves when the first screen is rendered. Background work begins then. */
export const firstScreen = new Promise<void>((done) => (resolveFirstScreen = done))

/** Gives the navigator the screen's own header options. */
function useOptions({ navigationOptions: options }: Screen, { navigation, route }: ScreenProps<any>): void {
  const scheme = useQXColorScheme()
  const language = I18n.getCurrentLang()
  useLayoutEffect(() => {
    if (options) navigation.setOptions(typeof options === 'function' ? options({ navigation, route }) : options)
  }, [options, navigation, route, scheme, language])
}

/** A loaded screen with its header. */
function LoadedScreen({ screen: Content, props }: { screen: Screen; props: ScreenProps<any> }) {
  useOptions(Content, props)
  useEffect(() => resolveFirstScreen(), [])
  return <Content {...props} />
}

/**
 * Loads a screen when it is first opened. A failure shows a page with a retry button. Not React.lazy: once a Suspense
 * fallback has shown, React keeps it for at least 300 ms, and every first visit to a screen would take that long.
 */
export function lazyScreen(load: Load<ComponentType<any>>): ComponentType<any> {
  let loaded: Screen | undefined
  let loading: Promise<unknown> | undefined
  /** Loads the screen; it is in `loaded` then. After a failure the next call tries again. */
  const loadOnce = (): Promise<unknown> =>
    (loading ??= load().then(
      (module) => (loaded = module.default),
      (error: unknown) => {
        LogUtil.warn(`lazyScreen: ${nameFailure(error)}`)
        loading = undefined
      },
    ))
  void loadOnce()
  return function LazyScreen(props: ScreenProps<any>) {
    const [state, setState] = useState<'loading' | 'there' | 'missing'>(loaded ? 'there' : 'loading')
    useEffect(() => {
      if (state !== 'loading') return
      let isWanted = true
      void loadOnce().then(() => isWanted && setState(loaded ? 'there' : 'missing'))
      return () => void (isWanted = false)
    }, [state])
    const { navigation, route } = props
    if (state === 'missing')
      return <BrokenPage why="missing" navigation={navigation} onRetry={() => setState('loading')} />
    return (
      <ErrorBoundary
        name={route.name}
        fallback={(again) => <BrokenPage why="broken" navigation={navigation} onRetry={again} />}
      >
        {loaded ? <LoadedScreen screen={loaded} props={props} /> : <ComingPage navigation={navigation} />}
      </ErrorBoundary>
    )
  }
}
