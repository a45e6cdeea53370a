/*
 * Draws the wide button of a form, which closes the keyboard and then runs the caller's action. It
 * keeps no busy state, so an action that must not overlap with itself needs its own guard.
 */
import { Keyboard } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../../core/look/measures'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

/** What a form is there for. It takes every press: who has mended a field at once isn't kept waiting. */
export function MainButton({ name, onPress }: { name: string; onPress(): unknown }) {
  const styles = buttonStyles.use()
  const press = () => {
    // The keyboard goes first, so it is already closing when `onPress` navigates or shows a
    // message.
    Keyboard.dismiss()
    onPress()
  }
  return (
    <QXTouchableOpacity accessibilityLabel={name} timeOutInterval={-1} onPress={press} style={styles.button}>
      <QXText style={styles.text}>{name}</QXText>
    </QXTouchableOpacity>
  )
}

/**
 * The radius is half of the least height, 26 of 52, which gives round ends to a label of one line.
 */
const buttonStyles = createStyles((colors) => ({
  button: {
    minHeight: 52,
    marginTop: VerticalSize(12),
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: HorizontalSize(32),
    borderRadius: 26,
    backgroundColor: colors.buttonBackgroundColor,
  },
  text: { color: colors.buttonTitleColor, fontSize: Size(34), fontWeight: '600', textAlign: 'center' },
}))
