import { type ReactNode, use, useEffect, useLayoutEffect, useRef, useState } from 'react'
import {
  Animated,
  Easing,
  Pressable,
  type StyleProp,
  type TextStyle,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import type { Scheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { radius } from '../../core/look/type'
import { useWindowEdges } from '../../core/look/useWindowEdges'
import { I18n } from '../../core/texts/I18n'
import { X } from '../icons'
import { onBackKey } from '../overlays/backKey'
import { nativeDriver } from '../small/nativeDriver'
import { useStylesOf } from '../small/useStylesOf'
import { QXText } from '../text/QXText'
import { useFoot } from '../toasts/foot'
import { QXTouchableImage } from '../touch/QXTouchableImage'

interface SheetStyles {
  style?: StyleProp<ViewStyle>
  headerStyle?: StyleProp<ViewStyle>
  contentStyle?: StyleProp<ViewStyle>
  titleStyle?: StyleProp<TextStyle>
  closeStyle?: StyleProp<ViewStyle>
}

interface Props extends Omit<ViewProps, 'style'>, Pick<SheetStyles, 'style' | 'headerStyle' | 'contentStyle'> {
  title?: string
  /** Replaces the title and the close button. */
  header?: ReactNode
  /** Called when the sheet should be removed: after its close button has slid it out, or at once by the back key. */
  onPressClose?(): void
  /** Called for a press beside the sheet. */
  onPressBlank?(): void
  theme?: Scheme
  styles?: SheetStyles
}

/** How far below its place the sheet begins: out of sight. */
const below = 800

/** A sheet at the foot of the screen. The caller that adds it to the top-view layer also removes it. */
export function QXActionSheet(props: Props) {
  const { title = '', header, onPressClose, onPressBlank, theme, styles: set, children, ...rest } = props
  const { style, headerStyle, contentStyle, ...root } = rest
  const styles = useStylesOf(sheetStyles, theme)
  const bottom = use(SafeAreaInsetsContext)?.bottom
  const [offset] = useState(() => new Animated.Value(below))
  const foot = useFoot()
  const beside = useWindowEdges()
  const latest = useRef(onPressClose)
  useLayoutEffect(() => void (latest.current = onPressClose))
  useEffect(() => {
    Animated.timing(offset, {
      toValue: 0,
      duration: 220,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: nativeDriver,
    }).start()
    return onBackKey(() => void latest.current?.())
  }, [offset])
  const close = () =>
    Animated.timing(offset, { toValue: below, duration: 200, useNativeDriver: nativeDriver }).start(
      ({ finished }) => finished && latest.current?.(), // the back key may have closed it meanwhile
    )
  return (
    <View {...root} style={[styles.layer, set?.style, style]}>
      <Pressable accessible={false} tabIndex={-1} onPress={() => onPressBlank?.()} style={[styles.blank, beside]} />
      <Animated.View onLayout={foot} style={[styles.sheet, { transform: [{ translateY: offset }] }]}>
        <View style={[styles.header, set?.headerStyle, headerStyle, styles.surface]}>
          {header ?? (
            <>
              <View style={styles.balance} />
              <QXText role="title" accessibilityRole="header" numberOfLines={2} style={[styles.title, set?.titleStyle]}>
                {title}
              </QXText>
              <QXTouchableImage
                source={X}
                accessibilityLabel={I18n.t('CLOSE_LABEL')}
                onPress={close}
                style={styles.mark}
                wrapStyle={[styles.close, set?.closeStyle]}
              />
            </>
          )}
        </View>
        <View style={[styles.content, set?.contentStyle, contentStyle, styles.surface, { paddingBottom: bottom }]}>
          {children}
        </View>
      </Animated.View>
    </View>
  )
}

const sheetStyles = createStyles((colors) => ({
  layer: { flex: 1, justifyContent: 'flex-end' },
  blank: { position: 'absolute', top: 0, bottom: 0, backgroundColor: colors.maskBackgroundColor, cursor: 'auto' },
  /** A part of the page behind stays visible, also on a phone held sideways or with an open keyboard. */
  sheet: { maxHeight: '90%' },
  content: { flexShrink: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    borderTopStartRadius: radius.card,
    borderTopEndRadius: radius.card,
    overflow: 'hidden',
  },
  surface: { backgroundColor: colors.actionSheetContainerBgColor },
  balance: { width: 20, height: 20, margin: 16 },
  title: { flex: 1, paddingVertical: 10, textAlign: 'center', color: colors.actionSheetTitleColor },
  close: { padding: 16 },
  mark: { width: 20, height: 20, tintColor: colors.descColor },
}))
