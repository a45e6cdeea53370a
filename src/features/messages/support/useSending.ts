import { useRef, useState } from 'react'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Routes, ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../../../ui/toasts/ToastUtil'

/** Says that nothing has arrived at the desk. */
function tellNotSent(error: unknown): void {
  LogUtil.warn('feedback ', nameFailure(error))
  DialogUtil.createNormalDialog({ title: I18n.t('TIP'), desc: I18n.t('FAIL_TO_SEND_FEEDBACK') })
}

/**
 * Covers the app while something is on its way to the desk. Who doesn't want to wait so long goes on; the outcome is told
 * all the same. `wish` is the same for each try of this page. True when the desk has it.
 */
export function useSending(
  fail: (error: unknown) => void = tellNotSent,
): [isSending: boolean, send: (work: (wish: object) => Promise<unknown>) => Promise<boolean>] {
  const [isSending, setSending] = useState(false)
  const wish = useRef({}).current
  const send = async (work: (wish: object) => Promise<unknown>): Promise<boolean> => {
    setSending(true)
    const outcome = work(wish).then(
      () => undefined,
      (error: unknown) => ({ error }),
    )
    await LoadingUtil.during(outcome)
    const failure = await outcome
    setSending(false)
    if (failure) fail(failure.error)
    return !failure
  }
  return [isSending, send]
}

/** After a sent page comes the one that says so, unless the user has gone elsewhere meanwhile: nobody comes back to it. */
export function showSent(navigation: ScreenNavigation, params?: Routes['FeedbackSubmitSuccessScreen']): void {
  if (navigation.isFocused()) navigation.replace('FeedbackSubmitSuccessScreen', params)
  else toast('FEEDBACK_SUCCESS')
}
