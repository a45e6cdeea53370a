import { netWorkStore } from '../../core/session/NetWorkStore'
import { toast } from './ToastUtil'

/** Whether the phone has a network. If not, a toast says so. */
export function isNetConnected(): boolean {
  const { isNetConnected: isConnected } = netWorkStore.network
  if (!isConnected) toast('CURRENT_NETWORK_NOT_USABLE')
  return isConnected
}
