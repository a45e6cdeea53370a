/*
 * Draws a row with a text between two pictures and, if there is one, an explanation below. Each
 * part gets a base style followed by the caller's. The base is `defaultStyle` or else the sheet
 * exported below, whose keys match `SelectInputStyle`, so both fit the same places. The row
 * reports a press and keeps no choice itself; the new `text` has to come from the caller.
 */
import {
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { typeStyle } from '../../core/look/type'
import { QXText } from '../text/QXText'
import { type Picture, QXImage, type QXImageProps } from '../touch/QXImage'

/** Styles of the row, of what it contains, and of the explanation (`des…`) below it. */
export interface SelectInputStyle {
  /**
   * Covers the whole touchable, explanation included. `contentWrapStyle` is the line with the
   * border, and `contentStyle` the left part of that line.
   */
  style?: StyleProp<ViewStyle>
  contentWrapStyle?: StyleProp<ViewStyle>
  contentStyle?: StyleProp<ViewStyle>
  leftImageStyle?: StyleProp<ImageStyle>
  contentTextStyle?: StyleProp<TextStyle>
  rightImageStyle?: StyleProp<ImageStyle>
  descriptionStyle?: StyleProp<ViewStyle>
  desImageStyle?: StyleProp<ImageStyle>
  desTextStyle?: StyleProp<TextStyle>
}

interface Props extends SelectInputStyle {
  text: string
  leftImage?: Picture
  rightImage?: Picture
  /**
   * Spread after `source`, so a `source` in it wins over `rightImage`. A `style` in it is
   * overridden by the one set afterwards; use `rightImageStyle` for that.
   */
  rightImageProps?: QXImageProps
  desImage?: Picture
  desText?: string
  /**
   * Replaces the built-in sheet as a whole, not key by key: one with just `contentTextStyle`
   * leaves the line without its row direction, padding and border.
   */
  defaultStyle?: SelectInputStyle
  onPress?(): void
}

/** A row that opens a choice, with an explanation below it. */
export function QXSelectorInput({ text, leftImage, rightImage, desImage, desText, onPress, ...props }: Props) {
  // Runs even when `defaultStyle` is given, as a hook must be called on every render.
  const own = QXSelectInputStyle.use()
  const base: SelectInputStyle = props.defaultStyle ?? own
  // The wrapper drops the press event, so `onPress` gets no argument. Below, `!!desText` turns an
  // empty string into `false`; otherwise the string itself would become a child of a `View`,
  // outside any text element.
  return (
    <TouchableOpacity accessibilityRole="button" onPress={() => onPress?.()} style={[base.style, props.style]}>
      <View style={[base.contentWrapStyle, props.contentWrapStyle]}>
        <View style={[base.contentStyle, props.contentStyle]}>
          {leftImage && <QXImage source={leftImage} style={[base.leftImageStyle, props.leftImageStyle]} />}
          <QXText style={[base.contentTextStyle, props.contentTextStyle]}>{text}</QXText>
        </View>
        <QXImage source={rightImage} {...props.rightImageProps} style={[base.rightImageStyle, props.rightImageStyle]} />
      </View>
      {(desImage || !!desText) && (
        <View style={[base.descriptionStyle, props.descriptionStyle]}>
          {desImage && <QXImage source={desImage} style={[base.desImageStyle, props.desImageStyle]} />}
          {!!desText && <QXText style={[base.desTextStyle, props.desTextStyle]}>{desText}</QXText>}
        </View>
      )}
    </TouchableOpacity>
  )
}

/** The default styles of `QXSelectorInput`. */
export const QXSelectInputStyle = createStyles((colors) => ({
  style: { flexDirection: 'column' },
  contentWrapStyle: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    paddingVertical: 10,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colors.borderColor,
  },
  contentStyle: { flexShrink: 1, flexDirection: 'row', alignItems: 'center' },
  descriptionStyle: { marginTop: 4, flexDirection: 'row', alignItems: 'center' },
  contentTextStyle: { flexShrink: 1, marginStart: 20, ...typeStyle('row') },
  desTextStyle: { flexShrink: 1, ...typeStyle('note'), color: colors.descColor },
  leftImageStyle: { width: 30, height: 30 },
  rightImageStyle: { width: 30, height: 30 },
  desImageStyle: { width: 30, height: 30, marginEnd: 5 },
}))
