import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { reloadHome } from './homepage'

export const toast = (key: TextKey): void => ToastUtil.showToast(I18n.t(key))

/**
 * Asks the cloud for a change of the home under the loading overlay. Anything but success is told: with the text given,
 * else with the cloud's own message. Answers the reply only when it was a success.
 */
export async function ask<T extends Result>(request: () => Promise<T>, failure?: TextKey): Promise<T | undefined> {
  if (!netWorkStore.network.isNetConnected) {
    toast('NETWORK_DISABLE')
    return undefined
  }
  void LoadingUtil.loading()
  const reply = await request().catch((error: T) => error)
  LoadingUtil.hiddenLoading()
  if (reply?.error === 0) return reply
  LogUtil.warn('askCloud ', 'refused ', reply?.error)
  reloadHome() // what has become of it, or what somebody else has done before, only the cloud knows
  if (failure) toast(failure)
  else HttpErrorCodes.interceptorWithV2(reply as never, { defaultHandler: () => toast('OPERATE_FAIL') })
  return undefined
}
