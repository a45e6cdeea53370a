/*
 * Draws a small round-ended badge with an icon and a text, and leaves to `TouchableOrView` whether
 * it can be pressed.
 */
import type { StyleProp, TextStyle } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { AudioLines } from '../../../ui/icons'
import { TouchableOrView } from '../../../ui/small/TouchableOrView'
import { QXText } from '../../../ui/text/QXText'
import type { QXTouchableOpacityProps } from '../../../ui/touch/QXTouchableOpacity'

interface Props extends QXTouchableOpacityProps {
  text: string
  textStyle?: StyleProp<TextStyle>
}

/** The button that opens the page of the scenes' voice shortcuts. Without `onPress` it is a plain badge. */
export function SiriAddButton({ text, textStyle, style, ...props }: Props) {
  // In the markup below, `props` is spread after the label and `hitSlop`, so a caller can replace
  // both. `style` is taken out beforehand and merged last, so it adjusts the badge's own look
  // instead of replacing it.
  const styles = buttonStyles.use()
  return (
    <TouchableOrView accessibilityLabel={text} hitSlop={8} {...props} style={[styles.button, style]}>
      <AudioLines size={HorizontalSize(30)} color={styles.text.color as string} />
      <QXText role="small" style={[styles.text, textStyle]}>
        {text}
      </QXText>
    </TouchableOrView>
  )
}

const buttonStyles = createStyles((colors) => ({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(8),
    height: HorizontalSize(56),
    paddingHorizontal: HorizontalSize(20),
    borderRadius: radius.round,
    backgroundColor: colors.ToastBackColor,
  },
  text: { color: 'white' },
}))
