import { CMSManager } from '../../../connectivity/content/CMSManager'
import type { ScreenNavigation } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { isOffline } from './tell'

async function loadQuestions() {
  await LoadingUtil.loading()
  const fresh = await CMSManager.getData({ type: 'FAQ' }, { waitingForRequest: true })
  LoadingUtil.hiddenLoading()
  return fresh
}

/** Opens the questions of others. What the phone holds is shown at once; only without it the user has to wait. */
export async function openHelp(navigation: ScreenNavigation, title: TextKey = 'VOICE_ADD_HELP'): Promise<void> {
  const held = await CMSManager.getData({ type: 'FAQ' })
  if (isOffline('NETWORK_DISABLE')) return
  const faqCMS = held ?? (await loadQuestions())
  if (faqCMS?.qa) navigation.navigate('UserCenterFAQScreen', { faqCMS, title: I18n.t(title) })
  else navigation.navigate('DefaultCMSEmptyScreen')
}
