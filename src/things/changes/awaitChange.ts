import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { toast } from '../../ui/toasts/ToastUtil'

/**
 * Covers the page until the change is done. If it takes long, the user may go on, and gets a message at the end. True if the
 * change has worked while the page was covered. The change itself has to tell the user of a failure.
 */
export async function awaitChange(change: Promise<boolean | undefined>): Promise<boolean> {
  const isAwaited = await LoadingUtil.during(change)
  const isDone = Boolean(await change)
  if (isDone && !isAwaited) toast('CHANGE_ARRIVED')
  return isDone && isAwaited
}
