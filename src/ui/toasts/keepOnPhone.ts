import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { toast } from './ToastUtil'

/**
 * Runs `write`, which stores a choice of the user. If that fails, a toast says that the phone is full, and the result
 * is false.
 */
export async function keepOnPhone(write: () => Promise<unknown>): Promise<boolean> {
  try {
    await write()
    return true
  } catch (error) {
    LogUtil.warn(`keepOnPhone: ${nameFailure(error)}`)
    toast('PHONE_FULL')
    return false
  }
}
