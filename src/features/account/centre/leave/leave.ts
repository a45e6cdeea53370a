import { orNothing } from '../../../../connectivity/http/failure'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import { attempt } from '../../../../core/launch/attempt'
import { globalNavigate } from '../../../../core/navigation/navigation'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { DataStore } from '../../../../core/session/DataStore'
import { LanguageManager } from '../../../../core/texts/LanguageManager'
import { PhoneModule } from '../../../../native/services'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'

/** Time for the sign-in page to open before the app closes, in ms. */
const exitDelay = 500

/** The sign-out that runs now, or the last one. */
let leaving = Promise.resolve()
/** Resolves when the sign-out has reached the sign-in page, which may take long if a service can't be reached. */
export const awaitSignOut = (): Promise<void> => leaving

/** Does the work under an overlay that shows that the app is busy. */
async function workUnderOverlay(work: () => Promise<void>): Promise<void> {
  await LoadingUtil.loading()
  await work()
  LoadingUtil.hiddenLoading()
}
/** Does the work of a sign-out. `awaitSignOut` waits for it. */
const startLeaving = (work: () => Promise<void>): Promise<void> => (leaving = workUnderOverlay(work))

/** Ends the session in the cloud, without waiting for it. */
const revokeTokens = () => void orNothing('deleteUser', UserHttp.deleteUser(currentUserStore.at))

/** Ends the user's session, on the server too, and leads to the sign-in. */
export const signOut = (): Promise<void> =>
  startLeaving(async () => {
    revokeTokens()
    await attempt('stores', () => DataStore.logoutClear())
    globalNavigate('AuthNavigator')
  })

/** Deletes all of the user's data on this phone, even if a part fails, and leads to the sign-in. */
export const wipe = (): Promise<void> =>
  startLeaving(async () => {
    await attempt('stores', () => DataStore.clear())
    await attempt('direction', () => LanguageManager.setRTL(false))
    globalNavigate('AuthNavigator') // some systems let no app end itself
  })

/** Withdraws the user's consent: deletes their data on this phone and closes the app. */
export async function cancelAuthorisation(): Promise<void> {
  revokeTokens()
  await wipe()
  setTimeout(() => PhoneModule.exitApp(), exitDelay)
}
