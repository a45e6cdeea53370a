import { nameFailure, orNothing } from '../../../../connectivity/http/failure'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import { LogUtil } from '../../../../core/log/LogUtil'
import { globalNavigate } from '../../../../core/navigation/navigation'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { DataStore } from '../../../../core/session/DataStore'
import { LanguageManager } from '../../../../core/texts/LanguageManager'
import { md5Hex } from '../../../../core/util/crypto'
import { RNMeariKit } from '../../../../native/cameras'
import { phone } from '../../../../native/phone'
import { PushModule, PushServiceModule, RNUPush, ZenDeskModel } from '../../../../native/push'
import { PhoneModule } from '../../../../native/services'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'
import { accountPorts } from '../../shared/ports'

/** Services that can't be reached must not keep the user's data on the phone. */
const longestGoodbye = 4000
const exitAfter = 500

async function attempt(name: string, work: () => unknown): Promise<void> {
  try {
    await work()
  } catch (failure) {
    LogUtil.warn(`leave ${name}: ${nameFailure(failure)}`)
  }
}

const clearPushAlias = (alias: string) => (phone.isAndroid ? PushModule.clearAlias(alias) : RNUPush.removeAlias(alias))

/** Tells everybody who sends to this phone that the user is gone. */
async function sayGoodbye(): Promise<void> {
  const alias = md5Hex(currentUserStore.apikey)
  const all = Promise.all([
    attempt('push', () => clearPushAlias(alias)),
    attempt('second push', () => PushServiceModule.clearJPushAlias()),
    attempt('support notices', () => ZenDeskModel.unRegistNotification()),
    attempt('support identity', () => accountPorts.setIdentity(true)),
  ])
  await Promise.race([all, new Promise((done) => setTimeout(done, longestGoodbye))])
}

async function underOverlay(work: () => Promise<void>): Promise<void> {
  await LoadingUtil.loading()
  await work()
  LoadingUtil.hiddenLoading()
}

const revokeTokens = () => void orNothing('deleteUser', UserHttp.deleteUser(currentUserStore.at))

/** Ends the user's session, on the server too, and leads to the sign-in. */
export const signOut = (): Promise<void> =>
  underOverlay(async () => {
    revokeTokens()
    await sayGoodbye()
    await attempt('stores', () => DataStore.logoutClear())
    globalNavigate('AuthNavigator')
  })

/** Leaves nothing of the user on this phone, whatever fails on the way, and ends the app. */
export const wipeAndExit = (): Promise<void> =>
  underOverlay(async () => {
    await Promise.all([sayGoodbye(), attempt('cameras', () => RNMeariKit.logout())])
    await attempt('stores', () => DataStore.clear())
    await attempt('direction', () => LanguageManager.setRTL(false))
    globalNavigate('AuthNavigator') // some systems let no app end itself
    setTimeout(() => PhoneModule.exitApp(), exitAfter)
  })

/** Withdraws what the user has agreed to. */
export function cancelAuthorisation(): Promise<void> {
  revokeTokens()
  return wipeAndExit()
}
