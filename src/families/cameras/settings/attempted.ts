import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import type { TextKey } from '../../../core/texts/I18n'
import { toast } from '../../../ui/toasts/ToastUtil'
import { askLinked } from '../p2p/askLinked'

/** A failure with a text for the user. */
export class ToldFailure extends Error {
  constructor(readonly word: TextKey) {
    super(word)
  }
}

/** Changes something on a camera. Tells the user if that fails, and answers false. With a `did` the link is restored first. */
export async function attempted(name: string, work: () => Promise<unknown>, did?: string): Promise<boolean> {
  try {
    await (did ? askLinked(did, work) : work())
    return true
  } catch (error) {
    LogUtil.warn('camera: ', name, ' ', nameFailure(error))
    const usual = netWorkStore.network.isNetConnected ? 'OPERATE_FAIL' : 'OPERATION_FAIL_CHECK_NETWORK_RETRY'
    toast(error instanceof ToldFailure ? error.word : usual)
    return false
  }
}
