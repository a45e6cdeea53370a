import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { toast } from './ToastUtil'

/** Stores what the user has chosen. If the phone can't, the user is told, and the answer is false. */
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
