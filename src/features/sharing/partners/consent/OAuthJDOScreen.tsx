/*
 * Puts the question about a scanned code to the user and sends either answer to the cloud with
 * `answerCode`. `ConsentPage` closes itself only when `allow` gives true, so a "yes" that doesn't
 * reach the cloud leaves the page open for another try.
 */
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { QrCode } from '../../../../ui/icons'
import { useHeader } from '../../../../ui/page/Page'
import { ConsentPage } from './ConsentPage'
import { answerCode } from './loginCode'

/** Asks whether the app whose code was scanned may sign in with this account. */
export default function OAuthJDOScreen({ navigation, route }: ScreenProps<'OAuthJDOScreen'>) {
  const { code, applicantName } = route.params
  useHeader(navigation, I18n.t('APP_NAME'))
  return (
    <ConsentPage
      navigation={navigation}
      mark={QrCode}
      heading={I18n.t('CONSENT_TITLE', { name: applicantName })}
      rights={[I18n.t('CONSENT_PROFILE'), I18n.t('CONSENT_SIGN_IN')]}
      allow={() => answerCode(code, true)}
      refuse={() => answerCode(code, false)}
    />
  )
}
