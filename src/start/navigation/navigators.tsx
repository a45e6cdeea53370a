import {
  createNavigatorFactory,
  type DefaultNavigatorOptions,
  type EventMapBase,
  type NavigatorTypeBagBase,
  type ParamListBase,
  type TabActionHelpers,
  type TabNavigationState,
  TabRouter,
  type TabRouterOptions,
  type TypedNavigator,
  useNavigationBuilder,
} from '@react-navigation/native'
import { useRef } from 'react'
import { StyleSheet, View } from 'react-native'

type State = TabNavigationState<ParamListBase>
type Props = DefaultNavigatorOptions<ParamListBase, string | undefined, State, object, EventMapBase, unknown>

const useBuilder = (props: Props & TabRouterOptions) =>
  useNavigationBuilder<State, TabRouterOptions, TabActionHelpers<ParamListBase>, object, EventMapBase>(TabRouter, props)

/** Mounts only its current child. `navigate` replaces it; there is no way back. */
function SwitchNavigator(props: Props) {
  const { state, descriptors, render } = useBuilder({ ...props, backBehavior: 'none' })
  const current = state.routes[state.index]!
  return render(descriptors[current.key]!.render())
}

/** Mounts each child when it is first shown, and keeps it as it is behind the current one. Back leads to the first. */
function TabsNavigator(props: Props) {
  const { state, descriptors, render } = useBuilder({ ...props, backBehavior: 'firstRoute' })
  const current = state.routes[state.index]!.key
  const opened = useRef(new Set<string>()).current.add(current)
  return render(
    state.routes
      .filter(({ key }) => opened.has(key))
      .map(({ key }) => (
        <View
          key={key}
          style={key === current ? StyleSheet.absoluteFill : styles.hidden}
          aria-hidden={key !== current}
          importantForAccessibility={key === current ? 'auto' : 'no-hide-descendants'}
        >
          {descriptors[key]!.render()}
        </View>
      )),
  )
}
const styles = StyleSheet.create({ hidden: { display: 'none' } })

interface TypeBag<ParamList extends ParamListBase> extends NavigatorTypeBagBase {
  ParamList: ParamList
  State: TabNavigationState<ParamList>
  Navigator: typeof SwitchNavigator
}

export const createSwitchNavigator = <const ParamList extends ParamListBase>(): TypedNavigator<TypeBag<ParamList>> =>
  createNavigatorFactory(SwitchNavigator)()
export const createTabsNavigator = <const ParamList extends ParamListBase>(): TypedNavigator<TypeBag<ParamList>> =>
  createNavigatorFactory(TabsNavigator)()
