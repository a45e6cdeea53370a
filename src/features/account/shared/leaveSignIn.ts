import { waitingConsent } from '../../../connectivity/partners/waitingConsent'
import { attempt } from '../../../core/launch/attempt'
import { LogUtil } from '../../../core/log/LogUtil'
import { phone } from '../../../native/phone'
import { PhoneModule } from '../../../native/services'
import { HuaWeiAppFlip } from '../../../native/sharing'
import { accountPorts } from './ports'

/** The reason and error code for `replyHuaWeiAppFlipAuthFail`. */
const userRefused = 0
const otherError = -6

/** Replies to an app that has sent the user here to link accounts: the user has cancelled. */
async function refuseAppFlip(): Promise<void> {
  const request = await HuaWeiAppFlip.getHuaWeiAppFlip()
  if (request) HuaWeiAppFlip.replyHuaWeiAppFlipAuthFail(request.REQUEST_CODE, userRefused, otherError, 'userCancel')
}

/** Closes the app when the user goes back from the sign-in, as there is no page before it. */
export async function leaveSignIn(): Promise<void> {
  await attempt('widgets', () => accountPorts.onPressBackFromLoginScreen())
  waitingConsent.refuse()
  if (phone.isAndroid) await refuseAppFlip().catch((error: Error) => LogUtil.warn(`leaveSignIn: ${error?.message}`))
  PhoneModule.exitApp()
}
