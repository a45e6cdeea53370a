/*
 * Puts a picture with optional children inside a touchable and splits the props between the two.
 * `style` and `resizeMode` go to the picture, `wrapStyle` to the touchable, and what is left, such
 * as the label, also reaches the touchable.
 */
import type { ComponentProps, ReactNode } from 'react'
import type { ImageStyle, StyleProp, ViewStyle } from 'react-native'
import type { Picture } from '../touch/QXImage'
import { QXImageBackgroud } from './QXImageBackgroud'
import { QXTouchableOpacity, type QXTouchableOpacityProps } from '../touch/QXTouchableOpacity'

type BackgroundProps = ComponentProps<typeof QXImageBackgroud>

interface Props extends Omit<QXTouchableOpacityProps, 'style'> {
  source?: Picture
  /** What a press does, for screen readers. */
  accessibilityLabel: string
  style?: StyleProp<ImageStyle>
  wrapStyle?: StyleProp<ViewStyle>
  resizeMode?: BackgroundProps['resizeMode']
  imageProps?: BackgroundProps
  children?: ReactNode
}

/** A pressable picture with other content over it. */
export function TouchableImageWrapper(props: Props) {
  const { source, style, wrapStyle, resizeMode = 'contain', imageProps, children, ...touchable } = props
  // `imageProps` is spread last, so a `style` in it replaces the whole array, 20 by 20 default
  // included, instead of adding to it.
  return (
    <QXTouchableOpacity activeOpacity={0.85} {...touchable} style={wrapStyle}>
      <QXImageBackgroud
        source={source}
        resizeMode={resizeMode}
        style={[{ width: 20, height: 20 }, style]}
        {...imageProps}
      >
        {children}
      </QXImageBackgroud>
    </QXTouchableOpacity>
  )
}
