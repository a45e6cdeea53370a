import { closeNotice } from '../../connectivity/content/closedNotices'
import type { DirectionalNotice } from '../../connectivity/http/requests/region'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import type { Info } from '../../ui/icons'
import { openPage } from './openPage'

/** A notice that is shown as a line above a list. */
export interface Notice {
  icon: typeof Info
  text: string
  /** Warns that the list may be out of date. Screen readers say it at once. */
  isWarning?: boolean
  /** A word at the end, for what a press does. */
  action?: string
  onPress?(): void
  onClose?(): void
}

/** The longest text that is shown without a dialog. */
const maxLineLength = 90

/** Returns what a press on a notice does: opens its page, or shows a long text in a dialog; undefined if it does nothing. */
export function readNotice(navigation: ScreenNavigation, text: string, url?: string): (() => void) | undefined {
  if (url) return () => openPage(navigation, url, text)
  if (text.length <= maxLineLength) return undefined
  return () => DialogUtil.createNormalDialog({ desc: text, confirmText: I18n.t('LAN_HELP_DIALOG_SUPPORT_I_KNOWN') })
}

/** Turns a message of the cloud service into a notice. Once closed it doesn't come back. */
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
