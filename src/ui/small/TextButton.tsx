/*
 * Lays a full-width text button over the lower end of its parent. It is positioned absolutely, so
 * it takes no room in the layout, and content beneath needs its own space at the end to stay
 * readable.
 */
import type { StyleProp, TextStyle, ViewStyle } from 'react-native'
import { StyleSheet } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { Size } from '../../core/look/measures'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

interface Props {
  /**
   * Both the visible text and the label for screen readers.
   */
  name: string
  onPress?(): void
  btnStyle?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
}

/** One action that floats over the foot of a page. */
export function TextButton({ name, onPress, btnStyle, textStyle }: Props) {
  const styles = buttonStyles.use()
  return (
    <QXTouchableOpacity accessibilityLabel={name} onPress={onPress} style={[styles.button, btnStyle]}>
      <QXText style={[styles.text, textStyle]}>{name}</QXText>
    </QXTouchableOpacity>
  )
}

/**
 * `btnStyle` and `textStyle` are applied after these, so a caller can change a single value, such
 * as `bottom`.
 */
const buttonStyles = createStyles((colors) => ({
  button: {
    position: 'absolute',
    start: 0,
    end: 0,
    bottom: Size(60),
    zIndex: 1,
    padding: Size(24),
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 44,
    backgroundColor: colors.appForegroundColor,
    borderColor: colors.borderColor,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  text: { color: colors.highLightTextColor, fontSize: Size(30), textAlign: 'center' },
}))
