import { nameFailure } from '../../../connectivity/http/failure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Result } from '../../../core/result'
import type { SignInReply } from '../../../core/session/CurrentUserStore'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { enterApp } from './enterApp'
import { toast } from '../../../ui/toasts/ToastUtil'

/** One way to sign in, such as with a password or as a guest. */
interface Way {
  send(): Promise<Result<SignInReply>>
  /** Stores the user and turns the app to the region of the account. */
  takeUser(reply: SignInReply): Promise<unknown>
  refuse(reply: Result): void
}

/** Whether an answer has the tokens and the user. Without them it isn't a sign-in, even if the cloud calls it a success. */
const isComplete = (data?: Partial<SignInReply>): data is SignInReply =>
  Boolean(data?.at && data.rt && data.user?.apikey)

/**
 * Signs a user in, for all ways of doing so. The app stays covered until the hosts of the account's region are set, or the
 * home would load from the wrong region. True when the user is signed in.
 */
export async function letIn({ send, takeUser, refuse }: Way): Promise<boolean> {
  let refusal: Result | undefined
  let isIn = false
  await LoadingUtil.loading()
  try {
    const reply = await send()
    if (reply.error === 0) {
      if (!isComplete(reply.data)) throw { error: 0, msg: 'no user' }
      await takeUser(reply.data)
      isIn = true
      enterApp()
    } else refusal = reply
  } catch (failure) {
    LogUtil.warn(`letIn: ${nameFailure(failure)}`)
    toast('operat_fail_retry')
  } finally {
    LoadingUtil.hiddenLoading()
  }
  if (refusal) refuse(refusal)
  return isIn
}
