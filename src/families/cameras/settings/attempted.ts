import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { toast } from '../../../ui/toasts/ToastUtil'
import { askLinked } from '../p2p/askLinked'

/** Changes something on a camera. Tells the user and returns false if it fails. A `did` restores the link first. */
export async function attempted(name: string, work: () => Promise<unknown>, did?: string): Promise<boolean> {
  try {
    await (did ? askLinked(did, work) : work())
    return true
  } catch (error) {
    LogUtil.warn('camera: ', name, ' ', nameFailure(error))
    toast(netWorkStore.network.isNetConnected ? 'OPERATE_FAIL' : 'OPERATION_FAIL_CHECK_NETWORK_RETRY')
    return false
  }
}
