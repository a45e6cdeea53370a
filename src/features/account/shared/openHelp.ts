import { CMSManager } from '../../../connectivity/content/CMSManager'
import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { showText } from './tell'

/** What the phone holds is shown at once; only the first time somebody asks has to wait for it. */
async function getQuestions() {
  const held = await CMSManager.getData({ type: 'FAQ' })
  if (held) return held
  await LoadingUtil.loading()
  const fresh = await CMSManager.getDataFromServer({ type: 'FAQ' })
  LoadingUtil.hiddenLoading()
  return fresh
}

export async function openHelp(navigation: ScreenNavigation): Promise<void> {
  if (!netWorkStore.network.isNetConnected) return showText('NETWORK_DISABLE')
  const faqCMS = await getQuestions()
  if (faqCMS?.qa) navigation.navigate('UserCenterFAQScreen', { faqCMS, title: I18n.t('VOICE_ADD_HELP') })
  else navigation.navigate('DefaultCMSEmptyScreen')
}
