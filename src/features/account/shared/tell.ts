import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'

export const showText = (key: TextKey): void => ToastUtil.showToast(I18n.t(key))

/** Tells a user without a connection that nothing can be done now. */
export function isOffline(text: TextKey = 'CURRENT_NETWORK_NOT_USABLE'): boolean {
  if (netWorkStore.network.isNetConnected) return false
  showText(text)
  return true
}
