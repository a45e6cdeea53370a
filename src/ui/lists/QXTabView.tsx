import { observable, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type ReactNode, type Ref, useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react'
import { Animated, PanResponder, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { getThemeColor, type Scheme, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { I18n } from '../../core/texts/I18n'
import { nativeDriver } from '../small/nativeDriver'
import { pageTabs, tabStylesLarge, type TabStyles } from '../small/tabStyles'
import { TabBar, type TabBarProps } from './TabBar'

const TYPE = { default: 'default', deviceList: 'deviceList', messageList: 'messageList' } as const
type TabViewType = keyof typeof TYPE

/** The look of the tabs. Those of the message centre are large, as they are the title of its page. */
const getStyles = (type: TabViewType, scheme: Scheme): TabStyles => {
  if (type !== TYPE.messageList) return pageTabs.get(scheme) as TabStyles
  const large = tabStylesLarge(scheme)
  return { ...large, inactiveTextStyle: { ...large.inactiveTextStyle, color: getThemeColor(scheme).descColor } }
}

export interface TabPage {
  title: string
  content: ReactNode
  redPoint?: boolean
  /** Keeps a page's state when the order of the tabs changes. */
  key?: string | number
}

export interface TabViewHandle {
  goToPage(page: number): void
}

interface Props extends Partial<
  Pick<TabBarProps, 'fixedWidth' | 'tabTextFontScaling' | 'tabsContainStyle' | 'tabItemStyle' | 'rightComponent'>
> {
  ref?: Ref<TabViewHandle>
  tabList: readonly TabPage[]
  initialPage?: number
  onChangeTab?(change: { i: number; from: number }): void
  type?: TabViewType
  theme?: Scheme
  /** Whether the tabs scroll (true); otherwise they share the width. */
  isTabScroll?: boolean
  /** Gets the tab bar, for a screen that shows it elsewhere to keep it in sight while the pages scroll. */
  onTabBarExtract?(bar: ReactNode): void
  style?: StyleProp<ViewStyle>
}

const swipeDistance = 50
const swipeSpeed = 0.4
/** How many points a new page slides in. */
const entrance = 28

const slideBack = (shift: Animated.Value) =>
  Animated.timing(shift, { toValue: 0, duration: 180, useNativeDriver: nativeDriver }).start()

/** A sideways swipe that goes far or fast enough turns the page; `shift` moves the page with the finger. */
function useSwipe(shift: Animated.Value, turn: (by: number) => void) {
  const latest = useRef(turn)
  useLayoutEffect(() => void (latest.current = turn))
  const [responder] = useState(() => {
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_event, { dx, dy }) => Math.abs(dx) > 12 && Math.abs(dx) > 2 * Math.abs(dy),
      onPanResponderMove: (_event, { dx }) => shift.setValue(dx / 3),
      onPanResponderRelease: (_event, { dx, vx }) => {
        slideBack(shift)
        const far = Math.abs(dx) > swipeDistance || Math.abs(vx) > swipeSpeed
        if (far) latest.current(dx > 0 === I18n.isRTL() ? 1 : -1)
      },
      onPanResponderTerminate: () => slideBack(shift),
    })
  })
  return responder.panHandlers
}

/** Passes the tab bar to `onTabBarExtract`, as an element that stays up to date wherever it is shown. */
function useExtractedBar(bar: ReactNode, onTabBarExtract: Props['onTabBarExtract']) {
  const [slot] = useState(() => observable.box<ReactNode>(null, { deep: false }))
  useLayoutEffect(() => {
    if (onTabBarExtract) runInAction(() => slot.set(bar))
  })
  useEffect(() => onTabBarExtract?.(<Extracted slot={slot} />), [slot, onTabBarExtract])
}
const Extracted = observer(({ slot }: { slot: { get(): ReactNode } }) => slot.get())

function TabView(props: Props) {
  const { tabList, initialPage = 0, onChangeTab, type = TYPE.default, onTabBarExtract, ref, style, ...barProps } = props
  const scheme = useQXColorScheme()
  const styles = getStyles(type, props.theme ?? scheme)
  const [wanted, setWanted] = useState(initialPage)
  const page = Math.max(0, Math.min(wanted, tabList.length - 1))
  const keyOf = (index: number) => tabList[index]?.key ?? index
  const [shift] = useState(() => new Animated.Value(0))
  const [visited, setVisited] = useState<readonly (string | number)[]>([])

  const goToPage = (next: number) => {
    if (next === page || !tabList[next]) return
    setVisited((before) => [...new Set([...before, keyOf(page)])])
    setWanted(next)
    shift.setValue(next > page === I18n.isRTL() ? -entrance : entrance)
    slideBack(shift)
    onChangeTab?.({ i: next, from: page })
  }
  const swipe = useSwipe(shift, (by) => goToPage(page + by))
  useImperativeHandle(ref, () => ({ goToPage }))

  const bar = <TabBar {...barProps} {...{ tabList, page, styles }} onPress={goToPage} />
  useExtractedBar(bar, onTabBarExtract)
  return (
    <View style={[layout.view, style]}>
      {!onTabBarExtract && bar}
      <View {...swipe} style={[layout.pages, styles.contentViewStyle]}>
        {tabList.map(
          (tab, index) =>
            (index === page || visited.includes(keyOf(index))) && (
              <Animated.View
                key={keyOf(index)}
                style={[index === page ? layout.page : layout.hidden, { transform: [{ translateX: shift }] }]}
              >
                {tab.content}
              </Animated.View>
            ),
        )}
      </View>
    </View>
  )
}

/** Tabs with their pages. A page is created when it is first shown, and kept from then on. */
export const QXTabView = Object.assign(TabView, { TYPE })

const layout = StyleSheet.create({
  view: { flexGrow: 1, flexShrink: 1 }, // a height in `style` still counts
  pages: { overflow: 'hidden', touchAction: 'pan-y', userSelect: 'none' } as ViewStyle, // marking text would end a swipe
  page: { flex: 1 },
  hidden: { display: 'none' },
})
