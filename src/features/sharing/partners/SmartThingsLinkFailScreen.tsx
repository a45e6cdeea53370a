/*
 * Fills `LinkPage` in its failed state with two steps to check. Linking isn't started here: the
 * main button only goes back, so the page counts on having been opened from the one where linking
 * can be tried again.
 */
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { MainButton } from '../../../ui/page/Buttons'
import { Steps } from '../../../ui/page/Steps'
import { LinkPage } from './LinkPage'
import { partners } from './partners'

/** Shown when linking SmartThings has failed: explains what usually goes wrong. */
export default function SmartThingsLinkFailScreen({ navigation }: ScreenProps<'SmartThingsLinkFailScreen'>) {
  // `LinkPage` gets `navigation` and `title` here, as this screen doesn't set a header itself.
  return (
    <LinkPage
      navigation={navigation}
      title={I18n.t('ACCOUNT_LINKING_SMARTTHINGS')}
      mark={partners.smartthings.mark}
      state="failed"
      heading={I18n.t('LINK_FAIL')}
      desc={I18n.t('CHECK_FOLLOW_STEPS')}
      button={<MainButton name={I18n.t('RELINK_SMARTTHINGS')} onPress={() => navigation.goBack()} />}
      links={[[I18n.t('CUSTOM_CAMERA_FEEDBACK'), () => navigation.navigate('NewFeedBackPairScreen')]]}
    >
      <Steps steps={[I18n.t('CHECK_STEP1'), I18n.t('CHECK_STEP2')]} />
    </LinkPage>
  )
}
