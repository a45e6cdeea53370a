import { CMSManager } from '../../connectivity/content/CMSManager'
import type { ScreenNavigation } from '../../core/module'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { toast } from '../../ui/toasts/ToastUtil'

type Content = Awaited<ReturnType<typeof CMSManager.getData>>

/**
 * Opens online content: at once if it is stored on the phone, otherwise the user waits for the network. `find` returns the function
 * that opens its page. If there is no content, a page says that it couldn't be loaded, and offers to try again.
 */
export async function openContent(
  navigation: ScreenNavigation,
  type: 'FAQ' | 'GUIDE' | 'THANKS',
  find: (content: Content) => (() => void) | undefined,
): Promise<void> {
  if (!netWorkStore.network.isNetConnected) return toast('NETWORK_DISABLE')
  const saved = await CMSManager.getData({ type })
  const reading = saved ? undefined : CMSManager.getData({ type }, { waitingForRequest: true })
  if (reading && !(await LoadingUtil.during(reading))) return
  const open = find(saved ?? (await reading))
  if (open) open()
  else navigation.navigate('DefaultCMSEmptyScreen', { load: () => void openContent(navigation, type, find) })
}

/** Opens the common questions. */
export const openQuestions = (navigation: ScreenNavigation, title: TextKey): Promise<void> =>
  openContent(navigation, 'FAQ', (faqCMS) =>
    faqCMS?.qa ? () => navigation.navigate('UserCenterFAQScreen', { faqCMS, title: I18n.t(title) }) : undefined,
  )
