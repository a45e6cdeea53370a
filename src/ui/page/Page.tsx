import { type ReactNode, useEffect, useLayoutEffect, useRef } from 'react'
import { ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import type { ScreenNavigation } from '../../core/module'
import { LeaveEditConfirm } from '../dialogs/LeaveEditConfirm'
import { QXHeader } from '../headers/QXHeader'
import { onBackKey } from '../overlays/backKey'

/**
 * The title, and a button of text at its end. While `isChanged`, leaving by the arrow or the back key asks first: the
 * page has something to lose. A function is asked when somebody leaves: for records that nobody can observe.
 */
export function useHeader(
  navigation: Pick<ScreenNavigation, 'setOptions' | 'pop' | 'isFocused'>,
  title: string,
  action?: string,
  onAction?: () => unknown,
  isChanged: boolean | (() => boolean) = false,
  question?: string,
): void {
  const latest = useRef(onAction)
  const hasChanged = useRef<() => boolean>(() => false)
  useEffect(() => {
    latest.current = onAction
    hasChanged.current = typeof isChanged === 'function' ? isChanged : () => isChanged
  })
  const mayAsk = Boolean(isChanged)
  const dialog = useRef<ReturnType<typeof LeaveEditConfirm.show>>(undefined)
  useEffect(() => () => dialog.current?.close(), [])
  useLayoutEffect(() => {
    const leave = () => {
      if (hasChanged.current()) dialog.current = LeaveEditConfirm.show({ navigation, question })
      else navigation.pop()
    }
    const header = { centerText: title, onLeftComponentPress: mayAsk ? leave : undefined }
    navigation.setOptions(
      action
        ? QXHeader.QXNavigationHeaderWithRightText({
            ...header,
            rightComponentText: action,
            onRightComponentPress: () => void latest.current?.(),
          })
        : QXHeader.QXNavigationHeaderWithoutRightComponent(header),
    )
  }, [navigation, title, action, mayAsk, question])
  useEffect(() => {
    const ask = () => {
      const mustAsk = navigation.isFocused() && hasChanged.current()
      if (mustAsk) dialog.current = LeaveEditConfirm.show({ navigation, question })
      return mustAsk
    }
    return mayAsk ? onBackKey(ask) : undefined
  }, [navigation, mayAsk, question])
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
