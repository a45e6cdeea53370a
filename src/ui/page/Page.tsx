import { type ReactNode, useEffect, useLayoutEffect, useRef } from 'react'
import { ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import type { ScreenNavigation } from '../../core/module'
import { QXHeader } from '../headers/QXHeader'
import { useLeaving } from './leaving'

/** The title, and a button of text at its end. Leaving asks first while `isChanged`, with this question if there is one. */
export function useHeader(
  navigation: Pick<ScreenNavigation, 'setOptions' | 'pop' | 'isFocused'>,
  title: string,
  action?: string,
  onAction?: () => unknown,
  isChanged: boolean | (() => boolean) = false,
  question?: string,
): void {
  const latest = useRef(onAction)
  useEffect(() => void (latest.current = onAction))
  const leave = useLeaving(navigation, isChanged, { question })
  useLayoutEffect(() => {
    const header = { centerText: title, onLeftComponentPress: leave }
    navigation.setOptions(
      action
        ? QXHeader.QXNavigationHeaderWithRightText({
            ...header,
            rightComponentText: action,
            onRightComponentPress: () => void latest.current?.(),
          })
        : QXHeader.QXNavigationHeaderWithoutRightComponent(header),
    )
  }, [navigation, title, action, leave])
}

interface Props {
  children?: ReactNode
  /** Stays in sight: the page's one main action. */
  bottom?: ReactNode
  /** For a page that is a list of its own. */
  scrolls?: boolean
}

/** A page of `Group`s. */
export function Page({ children, bottom, scrolls = true }: Props) {
  const styles = pageStyles.use()
  const insets = useSafeAreaInsets()
  const content = [styles.content, !bottom && { paddingBottom: insets.bottom + VerticalSize(40) }]
  return (
    <View style={styles.page}>
      {scrolls ? (
        <ScrollView keyboardShouldPersistTaps="handled" style={styles.fill} contentContainerStyle={content}>
          {children}
        </ScrollView>
      ) : (
        <View style={styles.fill}>{children}</View>
      )}
      {bottom && <View style={[styles.bottom, { paddingBottom: insets.bottom + VerticalSize(24) }]}>{bottom}</View>}
    </View>
  )
}

const pageStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  fill: { flex: 1 },
  content: { flexGrow: 1, gap: VerticalSize(36), padding: HorizontalSize(28) },
  bottom: { gap: VerticalSize(16), paddingTop: VerticalSize(20), paddingHorizontal: HorizontalSize(28) },
}))
