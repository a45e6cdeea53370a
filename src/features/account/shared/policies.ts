import { buildSettings } from '../../../core/config/buildSettings'
import type { ScreenNavigation } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'

type Policy = 'privacy' | 'userAgreement'

/** Addresses that a release build brings; without them the app shows the texts that it carries. */
const { privacyAndUserAgreement = {} } = buildSettings as {
  privacyAndUserAgreement?: { [P in Policy]?: { link?: string } }
}

const agreement = [
  'WELCOME_TO_ORVANE',
  ...Array.from({ length: 12 }, (_, index) => `USER_POLICY_${index + 1}` as TextKey),
] as const satisfies readonly TextKey[]

const texts: Record<Policy, { title: TextKey; content: readonly TextKey[] }> = {
  privacy: { title: 'PRIVACY_POLICY_BTN_TITLE', content: ['PRIVACY_POLICY_CONTENT'] },
  userAgreement: { title: 'PRIVACY_POLICY_USER_BTN_TITLE', content: agreement },
}

/** Opens the web page of a text that the user has agreed to, or a page with the text that the app carries. */
function openPolicy(policy: Policy, navigation: ScreenNavigation): void {
  const { title: key, content } = texts[policy]
  const uri = privacyAndUserAgreement[policy]?.link
  const title = I18n.t(key)
  if (uri) navigation.navigate('SystemBrowserScreen', { webUrl: { uri }, title, dimissNetWorkConnect: true })
  else
    navigation.navigate('PrivacyAndPolicyScreen', {
      title,
      contentText: content.map((text) => I18n.t(text)).join('\n\n'),
    })
}

export const openPrivacyPolicy = (navigation: ScreenNavigation): void => openPolicy('privacy', navigation)
export const openUserAgreement = (navigation: ScreenNavigation): void => openPolicy('userAgreement', navigation)
