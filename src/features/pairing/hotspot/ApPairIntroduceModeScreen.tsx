/*
 * Shows three steps for preparing a device, then hands over to the choice of Wi-Fi.
 */
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { MainButton } from '../../../ui/page/Buttons'
import { Page, useHeader } from '../../../ui/page/Page'
import { Steps } from '../../../ui/page/Steps'
import { PageHead } from '../PageHead'
import { StepPicture } from '../pictures'

/**
 * Holds keys rather than texts, so that they are translated when the page is drawn and not when
 * the module loads.
 */
const steps: readonly TextKey[] = ['AP_GUIDE_POWER', 'AP_GUIDE_HOLD', 'AP_GUIDE_BLINKS']

/** Explains how to make a device open its own network. */
export default function ApPairIntroduceModeScreen({ navigation, route }: ScreenProps<'ApPairIntroduceModeScreen'>) {
  useHeader(navigation, I18n.t('AP_PAIR_MODE'))
  // The parameters pass through unchanged, so whoever opens this page must already supply what
  // ChooseWifiScreen needs.
  const goOn = () => navigation.navigate('ChooseWifiScreen', route.params)
  return (
    <Page bottom={<MainButton name={I18n.t('NEXT_STEP')} onPress={goOn} />}>
      <PageHead picture={<StepPicture name="near" size={HorizontalSize(300)} />} title={I18n.t('AP_GUIDE_TITLE')} />
      <Steps steps={steps.map((step) => I18n.t(step))} note={I18n.t('AP_GUIDE_OLD')} />
    </Page>
  )
}
