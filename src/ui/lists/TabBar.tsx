/*
 * Draws a strip of tabs whose selection belongs to the caller: a press reports an index, and the
 * `page` that comes back as a prop changes the styles and, in a scrolling bar, starts the
 * centring. For that, refs keep the scroll view, its inner row, the selected tab and the measured
 * width, which go to `centreTab` without causing a render.
 */
import { type ReactNode, useEffect, useRef } from 'react'
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { I18n } from '../../core/texts/I18n'
import { arrowKeys } from '../overlays/arrowKeys'
import { pageTabs, type TabStyles } from '../small/tabStyles'
import { QXText } from '../text/QXText'
import { spoken } from '../text/spoken'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import { centreTab } from './centreTab'

export interface TabBarProps {
  tabList: readonly { title: string; redPoint?: boolean }[]
  /**
   * Index in `tabList`. If it is out of range, no tab is selected and nothing is centred.
   */
  page: number
  onPress(page: number): void
  styles?: TabStyles
  /** Whether the tabs scroll (true); otherwise they share the width. */
  isTabScroll?: boolean
  /** Greatest width of one tab; a longer title is cut. */
  fixedWidth?: number
  tabTextFontScaling?: boolean
  tabsContainStyle?: StyleProp<ViewStyle>
  tabItemStyle?: StyleProp<ViewStyle>
  /**
   * Stands after the tabs and outside the scroll view, so it stays in place while they scroll.
   */
  rightComponent?: ReactNode
}

/** A row of tabs. If it scrolls, the selected tab is moved to its middle. */
export function TabBar(props: TabBarProps) {
  const plain = pageTabs.use() as TabStyles
  const { tabList, page, styles = plain, isTabScroll = true, tabsContainStyle, rightComponent } = props
  const bar = useRef<ScrollView>(null)
  const row = useRef<View>(null)
  // Attached to the wrapper of the selected tab. React moves it before effects run, so the effect
  // below already finds the new tab.
  const current = useRef<View>(null)
  const width = useRef(0)
  // False until the first effect has run, so the bar jumps to the first selected tab and glides to
  // later ones.
  const shown = useRef(false)
  // If the tabs share the width, `bar` and `row` stay null and this does nothing.
  const centre = (animated: boolean) => {
    if (bar.current && current.current && row.current)
      centreTab(bar.current, current.current, row.current, width.current, animated)
  }
  useEffect(() => {
    centre(shown.current)
    shown.current = true
  }, [page, tabList.length])
  // The props of the bar are spread first, so that the `styles` and the `onPress` of the tab,
  // which takes no argument, replace those of the bar.
  const tabs = tabList.map((tab, index) => (
    <View key={index} ref={index === page ? current : undefined} style={!isTabScroll && layout.share}>
      <TabItem
        {...props}
        styles={styles}
        title={tab.title}
        redPoint={tab.redPoint}
        selected={index === page}
        onPress={() => props.onPress(index)}
      />
    </View>
  ))
  return (
    <View
      accessibilityRole="tablist"
      {...arrowKeys('tab')}
      style={[layout.row, !!styles.tabBarStyle.borderColor && layout.line, styles.tabBarStyle, tabsContainStyle]}
    >
      {isTabScroll ? (
        <ScrollView
          ref={bar}
          horizontal
          showsHorizontalScrollIndicator={false}
          onLayout={({ nativeEvent }) => {
            // The first effect may run before the layout is known, while the width is still 0, so
            // the tab is centred again once it has been measured.
            width.current = nativeEvent.layout.width
            centre(false) // the page may have changed while the bar was covered
          }}
          style={layout.share}
        >
          <View ref={row} style={layout.row}>
            {tabs}
          </View>
        </ScrollView>
      ) : (
        <View style={[layout.row, layout.share, styles.tabsContainerStyle]}>{tabs}</View>
      )}
      {rightComponent}
    </View>
  )
}

/**
 * One tab knows nothing of its index: `TabBar` binds it in `onPress`, and `styles` is required
 * here because the default has been filled in.
 */
type ItemProps = Omit<TabBarProps, 'onPress' | 'styles'> & {
  styles: TabStyles
  title: string
  redPoint?: boolean
  selected: boolean
  onPress(): void
}

function TabItem({ styles, title, redPoint, selected, onPress, ...props }: ItemProps) {
  const { errorTextColor } = getThemeColor(useQXColorScheme())
  // The colour is taken out, so that an unselected tab keeps an underline of the same size without
  // a colour and the names don't shift when the selection changes.
  const { backgroundColor, ...underline } = styles.underlineStyle
  return (
    <QXTouchableOpacity
      accessibilityRole="tab"
      accessibilityLabel={spoken(title, redPoint && I18n.t('MESSAGE_NEW_MARK'))}
      accessibilityState={{ selected }}
      aria-selected={selected}
      timeOutInterval={-1}
      hitSlop={{ top: 4, bottom: 4 }}
      onPress={onPress}
      style={[
        layout.tab,
        selected ? styles.activeTabStyle : styles.inactiveTabStyle,
        { maxWidth: props.fixedWidth },
        props.tabItemStyle,
      ]}
    >
      <View style={layout.name}>
        <QXText
          numberOfLines={1}
          allowFontScaling={props.tabTextFontScaling}
          style={selected ? styles.activeTextStyle : styles.inactiveTextStyle}
        >
          {title}
        </QXText>
        {redPoint && <View style={[layout.point, { backgroundColor: errorTextColor }]} />}
        <View style={[layout.underline, underline, selected && { backgroundColor }]} />
      </View>
    </QXTouchableOpacity>
  )
}

/**
 * The point is placed absolutely and beyond the end of the name, so it takes no width from the
 * title.
 */
const layout = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  line: { borderBottomWidth: StyleSheet.hairlineWidth },
  share: { flex: 1 },
  tab: { alignItems: 'center' },
  name: { maxWidth: '100%' },
  underline: { marginTop: 5, borderRadius: 2 },
  point: { position: 'absolute', top: -1, end: -9, width: 6, height: 6, borderRadius: 3 },
})
