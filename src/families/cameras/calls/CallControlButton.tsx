/*
 * Draws one round key of a call page and reports presses through `onPress`. It holds no state of
 * its own: the caller passes `isOn`, which turns the disc white and the icon dark, and changes it
 * after a press if it wants to.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { QXText } from '../../../ui/text/QXText'
import type { Drawing } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

interface Props {
  icon: Drawing
  text: string
  /**
   * Left out for a button that isn't a switch, such as the one that hangs up. `aria-pressed` is
   * then undefined, so no pressed state is given to screen readers.
   */
  isOn?: boolean
  /** For the button that ends the call. */
  isRed?: boolean
  onPress(): void
}
/** A round button on the page of a call, with its name below. */
export function CallControlButton({ icon: Icon, text, isOn, isRed, onPress }: Props) {
  const styles = buttonStyles.use()
  return (
    <QXTouchableOpacity
      accessibilityLabel={text}
      aria-pressed={isOn}
      timeOutInterval={-1}
      onPress={onPress}
      style={styles.control}
    >
      <View style={[styles.key, isOn && styles.on, isRed && styles.red]}>
        <Icon size={28} color={isOn ? '#101317' : 'white'} strokeWidth={1.8} />
      </View>
      <QXText role="small" numberOfLines={2} style={styles.text}>
        {text}
      </QXText>
    </QXTouchableOpacity>
  )
}

/**
 * The button lists `key`, `on` and `red` in this order, so the later background replaces the
 * earlier one where several apply.
 */
const buttonStyles = createStyles(() => ({
  control: { flex: 1, alignItems: 'center', gap: HorizontalSize(16) },
  key: {
    width: HorizontalSize(131),
    height: HorizontalSize(131),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: 'rgba(255,255,255,0.16)',
  },
  on: { backgroundColor: 'white' },
  red: { backgroundColor: '#E5484D' },
  text: { color: 'white', textAlign: 'center' },
}))
