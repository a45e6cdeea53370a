import { CMSManager } from '../../../connectivity/content/CMSManager'
import type { ScreenNavigation } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { isOffline } from './tell'

/** What the phone holds is there at once; only without it the user has to wait. */
async function getContent(type: 'FAQ' | 'THANKS') {
  const held = await CMSManager.getData({ type })
  if (held) return held
  await LoadingUtil.loading()
  const fresh = await CMSManager.getData({ type }, { waitingForRequest: true })
  LoadingUtil.hiddenLoading()
  return fresh
}

/** Opens the questions of others. */
export async function openHelp(navigation: ScreenNavigation, title: TextKey = 'VOICE_ADD_HELP'): Promise<void> {
  if (isOffline('NETWORK_DISABLE')) return
  const faqCMS = await getContent('FAQ')
  if (faqCMS?.qa) navigation.navigate('UserCenterFAQScreen', { faqCMS, title: I18n.t(title) })
  else navigation.navigate('DefaultCMSEmptyScreen')
}

export async function openThanks(navigation: ScreenNavigation): Promise<void> {
  if (isOffline('NETWORK_DISABLE')) return
  const uri = (await getContent('THANKS'))?.thanks?.link
  if (uri) navigation.navigate('SystemBrowserScreen', { webUrl: { uri }, title: I18n.t('THANKS') })
  else navigation.navigate('DefaultCMSEmptyScreen')
}
