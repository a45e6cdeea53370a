import { netWorkStore } from '../../core/session/NetWorkStore'
import { toast } from './ToastUtil'

/** For what needs a network: without one, the user hears so. */
export function isNetConnected(): boolean {
  const { isNetConnected: isConnected } = netWorkStore.network
  if (!isConnected) toast('CURRENT_NETWORK_NOT_USABLE')
  return isConnected
}
