/*
 * Draws the row of round buttons that lead to the ways of signing in that the page isn't showing.
 * It keeps no state: the caller passes the current way and the dialling code, and a press goes
 * back through a callback. The guest button is there in every case, with at most one other next to
 * it.
 */
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { DoorOpen, KeyRound, MessageSquare } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

interface Props {
  /** The way that the page offers now: with a password ("default"), or with a code that is sent to the phone. */
  showType: 'default' | 'phoneLogin'
  /**
   * Compared as text with '+86', plus sign included.
   */
  countryCode: string
  onPressVerifyLogin(): void
  onPressAnonymousLogin(): void
  /** Called when the user wants to sign in with a password. */
  onPressDefault(): void
}

/**
 * `name` is a text key that serves as both the visible text and the label, so the two can't
 * differ. `Icon` has a capital because JSX takes a lower-case tag for a built-in element.
 */
function WayButton({ Icon, name, onPress }: { Icon: typeof KeyRound; name: TextKey; onPress(): void }) {
  const styles = switchStyles.use()
  const { textColor } = getThemeColor(useQXColorScheme())
  return (
    <QXTouchableOpacity accessibilityLabel={I18n.t(name)} onPress={onPress} style={styles.way}>
      <View style={styles.disc}>
        <Icon size={HorizontalSize(40)} color={textColor} />
      </View>
      <QXText role="small" numberOfLines={2} style={styles.name}>
        {I18n.t(name)}
      </QXText>
    </QXTouchableOpacity>
  )
}

/** Buttons for other ways to sign in. Codes are sent to phones in China only. */
export function LoginTypeSwitchComponent({ showType, countryCode, ...actions }: Props) {
  // For example, 'default' with '+86' gives code and guest, 'default' with '+49' gives guest
  // alone, and 'phoneLogin' gives password and guest whatever the country.
  return (
    <View style={switchStyles.use().row}>
      {showType === 'phoneLogin' && (
        <WayButton Icon={KeyRound} name="PASSWORD_LOGIN" onPress={actions.onPressDefault} />
      )}
      {showType !== 'phoneLogin' && countryCode === '+86' && (
        <WayButton Icon={MessageSquare} name="VERIFY_CODE_LOGIN" onPress={actions.onPressVerifyLogin} />
      )}
      <WayButton Icon={DoorOpen} name="ANONYMOUS_LOGIN" onPress={actions.onPressAnonymousLogin} />
    </View>
  )
}

const switchStyles = createStyles((colors) => ({
  row: { flexDirection: 'row', justifyContent: 'center', gap: HorizontalSize(48), paddingTop: VerticalSize(40) },
  way: { width: HorizontalSize(200), alignItems: 'center', gap: VerticalSize(12) },
  disc: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.borderColor,
    borderRadius: radius.round,
    backgroundColor: colors.itemBackgroundColor,
  },
  name: { textAlign: 'center' },
}))
