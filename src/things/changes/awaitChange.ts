import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { toast } from '../../ui/toasts/ToastUtil'

/**
 * Covers the page until a change is done that tells its own failure; after a while people may go on, and are told that it
 * has arrived. True when it is done and the page has waited for it.
 */
export async function awaitChange(change: Promise<boolean | undefined>): Promise<boolean> {
  const isAwaited = await LoadingUtil.during(change)
  const isDone = Boolean(await change)
  if (isDone && !isAwaited) toast('CHANGE_ARRIVED')
  return isDone && isAwaited
}
