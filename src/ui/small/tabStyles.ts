import type { TextStyle, ViewStyle } from 'react-native'
import { getQXColorScheme, getThemeColor, type Scheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius, type TextRole, typeStyle } from '../../core/look/type'
import { followScheme } from './followScheme'

/** Styles for the bar and the pages of a tab view. */
export interface TabStyles {
  activeTextStyle: TextStyle
  inactiveTextStyle: TextStyle
  activeTabStyle: ViewStyle
  inactiveTabStyle: ViewStyle
  underlineStyle: ViewStyle
  tabBarStyle: ViewStyle
  tabsContainerStyle?: ViewStyle
  contentViewStyle?: ViewStyle
}

/** Makes the styles of tabs from the colours of their names and the styles of the bar. */
const buildStyles = (
  labels: { active: string; inactive: string; role?: TextRole; light?: boolean },
  underlineStyle: ViewStyle,
  tabBarStyle: ViewStyle,
  cell: ViewStyle = { padding: HorizontalSize(30) },
): TabStyles => {
  const { fontSize, lineHeight } = typeStyle(labels.role ?? 'value')
  return {
    activeTextStyle: { color: labels.active, fontSize, lineHeight, fontWeight: labels.light ? '500' : '600' },
    inactiveTextStyle: { color: labels.inactive, fontSize, lineHeight },
    activeTabStyle: cell,
    inactiveTabStyle: cell,
    underlineStyle,
    tabBarStyle,
    contentViewStyle: { flex: 1 },
  }
}

/** Small bold labels on a bar with a margin above and below. */
const spaced = (scheme: Scheme, colour: 'headerColor' | 'highLightTextColor', role?: TextRole, line = 2): TabStyles => {
  const colors = getThemeColor(scheme)
  return buildStyles(
    { active: colors[colour], inactive: colors.disableColor, role },
    { backgroundColor: colors.highLightTextColor, height: line },
    { backgroundColor: colors.appForegroundColor, borderWidth: 0, marginTop: 10, marginBottom: 13 },
  )
}

/** Small names on a bar; the selected one has the colour of headers. No page uses it. */
export const tabStylesHeader = (scheme: Scheme = 'light') => spaced(scheme, 'headerColor')
/** Small names on a bar; the selected one is highlighted. No page uses it. */
export const tabStylesHighlight = (scheme: Scheme = 'light') => spaced(scheme, 'highLightTextColor')
/** Large names on a bar; the selected one is highlighted. No page uses it. */
export const tabStylesHighlightLarge = (scheme: Scheme = 'light'): TabStyles => ({
  ...spaced(scheme, 'highLightTextColor', 'title', HorizontalSize(5)),
  contentViewStyle: {
    flex: 1,
    backgroundColor: getThemeColor(scheme).appForegroundColor,
    marginHorizontal: HorizontalSize(30),
  },
})

/** Large names on a bar with a border in this colour. */
const large = (scheme: Scheme, borderColor: string): TabStyles => {
  const colors = getThemeColor(scheme)
  return {
    ...buildStyles(
      { active: colors.headerColor, inactive: colors.disableColor, role: 'title', light: true },
      { backgroundColor: colors.highLightTextColor, height: VerticalSize(6), marginBottom: VerticalSize(10) },
      {
        borderColor,
        alignItems: 'center',
        paddingHorizontal: HorizontalSize(30),
        backgroundColor: colors.appForegroundColor,
      },
      { marginTop: VerticalSize(24), marginBottom: VerticalSize(26), marginHorizontal: HorizontalSize(24) },
    ),
    tabsContainerStyle: { flex: 1, alignItems: 'center', justifyContent: 'center', height: 60 },
  }
}

/** Large labels, for tabs that are the title of a page. */
export const tabStylesLarge = (scheme: Scheme = 'light') => large(scheme, 'transparent')
/** `tabStylesLarge` with a border. No page uses it. */
export const tabStylesLargeBordered = (scheme: Scheme) => large(scheme, getThemeColor(scheme).borderColor)

/** Small names on a bar with a border, the selected one darker. No page uses it. */
export const tabStylesPlain = (scheme: Scheme): TabStyles => {
  const { textColor, descColor, highLightTextColor, borderColor, appForegroundColor } = getThemeColor(scheme)
  return buildStyles(
    { active: textColor, inactive: descColor },
    { backgroundColor: highLightTextColor, height: 2 },
    { borderColor, alignItems: 'center', backgroundColor: appForegroundColor },
  )
}

/** `tabStylesPlain` without the border, in the present colour scheme. No page uses it. */
export const tabStylesPlainSheet: TabStyles = followScheme(() => {
  const { contentViewStyle: _, ...plain } = tabStylesPlain(getQXColorScheme())
  const { backgroundColor } = plain.tabBarStyle
  return { ...plain, tabBarStyle: { backgroundColor, borderWidth: 0, marginBottom: 13 } }
})

/** The default look of tabs: names on the page itself, the selected one underlined. */
export const pageTabs = createStyles((colors) => {
  const cell = { paddingHorizontal: 14, minHeight: 44, justifyContent: 'center' } as const
  return {
    tabBarStyle: { backgroundColor: colors.appBackgroundColor, paddingHorizontal: HorizontalSize(12) },
    activeTextStyle: { ...typeStyle('row'), color: colors.textColor, fontWeight: '600' },
    inactiveTextStyle: { ...typeStyle('row'), color: colors.descColor },
    activeTabStyle: cell,
    inactiveTabStyle: cell,
    underlineStyle: { height: 3, borderRadius: radius.round, backgroundColor: colors.highLightTextColor },
    contentViewStyle: { flex: 1 },
  }
})
