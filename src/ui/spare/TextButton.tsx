/*
 * Draws a button placed absolutely near the bottom of its parent, with the name as both its text
 * and its accessibility label. The caller's styles come last, so they can move or recolour it.
 */
import type { StyleProp, TextStyle, ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

interface Props {
  name: string
  onPress?(): void
  btnStyle?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
}

/** A button that floats over the bottom of a page. */
export function TextButton({ name, onPress, btnStyle, textStyle }: Props) {
  const styles = buttonStyles.use()
  return (
    <QXTouchableOpacity accessibilityLabel={name} onPress={onPress} style={[styles.button, btnStyle]}>
      <QXText role="heading" style={[styles.text, textStyle]}>
        {name}
      </QXText>
    </QXTouchableOpacity>
  )
}

/**
 * `start` and `end` together set the width: the parent's, less 28 scaled units on each side. The
 * button takes no room in the layout and covers what lies under it, so scrolling content needs
 * space of its own at the end.
 */
const buttonStyles = createStyles((colors) => ({
  button: {
    position: 'absolute',
    start: HorizontalSize(28),
    end: HorizontalSize(28),
    bottom: VerticalSize(48),
    zIndex: 1,
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: HorizontalSize(32),
    borderRadius: radius.round,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  text: { color: colors.highLightTextColor, textAlign: 'center' },
}))
