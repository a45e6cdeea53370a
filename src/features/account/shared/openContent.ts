/*
 * Opens the help or the acknowledgements: both check the network first, then `openContent` finds
 * the content and hands it to a callback that picks the screen. Offline, a toast shows and even
 * saved content stays closed.
 */
import { CMSManager } from '../../../connectivity/content/CMSManager'
import type { ScreenNavigation } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { isOffline } from './tell'

type Content = Awaited<ReturnType<typeof CMSManager.getData>>

/** Opens content that is stored on the phone at once. Only without any does the user wait for the network. */
async function openContent(type: 'FAQ' | 'THANKS', open: (content: Content) => void): Promise<void> {
  const saved = await CMSManager.getData({ type })
  if (saved) return open(saved)
  const reading = CMSManager.getData({ type }, { waitingForRequest: true })
  // The read is already under way, so the second await only takes its result. Content without
  // questions or a link leads to the empty screen; a false from `during` opens nothing.
  if (await LoadingUtil.during(reading)) open(await reading)
}

/** Opens the common questions. */
export async function openHelp(navigation: ScreenNavigation, title: TextKey = 'VOICE_ADD_HELP'): Promise<void> {
  if (isOffline('NETWORK_DISABLE')) return
  await openContent('FAQ', (faqCMS) => {
    if (faqCMS?.qa) navigation.navigate('UserCenterFAQScreen', { faqCMS, title: I18n.t(title) })
    else navigation.navigate('DefaultCMSEmptyScreen')
  })
}

/** Opens the acknowledgements. */
export async function openThanks(navigation: ScreenNavigation): Promise<void> {
  if (isOffline('NETWORK_DISABLE')) return
  await openContent('THANKS', (content) => {
    const uri = content?.thanks?.link
    if (uri) navigation.navigate('SystemBrowserScreen', { webUrl: { uri }, title: I18n.t('THANKS') })
    else navigation.navigate('DefaultCMSEmptyScreen')
  })
}
