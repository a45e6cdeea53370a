import { closeNotice } from '../../connectivity/content/closedNotices'
import type { DirectionalNotice } from '../../connectivity/http/requests/region'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import type { Info } from '../../ui/icons'
import { openPage } from './openPage'

/** One line above a list. */
export interface Notice {
  icon: typeof Info
  text: string
  /** The list may be out of date: said at once, and to screen readers too. */
  isWarning?: boolean
  /** A word at the end, for what a press does. */
  action?: string
  onPress?(): void
  onClose?(): void
}

/** The longest text that is shown without a dialog. */
const longestText = 90

/** What a press does: opens the notice's page, or shows a text that is too long for the line in a dialog. */
export function readNotice(navigation: ScreenNavigation, text: string, url?: string): (() => void) | undefined {
  if (url) return () => openPage(navigation, url, text)
  if (text.length <= longestText) return undefined
  return () => DialogUtil.createNormalDialog({ desc: text, confirmText: I18n.t('LAN_HELP_DIALOG_SUPPORT_I_KNOWN') })
}

/** What the service has to say at this place, until the user closes it. */
export const toNotice = (
  navigation: ScreenNavigation,
  icon: typeof Info,
  { content, url }: DirectionalNotice,
): Notice => ({
  icon,
  text: content,
  onPress: readNotice(navigation, content, url),
  onClose: () => void closeNotice(content),
})
