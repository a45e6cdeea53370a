import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { attempt } from '../../core/launch/attempt'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import type { TextKey } from '../../core/texts/I18n'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { toast } from '../../ui/toasts/ToastUtil'
import { tellCloudFailure } from '../changes/stored'
import { asksToSignIn } from './asksToSignIn'
import { reloadHome } from './homepage'

/** What the user is told after the request, and what is read again. */
interface Words<T> {
  /** Shown after a success. */
  success?: TextKey
  /** Shown after a failure in place of the cloud's own words. A function that shows something itself returns true. */
  failure?: TextKey | ((reply: T) => TextKey | true | undefined)
  /** Reads again what the request may have changed; false if it changes nothing. Without it the home is read. */
  reload?: (() => unknown) | false
}

/**
 * Sends the cloud a request for which the user waits: shows the loading overlay, and tells of every failure. Returns the reply
 * if it has succeeded and the user has waited; otherwise undefined, as another page may be open by then.
 */
export async function ask<T extends Result>(
  request: () => Promise<T>,
  { success, failure, reload = reloadHome }: Words<T> = {},
): Promise<T | undefined> {
  if (!netWorkStore.network.isNetConnected) {
    toast('NETWORK_DISABLE')
    return undefined
  }
  const { userId } = currentUserStore
  const asked = request().catch((thrown: T): T => ({ ...thrown, error: HttpErrorCodes._getErrorCode(thrown) }))
  const isAwaited = await LoadingUtil.during(asked)
  const reply = await asked
  if (currentUserStore.userId !== userId) return undefined
  const isDone = reply?.error === 0
  // without an answer only the cloud knows whether it was done
  if (reload && !(isDone && isAwaited)) void attempt('reload', async () => reload())
  if (isDone) {
    const words = success ?? (!isAwaited && reload ? 'CHANGE_ARRIVED' : undefined)
    if (words) toast(words)
    return isAwaited ? reply : undefined
  }
  LogUtil.warn('askCloud ', 'refused ', reply?.error)
  if (asksToSignIn(reply)) return undefined
  const words = typeof failure === 'function' ? failure(reply) : failure
  if (!words) tellCloudFailure(reply)
  else if (words !== true) toast(words)
  return undefined
}
