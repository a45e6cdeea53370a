import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { toast } from './ToastUtil'

/** Writes down what somebody has chosen; a phone that can't take it is told in a word, and the answer is false. */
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
