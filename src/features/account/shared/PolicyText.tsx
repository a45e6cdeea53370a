/*
 * Builds one translated sentence in which the names of the terms and the privacy policy can be
 * pressed. The sentence comes from a text key, and `fillText` puts the two link elements in the
 * places that the translation gives them. A press first runs the caller's `onOpen`, then opens the
 * page with the navigation passed in.
 */
import { Text } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { phone } from '../../../native/phone'
import { fillText } from '../../../ui/text/fillText'
import { QXText } from '../../../ui/text/QXText'
import { openPrivacyPolicy, openUserAgreement } from './policies'

interface Props {
  /** The sentence around the two links. */
  sentence?: 'PRIVACY_POLICY_AND' | 'PRIVACY_AGREED' | 'PRIVACY_BY_SIGNING_IN'
  navigation: ScreenNavigation
  /** Called before a page opens, for example to close a dialog. */
  onOpen?(): void
  isCentred?: boolean
}

/** A sentence with links to the terms and the privacy policy. */
export function PolicyText({ sentence = 'PRIVACY_POLICY_AND', navigation, onOpen, isCentred }: Props) {
  const styles = textStyles.use()
  // A nested `Text` flows and wraps with the sentence around it, which a separate touchable would
  // not do.
  const renderLink = (name: string, open: (navigation: ScreenNavigation) => void) => {
    const press = () => {
      onOpen?.()
      open(navigation)
    }
    return (
      <Text accessibilityRole="link" onPress={press} style={[styles.link, phone.isIOS && styles.underlined]}>
        {name}
      </Text>
    )
  }
  // The keys `terms` and `policy` must match the placeholders in each of the sentences that
  // `sentence` allows.
  return (
    <QXText role="note" style={isCentred && styles.centred}>
      {fillText(I18n.t(sentence), {
        terms: renderLink(I18n.t('PRIVACY_POLICY_USER_BTN_TITLE'), openUserAgreement),
        policy: renderLink(I18n.t('PRIVACY_POLICY_BTN_TITLE'), openPrivacyPolicy),
      })}
    </QXText>
  )
}

const textStyles = createStyles((colors) => ({
  centred: { textAlign: 'center' },
  link: { color: colors.highLightTextColor, fontWeight: '500' },
  underlined: { textDecorationLine: 'underline' },
}))
