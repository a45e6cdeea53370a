import { netWorkStore } from '../../core/session/NetWorkStore'
import { I18n } from '../../core/texts/I18n'
import { ToastUtil } from './ToastUtil'

/** For what needs a network: without one, the user hears so. */
export function isNetConnected(): boolean {
  const { isNetConnected: isConnected } = netWorkStore.network
  if (!isConnected) ToastUtil.showToast(I18n.t('CURRENT_NETWORK_NOT_USABLE'))
  return isConnected
}
