/*
 * Puts a `QXImage` into a touchable whose press area reaches 12 beyond each side by default.
 * `wrapStyle` goes to the touchable, `style` to the picture.
 */
import type { ReactNode } from 'react'
import type { ImageStyle, StyleProp, ViewStyle } from 'react-native'
import { type Picture, QXImage, type QXImageProps } from './QXImage'
import { QXTouchableOpacity, type QXTouchableOpacityProps } from './QXTouchableOpacity'

interface Props extends Omit<QXTouchableOpacityProps, 'style'> {
  source?: Picture | null
  /** What a press does, for screen readers. */
  accessibilityLabel: string
  style?: StyleProp<ImageStyle>
  wrapStyle?: StyleProp<ViewStyle>
  resizeMode?: QXImageProps['resizeMode']
  imageProps?: QXImageProps
  children?: ReactNode
}

/** A picture that can be pressed. */
export function QXTouchableImage({ source, style, wrapStyle, resizeMode, imageProps, children, ...props }: Props) {
  // The order of the spreads matters: a caller's `hitSlop` or `activeOpacity` replaces the
  // default, and `imageProps` can replace even `source` and `style`.
  return (
    <QXTouchableOpacity hitSlop={12} activeOpacity={0.85} {...props} style={wrapStyle}>
      <QXImage style={[{ width: 20, height: 20 }, style]} resizeMode={resizeMode} source={source} {...imageProps} />
      {children}
    </QXTouchableOpacity>
  )
}
