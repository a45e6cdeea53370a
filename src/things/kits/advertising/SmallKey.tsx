/*
 * Draws a round key with an icon and a text, in inverted colours while its command is on. The
 * outer touchable takes the press and tells screen readers the text and the state, while the inner
 * view carries the look. The key holds no state: the caller passes `isOn` again after a press.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { Lightbulb } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

interface Props {
  icon: typeof Lightbulb
  /**
   * Shown on one line, and also read aloud as the button's label.
   */
  text: string
  /** Undefined if the command has no state. */
  isOn?: boolean
  onPress(): void
}

/** A small button for a further command, on pages of devices that never report their state. */
export function SmallKey({ icon: Icon, text, isOn, onPress }: Props) {
  const styles = keyStyles.use()
  return (
    <QXTouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={text}
      aria-pressed={isOn}
      timeOutInterval={-1}
      style={styles.touch}
      onPress={onPress}
    >
      <View style={[styles.key, isOn && styles.on]}>
        <Icon size={HorizontalSize(32)} color={isOn ? styles.onText.color : styles.icon.color} />
        <QXText role="value" numberOfLines={1} style={isOn ? styles.onText : styles.text}>
          {text}
        </QXText>
      </View>
    </QXTouchableOpacity>
  )
}

/**
 * The touch area is at least 44 high even if the key is drawn smaller. `icon` holds just a colour,
 * which the component passes to the icon as a prop.
 */
const keyStyles = createStyles((colors) => ({
  touch: { minHeight: 44, justifyContent: 'center', flexShrink: 1 },
  key: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(12),
    paddingVertical: HorizontalSize(14),
    paddingHorizontal: HorizontalSize(26),
    borderRadius: radius.round,
    backgroundColor: colors.veilColor,
  },
  on: { backgroundColor: colors.buttonBackgroundColor },
  icon: { color: colors.textColor },
  text: { flexShrink: 1, color: colors.textColor },
  onText: { flexShrink: 1, color: colors.buttonTitleColor },
}))
