import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Routes, ScreenNavigation } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { ask } from '../../../things/model/askCloud'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { toast } from '../../../ui/toasts/ToastUtil'

/** Shows a dialog about the failure. Returns true, so that `ask` shows no message of its own. */
function tellNotSent(): true {
  DialogUtil.createNormalDialog({ title: I18n.t('TIP'), desc: I18n.t('FAIL_TO_SEND_FEEDBACK') })
  return true
}

interface Options {
  /** The text of a toast that is shown after a failure, in place of the dialog. */
  failure?: TextKey
  /** Reads again what the work may have changed. */
  reload?: () => unknown
}

/** Sends something to the support desk; tells if that fails. True when it is done and the user has waited. */
export async function sendToSupport(work: () => Promise<unknown>, { failure, reload }: Options = {}): Promise<boolean> {
  const request = async () => {
    await work()
    return { error: 0 }
  }
  const tell = (reason: unknown) => {
    LogUtil.warn('feedback ', nameFailure(reason))
    return failure ?? tellNotSent()
  }
  return Boolean(await ask(request, { failure: tell, reload: reload ?? false }))
}

/** Opens the page that says "Sent", unless the user has gone to another page meanwhile. */
export function showSent(navigation: ScreenNavigation, params?: Routes['FeedbackSubmitSuccessScreen']): void {
  if (navigation.isFocused()) navigation.replace('FeedbackSubmitSuccessScreen', params)
  else toast('FEEDBACK_SUCCESS')
}
