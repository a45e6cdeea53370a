import { createContext, type ReactNode, useContext, useRef, useState } from 'react'
import { type LayoutChangeEvent, ScrollView, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../../core/look/createStyles'
import { columnWidth, HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { QXText } from '../../../ui/text/QXText'
import { HomePicture } from '../../../ui/drawings/HomePicture'

interface Props {
  title?: string
  /** A line under the title. */
  desc?: string
  children: ReactNode
  /** Stands at the foot of the page, away from the form. */
  foot?: ReactNode
}

/** Finds out from the page's height whether the keyboard is open, which works on every system. */
function useKeyboardRoom() {
  const { width } = useWindowDimensions()
  const [room, setRoom] = useState({ width, height: 0, tallest: 0 })
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    const { height } = nativeEvent.layout
    setRoom((before) => ({ width, height, tallest: Math.max(before.width === width ? before.tallest : 0, height) }))
  }
  // another width means that the phone was turned, not that a keyboard opened
  return { isTight: room.width === width && room.height < room.tallest * 0.8, onLayout }
}

const TypingContext = createContext(false)
/** Hides its content while the keyboard is open. */
export const Aside = ({ children }: { children: ReactNode }) => (useContext(TypingContext) ? null : children)

const headerHeight = 56

/**
 * The frame of the sign-in screens: the picture across the top, a form below it. While the keyboard is open only the
 * form is shown, so that its button stays in sight.
 */
export function LoginBackgroundComponent({ title, desc, children, foot }: Props) {
  const styles = frameStyles.use()
  const { top, bottom } = useSafeAreaInsets()
  const { height } = useWindowDimensions()
  const { isTight, onLayout } = useKeyboardRoom()
  const scroll = useRef<ScrollView>(null)
  return (
    <View style={styles.page}>
      <View style={[styles.fill, isTight && { paddingTop: top + headerHeight }]} onLayout={onLayout}>
        <ScrollView
          ref={scroll}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.content, { paddingBottom: bottom + VerticalSize(24) }]}
          onContentSizeChange={() => isTight && scroll.current?.scrollToEnd({ animated: false })}
        >
          <TypingContext value={isTight}>
            <Aside>
              <HomePicture height={top + Math.round(Math.min(columnWidth() * 0.72, height * 0.32))} />
            </Aside>
            <View style={styles.form}>
              <Aside>
                {!!title && (
                  <QXText role="display" accessibilityRole="header">
                    {title}
                  </QXText>
                )}
                {!!desc && <QXText role="note">{desc}</QXText>}
              </Aside>
              {children}
            </View>
            <Aside>{foot}</Aside>
          </TypingContext>
        </ScrollView>
      </View>
    </View>
  )
}

const frameStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  fill: { flex: 1 },
  content: { flexGrow: 1 },
  form: { flexGrow: 1, gap: VerticalSize(24), paddingHorizontal: HorizontalSize(48) },
}))
