import { netWorkStore } from '../../../core/session/NetWorkStore'
import type { TextKey } from '../../../core/texts/I18n'
import { toast } from '../../../ui/toasts/ToastUtil'

/** Whether the phone is offline. If so, a toast says it. */
export function isOffline(text: TextKey = 'CURRENT_NETWORK_NOT_USABLE'): boolean {
  if (netWorkStore.network.isNetConnected) return false
  toast(text)
  return true
}
