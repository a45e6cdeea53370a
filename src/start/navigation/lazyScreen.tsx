import type { StackNavigationOptions } from '@react-navigation/stack'
import { type ComponentType, useEffect, useLayoutEffect, useState } from 'react'
import { useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import type { Load, ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'

/** A screen may say what its header looks like; it is asked again when its params change. */
type Screen = ComponentType<any> & {
  navigationOptions?: StackNavigationOptions | ((props: ScreenProps<any>) => StackNavigationOptions)
}

let tellShown: () => void
/** Completes when the first of these screens is there; what can wait begins then. */
export const firstScreen = new Promise<void>((done) => (tellShown = done))

/**
 * Loads a screen when it is first wanted. Not React.lazy: once a Suspense fallback has shown, React keeps it for at
 * least 300 ms, and every first visit to a screen would take that long.
 */
export function lazyScreen(load: Load<ComponentType<any>>): ComponentType<any> {
  let Loaded: Screen | undefined
  const loading = load().then((module) => {
    Loaded = module.default
  })
  return function LazyScreen(props: ScreenProps<any>) {
    const [, update] = useState({})
    const { navigation, route } = props
    const scheme = useQXColorScheme()
    const language = I18n.getCurrentLang()
    useEffect(() => {
      if (Loaded) return
      loading.then(
        () => update({}),
        (error: unknown) =>
          update(() => {
            throw error
          }),
      )
    }, [])
    const isThere = Boolean(Loaded)
    useEffect(() => {
      if (isThere) tellShown()
    }, [isThere])
    const options = Loaded?.navigationOptions
    useLayoutEffect(() => {
      if (options) navigation.setOptions(typeof options === 'function' ? options({ navigation, route }) : options)
    }, [options, navigation, route, scheme, language])
    return Loaded ? <Loaded {...props} /> : null
  }
}
