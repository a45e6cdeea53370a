import { CommonActions, StackActions, type NavigationState, type PartialState } from '@react-navigation/native'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { Animated, Keyboard, Pressable, StyleSheet, Text, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { LogUtil } from '../../core/log/LogUtil'
import { createStyles } from '../../core/look/createStyles'
import { currentTheme, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import type { ScreenNavigation } from '../../core/module'
import { navigationRef } from '../../core/navigation/navigation'
import { I18n } from '../../core/texts/I18n'
import { hasUnsaved } from '../../ui/page/leaving'
import { maxFontScale } from '../../ui/text/inPlace'
import { spoken } from '../../ui/text/spoken'
import { getRedDot, useRedDot } from './redDot'
import { getTabs, type Tab } from './tabs'

const { ONPRESS_CURRENT_TAB } = AppEventEmitter.EVENT

type State = NavigationState | PartialState<NavigationState> | undefined
/** Name of the screen on top of a tab's stack. */
const topRoute = (state: State, root: string): string =>
  state?.routes[state.index ?? state.routes.length - 1]?.name ?? root

/** The screen on top when `ONPRESS_CURRENT_TAB` was last sent. Another press on the same screen doesn't send it again. */
let lastPressedOn: string | undefined

/** Opens a tab and returns to its first screen, unless a form in it has unsaved changes. */
function pressTab(tab: Tab, navigation: ScreenNavigation): void {
  try {
    const tabs = (navigation as unknown as { getParent(): { getState(): NavigationState } | undefined }).getParent()
    const route = tabs?.getState().routes.find(({ name }) => name === tab.name)
    const top = topRoute(route?.state, tab.root)
    if (top !== lastPressedOn) {
      AppEventEmitter.emit(ONPRESS_CURRENT_TAB, tab.tabKey)
      lastPressedOn = top
    }
    // keep a half-filled form open: a touched notice may have led the user away from it
    if (top !== tab.root && route?.state?.key && !hasUnsaved(route.state.routes))
      navigationRef.dispatch({ ...StackActions.popToTop(), target: route.state.key })
    navigationRef.dispatch(CommonActions.navigate(tab.name))
  } catch (error) {
    LogUtil.error(`TabBar press ${tab.name}: ${(error as Error)?.message}`)
  }
}

/** Moves the icon briefly when its tab is pressed. */
function useIconAnimation(tabKey: string, focused: boolean): Animated.Value {
  const animation = useRef(new Animated.Value(0)).current
  useEffect(() => {
    const listening = AppEventEmitter.addListener(ONPRESS_CURRENT_TAB, (pressed: string) => {
      if (pressed !== tabKey || !focused) return
      animation.setValue(0)
      Animated.timing(animation, { toValue: 1, duration: 240, useNativeDriver: false }).start()
    })
    return () => listening.remove()
  }, [animation, tabKey, focused])
  return animation
}

/** Whether the keyboard is open. The tab bar is hidden then, to leave room for search results. */
function useIsKeyboardOpen(): boolean {
  const [isOpen, setOpen] = useState(false)
  useEffect(() => {
    const listenings = [
      Keyboard.addListener('keyboardWillShow', () => setOpen(true)), // sent by iOS only
      Keyboard.addListener('keyboardDidShow', () => setOpen(true)),
      Keyboard.addListener('keyboardWillHide', () => setOpen(false)),
      Keyboard.addListener('keyboardDidHide', () => setOpen(false)),
    ]
    return () => listenings.forEach((listening) => listening.remove())
  }, [])
  return isOpen
}

interface ItemProps {
  tab: Tab
  focused: boolean
  navigation: ScreenNavigation
}
const TabItem = observer(function TabItem({ tab, focused, navigation }: ItemProps) {
  const styles = tabStyles.use()
  const scheme = useQXColorScheme()
  const hasDot = useRedDot(tab.tabKey)
  const [hovered, setHovered] = useState(false)
  const animation = useIconAnimation(tab.tabKey, focused)
  const text = focused
    ? currentTheme.fontText.getBottomTabSelectedText(scheme)
    : currentTheme.fontText.getBottomTabDisableSelectedText(scheme)
  const Icon = tab.icon
  const scale = animation.interpolate({ inputRange: [0, 0.4, 1], outputRange: [1, 0.86, 1] })
  return (
    <Pressable
      accessibilityRole="tab"
      accessibilityLabel={spoken(I18n.t(tab.title), hasDot && I18n.t('MESSAGE_NEW_MARK'))}
      accessibilityState={{ selected: focused }}
      aria-selected={focused}
      onHoverIn={() => setHovered(true)}
      onHoverOut={() => setHovered(false)}
      onPress={() => pressTab(tab, navigation)}
      style={[styles.item, hovered && !focused && styles.hovered]}
    >
      <Animated.View style={{ transform: [{ scale }] }}>
        <Icon color={text.color} size={HorizontalSize(46)} strokeWidth={focused ? 2.2 : 1.8} />
        {hasDot && <View style={styles.dot} />}
      </Animated.View>
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={maxFontScale}
        style={[styles.title, text, focused && styles.selected]}
      >
        {I18n.t(tab.title)}
      </Text>
    </Pressable>
  )
})

/**
 * The bar with the app's tabs. Part of each tab's first screen, so that screens pushed above it cover it like
 * everything else.
 */
export const TabBar = observer(function TabBar({
  current,
  navigation,
}: {
  current: string
  navigation: ScreenNavigation
}) {
  const styles = tabStyles.use()
  const { bottom } = useSafeAreaInsets()
  useEffect(() => getRedDot().watch(), [])
  if (useIsKeyboardOpen()) return null
  return (
    <View accessibilityRole="tablist" style={[styles.bar, { paddingBottom: bottom }]}>
      {getTabs().map((tab) => (
        <TabItem key={tab.name} {...{ tab, navigation }} focused={tab.name === current} />
      ))}
    </View>
  )
})

const tabStyles = createStyles((colors, scheme) => ({
  bar: {
    flexDirection: 'row',
    backgroundColor: scheme === 'dark' ? '#0D0D0D' : 'white',
    elevation: 4,
    boxShadow:
      scheme === 'dark'
        ? `0 -${StyleSheet.hairlineWidth}px 0 ${colors.separatorColor}`
        : '0 -2px 12px rgba(23,33,30,0.05)',
  },
  item: {
    flexGrow: 1,
    flexShrink: 1,
    minHeight: 56,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 7,
    gap: 3,
  },
  hovered: { opacity: 0.75 },
  /** With a minimum width the tabs are equally wide, and a long word still takes room from its neighbours. */
  title: { minWidth: HorizontalSize(130), maxWidth: '100%', fontWeight: '500', textAlign: 'center' },
  selected: { fontWeight: '600' },
  dot: {
    position: 'absolute',
    top: -1,
    end: -4,
    width: 8,
    height: 8,
    borderRadius: radius.round,
    backgroundColor: colors.errorTextColor,
  },
}))
