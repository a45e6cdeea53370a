/*
 * Gives pages a common frame: a title in the navigation bar, a scrolling body, cards of rows and a
 * few controls. A screen calls `useHeader` for the bar and puts its content into `Page`, which
 * spaces its children evenly. Most of the components take their styles from `pageStyles` at the
 * end, whose colours come from the theme.
 */
import { Children, type ReactNode, useEffect, useLayoutEffect, useRef } from 'react'
import { ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { QXHeader } from '../../../ui/headers/QXHeader'
import type { Info } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { DEVICE_SETTING_IMAGE } from '../../../ui/touch/DEVICE_SETTING_IMAGE'
import { QXTouchableItem, type QXTouchableItemProps } from '../../../ui/touch/QXTouchableItem'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

/** The title, and a button of text at its end. */
export function useHeader(navigation: ScreenNavigation, title: string, action?: string, onAction?: () => void): void {
  const latest = useRef(onAction)
  // Runs after every render, so the ref holds the newest callback. `void` matters: an arrow that
  // returned the assigned function would hand it to React as a cleanup, and React would call it.
  useEffect(() => void (latest.current = onAction))
  // `onAction` is left out of the dependencies on purpose. A caller may pass a new inline function
  // on each render without the header being set again.
  useLayoutEffect(() => {
    navigation.setOptions(
      QXHeader.QXNavigationHeaderWithRightText({
        centerText: title,
        rightComponentText: action,
        // Looks the callback up at the press. Passing `onAction` itself would freeze the one from
        // the render that last set the header, with its old state.
        onRightComponentPress: () => latest.current?.(),
      }),
    )
  }, [navigation, title, action])
}

export function Page({ title, desc, children }: { title?: string; desc?: string; children: ReactNode }) {
  const styles = pageStyles.use()
  const { bottom } = useSafeAreaInsets()
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      style={styles.page}
      contentContainerStyle={[styles.content, { paddingBottom: bottom + VerticalSize(40) }]}
    >
      {title && (
        <QXText accessibilityRole="header" style={styles.title}>
          {title}
        </QXText>
      )}
      {desc && <QXText style={styles.desc}>{desc}</QXText>}
      {children}
    </ScrollView>
  )
}

/** Rows that belong together, with a line between them. */
export function Card({ children }: { children: ReactNode }) {
  const styles = pageStyles.use()
  // `toArray` drops null, undefined and booleans, so a row switched off with `&&` leaves neither
  // an empty wrapper nor a stray line. For `[false, A, B]`, A gets index 0 and no line, B gets
  // index 1 and a line above it. A fragment counts as one row.
  const rows = Children.toArray(children)
  if (!rows.length) return null
  return (
    <View style={styles.card}>
      {rows.map((row, index) => (
        <View key={index} style={index > 0 && styles.line}>
          {row}
        </View>
      ))}
    </View>
  )
}

/** A row that leads somewhere. */
export const LinkRow = (props: QXTouchableItemProps) => (
  <QXTouchableItem rightImage={DEVICE_SETTING_IMAGE.ITEM_ARROW} rightImageProps={{ needRTL: true }} {...props} />
)

/** A picture for something that is told, not pressed. */
export function IconDisc({ Icon }: { Icon: typeof Info }) {
  const { highLightTextColor } = getThemeColor(useQXColorScheme())
  return (
    <View style={pageStyles.use().disc}>
      <Icon size={22} strokeWidth={1.8} color={highLightTextColor} />
    </View>
  )
}

/** An action that can't be undone. */
export function DangerButton({ name, onPress }: { name: string; onPress(): void }) {
  const styles = pageStyles.use()
  return (
    <QXTouchableOpacity accessibilityLabel={name} timeOutInterval={-1} onPress={onPress} style={styles.danger}>
      <QXText style={styles.dangerText}>{name}</QXText>
    </QXTouchableOpacity>
  )
}

/**
 * The components above may use this constant because they read it when they render, after the
 * module has loaded. Radius 22 is half of 44, which makes the disc a circle; 26 is half of the
 * button's minimum height of 52, which makes its ends round.
 */
const pageStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  content: { gap: VerticalSize(28), padding: HorizontalSize(28) },
  title: { marginHorizontal: HorizontalSize(8), fontSize: Size(48), lineHeight: Size(62), fontWeight: '700' },
  desc: { marginHorizontal: HorizontalSize(8), color: colors.descColor, fontSize: Size(28), lineHeight: Size(42) },
  card: { overflow: 'hidden', borderRadius: HorizontalSize(32), backgroundColor: colors.itemBackgroundColor },
  disc: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: colors.pairButtonBackgroundColor,
  },
  danger: {
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    backgroundColor: colors.errorBackgroundColor,
  },
  dangerText: { color: colors.errorTextColor, fontSize: Size(34), fontWeight: '600' },
  line: { borderTopWidth: 1, borderColor: colors.separatorColor },
}))
