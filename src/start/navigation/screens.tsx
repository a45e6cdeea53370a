import { createStackNavigator, type StackNavigationOptions } from '@react-navigation/stack'
import type { ComponentType } from 'react'
import { Easing } from 'react-native'
import { getRoutes } from '../../core/registry'
import { lazyScreen } from './lazyScreen'

export const Stack = createStackNavigator()

/** Pages slide in quickly: a press in the meantime could hit the wrong button. */
const slide = { animation: 'timing', config: { duration: 180, easing: Easing.out(Easing.cubic) } } as const

/** Options for all screens: how they slide in, and no header until a screen sets its own. */
export const stackOptions: StackNavigationOptions = {
  headerShown: false,
  animation: 'slide_from_right',
  transitionSpec: { open: slide, close: slide },
  gestureEnabled: true,
  cardStyle: { flex: 1 }, // else a page on the web grows with its list and never scrolls
}

const screenComponents = new Map<string, ComponentType<any>>()
/** The component of a screen. Its code begins to load with the first call. */
export function getScreen(name: string): ComponentType<any> {
  let screen = screenComponents.get(name)
  if (!screen) screenComponents.set(name, (screen = lazyScreen(getRoutes().get(name)!)))
  return screen
}

let stackScreens: React.JSX.Element[] | undefined
/** Every screen can be pushed onto every stack. Built once: no render creates hundreds of elements again. */
export const getStackScreens = (): React.JSX.Element[] =>
  (stackScreens ??= [...getRoutes().keys()].map((name) => (
    <Stack.Screen key={name} name={name} getComponent={() => getScreen(name)} />
  )))
