import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { toast } from '../../ui/toasts/ToastUtil'

/**
 * Covers the page until the change is done. If it takes long, the user may go on, and is told when it is done. True if it has
 * worked and the page was still covered. A failure is told by the change itself.
 */
export async function awaitChange(change: Promise<boolean | undefined>): Promise<boolean> {
  const isAwaited = await LoadingUtil.during(change)
  const isDone = Boolean(await change)
  if (isDone && !isAwaited) toast('CHANGE_ARRIVED')
  return isDone && isAwaited
}
