import type { ReactNode } from 'react'
import { type ColorValue, type StyleProp, type TextStyle, View } from 'react-native'
import { getThemeColor, type Scheme, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { I18n } from '../../core/texts/I18n'
import { ChevronLeft, ChevronRight } from '../icons'
import { Spinner } from '../small/Spinner'
import { QXText } from '../text/QXText'
import { type Drawing, type Picture, QXImage } from '../touch/QXImage'
import { QXTouchableOpacity, type QXTouchableOpacityProps } from '../touch/QXTouchableOpacity'
import { useOnce } from '../touch/useOnce'
import { maxHeaderFontScale, QXHeaderStyles } from './QXHeaderStyles'

/** The back arrow. Its tip is on the page's margin. */
const createBackArrow =
  (scheme: Scheme): Drawing =>
  ({ size }) => <ChevronLeft size={size} viewBox="7 0 24 24" color={getThemeColor(scheme).headerColor} />

/** Pictures with a fixed colour: `BACK_IMG` for light headers, `BACK_IMG_WHITE` for dark ones. */
export const HEADER_IMG = {
  ARROW_RIGHT: ChevronRight as Drawing,
  BACK_IMG: createBackArrow('light'),
  BACK_IMG_WHITE: createBackArrow('dark'),
}
export const getBackImage = (scheme: Scheme) => (scheme === 'dark' ? HEADER_IMG.BACK_IMG_WHITE : HEADER_IMG.BACK_IMG)

interface BackProps {
  onLeftComponentPress?(): void
  /** Goes back. Called if there is no `onLeftComponentPress`. */
  onPress?(): void
  customTheme?: Scheme
}
export function HeaderBackButton({ onLeftComponentPress, onPress, customTheme }: BackProps) {
  const styles = QXHeaderStyles.use()
  const scheme = useQXColorScheme()
  return (
    <QXTouchableOpacity
      accessibilityLabel={I18n.t('BACK')}
      onPress={() => (onLeftComponentPress ?? onPress)?.()}
      style={styles.leftComponentContainer}
    >
      <QXImage needRTL source={getBackImage(customTheme ?? scheme)} style={styles.leftComponentImageStyle} />
    </QXTouchableOpacity>
  )
}

interface ImageProps {
  rightComponentImage: Picture
  rightComponentImageDark?: Picture
  /** Names the button, for screen readers. */
  rightComponentLabel: string
  onRightComponentPress?(): void
  theme?: Scheme
}
export function HeaderRightImageButton(props: ImageProps) {
  const styles = QXHeaderStyles.use()
  const appScheme = useQXColorScheme()
  const scheme = props.theme ?? appScheme
  return (
    <QXTouchableOpacity
      accessibilityLabel={props.rightComponentLabel}
      onPress={() => props.onRightComponentPress?.()}
      style={styles.rightComponentContainer}
    >
      <QXImage
        source={(scheme === 'dark' && props.rightComponentImageDark) || props.rightComponentImage}
        style={[styles.rightComponentImageStyle, { tintColor: getThemeColor(scheme).headerColor }]}
      />
    </QXTouchableOpacity>
  )
}

interface TextProps {
  rightComponentText?: string
  rightTextStyle?: StyleProp<TextStyle>
  /** While its promise is pending, a spinner replaces the text and further presses are ignored. */
  onRightComponentPress?(): unknown
  rightComponentProps?: QXTouchableOpacityProps
  getCustomTextColor?(scheme: Scheme): ColorValue
  /** Greys the text, as there is nothing to save yet. It can still be pressed. */
  isPale?: boolean
  /** Shows the spinner while another button's work is running. */
  busy?: boolean
}
export function HeaderRightTextButton({ rightComponentText, rightTextStyle, isPale, ...props }: TextProps) {
  const styles = QXHeaderStyles.use()
  const scheme = useQXColorScheme()
  const [isRunning, press] = useOnce(props.onRightComponentPress)
  const busy = props.busy || isRunning
  const color = props.getCustomTextColor?.(scheme) ?? (isPale ? getThemeColor(scheme).placeholderColor : undefined)
  return (
    <QXTouchableOpacity
      timeOutInterval={-1} // a field that was refused may have been mended at once
      aria-busy={busy}
      onPress={() => void (busy || press())}
      style={styles.rightComponentContainer}
      {...props.rightComponentProps}
    >
      <QXText
        numberOfLines={1}
        maxFontSizeMultiplier={maxHeaderFontScale}
        style={[styles.rightComponentTextStyle, !!color && { color }, rightTextStyle, busy && styles.hidden]}
      >
        {rightComponentText}
      </QXText>
      {busy && (
        <View style={styles.ring}>
          <Spinner />
        </View>
      )}
    </QXTouchableOpacity>
  )
}

/** A picture button, for the option `rightComponent` of a header. */
export const CustomHeaderRightImage = (props: { source: Picture; accessibilityLabel: string; onPress?(): void }) => (
  <HeaderRightImageButton
    rightComponentImage={props.source}
    rightComponentLabel={props.accessibilityLabel}
    onRightComponentPress={props.onPress}
  />
)

/** An empty side of a header, so that the title stays in the middle. */
export function EmptySide(): ReactNode {
  return <View style={QXHeaderStyles.use().rightComponentContainer} />
}

export type { ImageProps, TextProps }
