/*
 * Draws a still picture of a phone's Wi-Fi settings, with the device's network between two made-up
 * neighbours. The props fill only the middle line; the platform decides where the symbols stand
 * and how the list is framed. Nothing here reads the phone's real networks or reacts to a touch.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { phone } from '../../../native/phone'
import { Check, Lock, Wifi } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'

interface Props {
  /** The network to choose. */
  ssid: string
  /**
   * Puts a padlock on the lit line; the two neighbours have theirs in any case.
   */
  isLocked: boolean
}

/** The phone's list of networks, as it looks there, with the right line lit. */
export function WifiListPicture({ ssid, isLocked }: Props) {
  const styles = pictureStyles.use()
  // Only the middle entry has isLit, so it alone gets the background, the coloured name and the
  // tick. For an open network X the lines are Home with a padlock, X with a tick and no padlock,
  // and Guests with a padlock.
  const lines = [
    { name: 'Home', isLocked: true },
    { name: ssid, isLocked, isLit: true },
    { name: 'Guests', isLocked: true },
  ]
  // On an iPhone the lines share one filled, rounded block that clips what sticks out; elsewhere
  // they stand apart with a small gap.
  const place = phone.isIOS ? styles.grouped : styles.plain
  // Screen readers skip the whole drawing, so whatever the user must know has to be said outside
  // it too.
  return (
    <View aria-hidden style={styles.phone}>
      <View style={styles.notch} />
      <QXText role="heading" style={phone.isIOS && styles.centred}>
        Wi-Fi
      </QXText>
      <View style={place}>
        {lines.map(({ name, isLocked: hasLock, isLit }) => (
          <View key={name} style={[styles.line, isLit && styles.lit]}>
            {phone.isAndroid && <Wifi size={HorizontalSize(32)} color={styles.icon.color} />}
            <QXText role="value" numberOfLines={1} style={[styles.name, isLit && styles.litName]}>
              {name}
            </QXText>
            {hasLock && <Lock size={HorizontalSize(26)} color={styles.icon.color} />}
            {phone.isIOS && <Wifi size={HorizontalSize(28)} color={styles.icon.color} />}
            {isLit && <Check size={HorizontalSize(30)} color={styles.litName.color} />}
          </View>
        ))}
      </View>
    </View>
  )
}

/**
 * The frame has no lower border, padding or rounded corners, so the phone looks cut off below the
 * list. The entries icon and litName also serve as colour sources for the symbols, which take a
 * colour and not a style.
 */
const pictureStyles = createStyles((colors) => ({
  phone: {
    alignSelf: 'center',
    width: HorizontalSize(520),
    gap: VerticalSize(18),
    padding: HorizontalSize(28),
    paddingBottom: 0,
    borderTopStartRadius: radius.card,
    borderTopEndRadius: radius.card,
    borderWidth: 3,
    borderBottomWidth: 0,
    borderColor: colors.borderColor,
    backgroundColor: colors.itemBackgroundColor,
  },
  notch: {
    alignSelf: 'center',
    width: HorizontalSize(110),
    height: HorizontalSize(10),
    borderRadius: radius.round,
    backgroundColor: colors.borderColor,
  },
  centred: { textAlign: 'center' },
  plain: { gap: VerticalSize(4) },
  grouped: { borderRadius: radius.field, backgroundColor: colors.inputColor, overflow: 'hidden' },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(16),
    minHeight: VerticalSize(72),
    paddingHorizontal: HorizontalSize(16),
    borderRadius: radius.field,
  },
  lit: { backgroundColor: colors.secondaryButtonBackgroundColor },
  name: { flex: 1 },
  litName: { color: colors.highLightTextColor },
  icon: { color: colors.descColor },
}))
