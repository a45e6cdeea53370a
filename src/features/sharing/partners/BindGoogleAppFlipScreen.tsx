/*
 * Fills the shared assistant page with Google's texts and the steps to follow, which are shown
 * until the assistant is linked. The main button doesn't link anything itself but opens Google's
 * app, or the help if that doesn't work.
 */
import { PLATFORM_TYPE } from '../../../connectivity/partners/ThirdPartyHttp'
import { partnerApps } from '../../../core/config/partners'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Steps } from '../../../ui/page/Steps'
import { openApp } from './apps'
import { AssistantPage } from './AssistantPage'
import { openGoogleHelp } from './help'

const steps = ['GOOGLE_STEP_ADD', 'GOOGLE_STEP_WORKS', 'GOOGLE_STEP_ALLOW'] as const

/** Explains how to link Google Assistant: the link begins in Google's app, which then asks this one. */
export default function BindGoogleAppFlipScreen({ navigation, route }: ScreenProps<'BindGoogleAppFlipScreen'>) {
  const openGoogle = async () => {
    // The `catch` turns a rejected call into `false`, so an error and a plain "not opened" end
    // alike, in the help page.
    if (!(await openApp(partnerApps.google).catch(() => false))) openGoogleHelp(navigation)
  }
  return (
    <AssistantPage
      navigation={navigation}
      assistant={PLATFORM_TYPE.GOOGLE}
      state={route.params?.state}
      title="Google Assistant"
      desc="GOOGLE_LINK_DESC"
      linkedDesc="GOOGLE_LINKED_DESC"
      linkText="GOOGLE_OPEN"
      link={openGoogle}
      openHelp={() => openGoogleHelp(navigation)}
    >
      <Steps steps={steps.map((step) => I18n.t(step))} />
    </AssistantPage>
  )
}
