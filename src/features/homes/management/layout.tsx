/*
 * Sets a screen's navigation header and supplies the parts of its body: a scrolling page with an
 * optional area below it, cards of rows, and wide buttons. The header reaches the navigator
 * through `setOptions` in an effect, while the body parts are rendered by the screen itself. These
 * parts share the styles of `pageStyles`.
 */
import { Children, type ReactNode, useEffect, useLayoutEffect, useRef } from 'react'
import { ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

/** The title, and a button of text at its end. */
export function useHeader(
  navigation: ScreenNavigation,
  title: string,
  action?: string,
  onAction?: () => unknown,
): void {
  // The header button reads this ref when it is pressed, so it calls the callback of the latest
  // render although a new callback doesn't rebuild the header.
  const latest = useRef(onAction)
  // Without a dependency list this runs after every render. `void` matters: otherwise the effect
  // would return the callback, and React would call it as a cleanup.
  useEffect(() => void (latest.current = onAction))
  useLayoutEffect(() => {
    navigation.setOptions(
      action
        ? QXHeader.QXNavigationHeaderWithRightText({
            centerText: title,
            rightComponentText: action,
            onRightComponentPress: () => void latest.current?.(),
          })
        : QXHeader.QXNavigationHeaderWithoutRightComponent({ centerText: title }),
    )
  }, [navigation, title, action])
}

/**
 * `bottom` stands outside the scroll view, so it stays in place while the content moves. Its lower
 * padding is 12 plus the safe area inset: an inset of 34 gives 46.
 */
export function Page({ children, bottom }: { children: ReactNode; bottom?: ReactNode }) {
  const styles = pageStyles.use()
  const insets = useSafeAreaInsets()
  return (
    <View style={styles.page}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        {children}
      </ScrollView>
      {bottom && <View style={[styles.bottom, { paddingBottom: insets.bottom + 12 }]}>{bottom}</View>}
    </View>
  )
}

/** Rows that belong together, with a line between them. */
export function Card({ title, children }: { title?: string; children: ReactNode }) {
  const styles = pageStyles.use()
  // `toArray` drops null, undefined and booleans, so a row left out by a condition gets no wrapper
  // and no line. Of three children with one `false`, two rows remain with one line between them.
  const rows = Children.toArray(children)
  // Without rows the title goes too, so no heading stands over an empty card.
  if (!rows.length) return null
  return (
    <View>
      {title && <QXText style={styles.title}>{title}</QXText>}
      <View style={styles.card}>
        {rows.map((row, index) => (
          <View key={index} style={index > 0 && styles.line}>
            {row}
          </View>
        ))}
      </View>
    </View>
  )
}

export function WideButton({ name, onPress, danger }: { name: string; onPress(): void; danger?: boolean }) {
  const styles = pageStyles.use()
  return (
    <QXTouchableOpacity
      accessibilityLabel={name}
      style={[styles.button, danger ? styles.dangerButton : styles.mainButton]}
      onPress={onPress}
    >
      <QXText style={danger ? styles.dangerText : styles.mainText}>{name}</QXText>
    </QXTouchableOpacity>
  )
}

/**
 * The button's radius of 25 is half its minimum height of 50, which gives round ends at that
 * height.
 */
const pageStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  content: { padding: HorizontalSize(28), gap: HorizontalSize(28) },
  title: {
    color: colors.descColor,
    fontSize: Size(28),
    paddingHorizontal: HorizontalSize(28),
    paddingBottom: HorizontalSize(14),
  },
  card: { overflow: 'hidden', borderRadius: HorizontalSize(32), backgroundColor: colors.itemBackgroundColor },
  line: { borderTopWidth: 1, borderColor: colors.separatorColor },
  bottom: { paddingHorizontal: HorizontalSize(28), paddingTop: 12, gap: 8 },
  button: {
    alignSelf: 'stretch',
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: HorizontalSize(32),
    borderRadius: 25,
  },
  mainButton: { backgroundColor: colors.buttonBackgroundColor },
  mainText: { color: colors.buttonTitleColor, fontSize: Size(34), fontWeight: '600' },
  dangerButton: { backgroundColor: colors.itemBackgroundColor },
  dangerText: { color: colors.errorTextColor, fontSize: Size(32), fontWeight: '500' },
}))
