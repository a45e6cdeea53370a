import { isValidElement, type ReactNode, useContext } from 'react'
import { Pressable, View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { currentTheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { HorizontalSize, screenHeight, VerticalSize } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { type Layer, openLayer } from '../overlays/layers'
import { QXText } from '../text/QXText'
import { announce } from './announce'
import { getFootHeight } from './foot'
import { getKeyboardHeight } from './keyboard'

export interface ToastOptions {
  /** By default at the bottom, above the buttons of the page. */
  position?: 'top' | 'center' | 'bottom'
  /** Whether a press on it closes it (true). */
  cancelable?: boolean
  /** In ms (2000). */
  duration?: number
  backgroundColor?: string
}

const defaultDuration = 2000
let current: Layer | undefined
let timer: ReturnType<typeof setTimeout> | undefined

/** Room for the tab bar below a toast. */
const tabBarRoom = 76
/**
 * Finds a place for a toast: above the buttons of the page, a sheet or the keyboard; at the top if these leave no room.
 */
function findPlace(): { position: 'top' | 'bottom'; room: number } {
  const room = Math.max(getFootHeight(), getKeyboardHeight())
  return { position: room > screenHeight() * 0.6 ? 'top' : 'bottom', room }
}

interface Props extends Pick<ToastOptions, 'position' | 'backgroundColor'> {
  body: ReactNode
  /** Height of what is below the toast. */
  room: number
  onPress?(): void
}

function Toast({ body, position = 'bottom', room, backgroundColor, onPress }: Props) {
  const styles = toastStyles.use()
  const insets = useContext(SafeAreaInsetsContext)
  const { top, bottom = 0 } = insets ?? {}
  const place = { marginTop: top, marginBottom: position === 'bottom' ? Math.max(room, bottom + tabBarRoom) : bottom }
  return (
    <View style={[styles.layer, styles[position], place]}>
      <Pressable
        accessibilityRole="alert"
        accessibilityLiveRegion="assertive"
        tabIndex={-1}
        onPress={onPress}
        style={[styles.box, !!backgroundColor && { backgroundColor }]}
      >
        {isValidElement(body) ? body : <QXText style={styles.text}>{String(body)}</QXText>}
      </Pressable>
    </View>
  )
}

/** Short messages that disappear by themselves. */
export const ToastUtil = {
  /** Shows a message in place of the last one. */
  showToast(body: unknown, { cancelable, duration, position, ...look }: ToastOptions = {}): void {
    current?.close({ atOnce: true })
    clearTimeout(timer)
    const close = () => layer.close()
    const onPress = cancelable === false ? undefined : close
    const free = findPlace()
    const place = { room: free.room, position: position ?? free.position }
    const layer = openLayer(<Toast body={body as ReactNode} {...look} {...place} onPress={onPress} />, {
      motion: place.position === 'bottom' ? 'rise' : 'down',
      isPassive: true,
    })
    if (!isValidElement(body)) announce(String(body))
    current = layer
    timer = setTimeout(close, Number(duration) || defaultDuration)
  },
  /** Shows an error in the middle of the screen, for users who look at a picture there. */
  showRedShortCenter(text: string): void {
    ToastUtil.showToast(text, { position: 'center', backgroundColor: currentTheme.color.errorTextColor })
  },
}

/** Shows one of the app's texts as a toast. */
export const toast = (key: TextKey, values?: Record<string, string | number>): void =>
  ToastUtil.showToast(I18n.t(key, values))

const toastStyles = createStyles((colors) => ({
  layer: { flex: 1, alignItems: 'center', paddingHorizontal: HorizontalSize(60), pointerEvents: 'box-none' },
  top: { justifyContent: 'flex-start', paddingTop: VerticalSize(120) },
  center: { justifyContent: 'center' },
  bottom: { justifyContent: 'flex-end', paddingBottom: VerticalSize(28) },
  box: {
    paddingVertical: VerticalSize(22),
    paddingHorizontal: HorizontalSize(36),
    borderRadius: radius.card,
    backgroundColor: colors.ToastBackColor,
  },
  text: { ...typeStyle('value'), color: 'white', textAlign: 'center' },
}))
