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
import { type ReactNode, useEffect, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { coverLayers } from '../../ui/overlays/layers'
import { useFocusWithin } from '../../ui/overlays/useFocusWithin'

type State = TabNavigationState<ParamListBase>
/** How a navigator treats a route. */
interface Options {
  /** Stays mounted while a route with `liesOver` covers it. */
  stays?: boolean
  /** Covers the current route instead of replacing it. */
  liesOver?: boolean
}
type Props = DefaultNavigatorOptions<ParamListBase, string | undefined, State, Options, EventMapBase, unknown>

const useBuilder = (props: Props & TabRouterOptions) =>
  useNavigationBuilder<State, TabRouterOptions, TabActionHelpers<ParamListBase>, Options, EventMapBase>(
    TabRouter,
    props,
  )

interface PageProps extends Pick<Options, 'liesOver'> {
  isFront: boolean
  children: ReactNode
}
/** One page of a `SwitchNavigator`: the current one, or one that is covered by it. */
function SwitchPage({ isFront, liesOver, children }: PageProps) {
  useEffect(() => (liesOver ? coverLayers() : undefined), [liesOver])
  return (
    <View ref={useFocusWithin(isFront)} aria-hidden={!isFront} style={StyleSheet.absoluteFill}>
      {children}
    </View>
  )
}

/** Mounts only the current route, and one below it if that may stay. `navigate` replaces it; there is no way back. */
function SwitchNavigator(props: Props) {
  const { state, descriptors, render } = useBuilder({ ...props, backBehavior: 'none' })
  const current = state.routes[state.index]!.key
  const behind = useRef<string>(undefined)
  const { stays, liesOver } = descriptors[current]!.options
  if (!liesOver) behind.current = stays ? current : undefined
  return render(
    state.routes
      .filter(({ key }) => key === current || key === behind.current)
      .map(({ key }) => (
        <SwitchPage key={key} isFront={key === current} liesOver={descriptors[key]!.options.liesOver}>
          {descriptors[key]!.render()}
        </SwitchPage>
      )),
  )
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
  ScreenOptions: Options
  Navigator: typeof SwitchNavigator
}

/** Creates a navigator that shows one route at a time, without a way back. */
export const createSwitchNavigator = <const ParamList extends ParamListBase>(): TypedNavigator<TypeBag<ParamList>> =>
  createNavigatorFactory(SwitchNavigator)()
/** Creates a navigator for the tabs: each keeps its state while another one is shown. */
export const createTabsNavigator = <const ParamList extends ParamListBase>(): TypedNavigator<TypeBag<ParamList>> =>
  createNavigatorFactory(TabsNavigator)()
