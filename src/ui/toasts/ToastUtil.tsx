import { isValidElement, type ReactNode, useContext } from 'react'
import { Pressable, View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { currentTheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { type Layer, openLayer } from '../overlays/layers'
import { QXText } from '../text/QXText'

export interface ToastOptions {
  position?: 'top' | 'center' | 'bottom'
  /** Whether a press on it closes it (true). */
  cancelable?: boolean
  /** In ms (2000). */
  duration?: number
  backgroundColor?: string
}

const usualDuration = 2000
let current: Layer | undefined
let timer: ReturnType<typeof setTimeout> | undefined

interface Props extends Pick<ToastOptions, 'position' | 'backgroundColor'> {
  body: ReactNode
  onPress?(): void
}

function Toast({ body, position = 'top', backgroundColor, onPress }: Props) {
  const styles = toastStyles.use()
  const insets = useContext(SafeAreaInsetsContext)
  return (
    <View style={[styles.layer, styles[position], { marginTop: insets?.top, marginBottom: insets?.bottom }]}>
      <Pressable
        accessibilityRole="alert"
        tabIndex={-1}
        onPress={onPress}
        style={[styles.box, !!backgroundColor && { backgroundColor }]}
      >
        {isValidElement(body) ? body : <QXText style={styles.text}>{String(body)}</QXText>}
      </Pressable>
    </View>
  )
}

/** Short messages that go by themselves. */
export const ToastUtil = {
  /** Replaces the toast that is up. */
  showToast(body: unknown, { cancelable, duration, ...look }: ToastOptions = {}): void {
    current?.close({ atOnce: true })
    clearTimeout(timer)
    const close = () => toast.close()
    const onPress = cancelable === false ? undefined : close
    const toast = openLayer(<Toast body={body as ReactNode} {...look} onPress={onPress} />, {
      motion: 'down',
      isPassive: true,
    })
    current = toast
    timer = setTimeout(close, Number(duration) || usualDuration)
  },
  /** For what goes wrong while the user looks at a picture. */
  showRedShortCenter(text: string): void {
    ToastUtil.showToast(text, { position: 'center', backgroundColor: currentTheme.color.errorTextColor })
  },
}

const toastStyles = createStyles((colors) => ({
  layer: { flex: 1, alignItems: 'center', paddingHorizontal: HorizontalSize(60), pointerEvents: 'box-none' },
  top: { justifyContent: 'flex-start', paddingTop: VerticalSize(120) },
  center: { justifyContent: 'center' },
  bottom: { justifyContent: 'flex-end', paddingBottom: VerticalSize(160) },
  box: {
    paddingVertical: VerticalSize(22),
    paddingHorizontal: HorizontalSize(36),
    borderRadius: radius.card,
    backgroundColor: colors.ToastBackColor,
  },
  text: { ...typeStyle('value'), color: 'white', textAlign: 'center' },
}))
