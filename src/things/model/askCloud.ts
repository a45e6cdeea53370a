import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import type { TextKey } from '../../core/texts/I18n'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { toast } from '../../ui/toasts/ToastUtil'
import { reloadHome } from './homepage'

/**
 * Asks the cloud for a change of the home under the loading overlay. Anything but success is told: with the text given,
 * else with the cloud's own message. Answers the reply only when it was a success and the page has waited for it: who has
 * gone on is told the outcome, and the next load shows it.
 */
export async function ask<T extends Result>(
  request: () => Promise<T>,
  failure?: TextKey | ((reply: T) => TextKey | undefined),
): Promise<T | undefined> {
  if (!netWorkStore.network.isNetConnected) {
    toast('NETWORK_DISABLE')
    return undefined
  }
  const { apikey } = currentUserStore
  const asked = request().catch((error: T) => error)
  const isAwaited = await LoadingUtil.during(asked)
  const reply = await asked
  if (currentUserStore.apikey !== apikey) return undefined
  if (reply?.error === 0 && isAwaited) return reply
  if (reply?.error === 0) {
    reloadHome()
    toast('CHANGE_ARRIVED')
    return undefined
  }
  LogUtil.warn('askCloud ', 'refused ', reply?.error)
  reloadHome() // only the cloud knows whether it was done, or what another phone has done before
  const words = typeof failure === 'function' ? failure(reply) : failure
  if (words) toast(words)
  else HttpErrorCodes.interceptorWithV2(reply as never, { defaultHandler: () => toast('OPERATE_FAIL') })
  return undefined
}
