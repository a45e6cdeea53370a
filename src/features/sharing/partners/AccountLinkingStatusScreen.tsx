/*
 * Fills the shared assistant page with the texts and actions for Alexa. That page works out
 * whether the account is linked and shows the matching button and foot links; this screen supplies
 * what they do. Linking again and unlinking both ask the user first, and a completed unlinking
 * closes the screen.
 */
import { PLATFORM_TYPE } from '../../../connectivity/partners/ThirdPartyHttp'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toast } from '../../../ui/toasts/ToastUtil'
import { AssistantPage } from './AssistantPage'
import { askAboutLink } from './ask'
import { openAlexaHelp } from './help'
import { confirmUnbindPlatform } from './linkAccount'
import { linkAlexa } from './linkAlexa'

const { ALEXA } = PLATFORM_TYPE

/** The page on which users link the app with Alexa, to control devices by voice, or end the link. */
export default function AccountLinkingStatusScreen({ navigation, route }: ScreenProps<'AccountLinkingStatusScreen'>) {
  const unlink = async () => {
    const question = I18n.t('UNLINK_ALEXA_CAN_NOT_CONTROL_DEVICES')
    const isSure = await askAboutLink(question, 'UN_BIND', { desc: I18n.t('RELINK_ACCOUNT_TO_CONTROL_DEVICES') })
    // The order matters: the unlinking call runs only after a yes. A falsy result from either step
    // leaves the user here, without the success toast.
    if (!isSure || !(await confirmUnbindPlatform(ALEXA))) return
    navigation.goBack()
    toast('ALEXA_UNLINK_SUCCESS')
  }
  return (
    <AssistantPage
      navigation={navigation}
      assistant={ALEXA}
      state={route.params?.state}
      title="Alexa"
      desc="CONTROL_ORVANE_BY_VOICE_ALEXA"
      linkedDesc="CONTROL_ORVANE_DEVICES_WITH_ALEXA"
      linkText="LINK_WITH_ALEXA"
      link={() => linkAlexa(navigation)}
      mayLinkAgain={() => askAboutLink(I18n.t('SWITCH_ANOTHER_ALEXA_RESULT'), 'PARTNER_LINK')}
      openHelp={() => openAlexaHelp(navigation)}
      unlink={unlink}
    />
  )
}
