import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import type { TextKey } from '../../../core/texts/I18n'
import { toast } from '../../../ui/toasts/ToastUtil'
import { askLinked } from '../p2p/askLinked'

/** A failure that people can do something about. */
export class ToldFailure extends Error {
  constructor(readonly word: TextKey) {
    super(word)
  }
}

/**
 * True when the camera has done it; otherwise a word says that it hasn't. With a `did`, work that a lost link has stopped
 * is done once more when that is back: it has to bear being done twice.
 */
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
