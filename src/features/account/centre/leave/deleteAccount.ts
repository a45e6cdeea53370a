import { nameFailure } from '../../../../connectivity/http/failure'
import { HomeHttp } from '../../../../connectivity/homes/HomeHttp'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import { LogUtil } from '../../../../core/log/LogUtil'
import type { Result } from '../../../../core/result'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { PhoneModule } from '../../../../native/services'
import { toDevices } from '../../../../things/model/toDevices'
import { asksToSignIn, isTokenRefused } from '../../../../things/model/asksToSignIn'
import { askForHomes } from '../../../../things/model/askForHomes'
import { ownHome } from '../../../../things/model/HomeStore'
import type { Thing } from '../../../../things/model/Thing'
import { deleteAtPartner } from '../../../../things/settings/deleteThing'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'
import { createOnce, done } from '../../shared/createOnce'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { wipe } from './leave'
import { LogoutAccountUtils } from './LogoutAccountUtils'

/** The cloud's `itemType` of devices that aren't shared by others. */
const ownDevice = 1

/** The user's devices in all of their homes. */
async function readOwnDevices(): Promise<Thing[]> {
  const homes = (await askForHomes()).homes.filter(({ familyType }) => familyType === ownHome)
  const lists = await Promise.all(homes.map(({ id }) => HomeHttp.httpReadTheHomeThingList({ familyid: id })))
  const items = lists.flatMap((list) => {
    if (!list) throw new Error('a home can’t be read')
    return list.filter(({ itemType }) => itemType === ownDevice)
  })
  return (await toDevices(items)).filter(({ apikey }) => apikey === currentUserStore.apikey)
}

/** Deletes the account's cameras at a partner company, which is possible only while the account exists. */
async function deleteMeariCameras(): Promise<void> {
  for (const camera of await readOwnDevices()) await deleteAtPartner(camera)
}

/** Deletes the cameras and the account, after the cloud has accepted the code. */
async function requestDeletion(account: string, verifyCode: string): Promise<Result> {
  const { at } = currentUserStore
  const body = LogoutAccountUtils.getLogoutParams(account, verifyCode)
  const reply = await UserHttp.userVerifyAccount(body, at)
  if (reply.error !== 0) return reply
  await deleteMeariCameras()
  return UserHttp.logout(body, at)
}

/** After a lost answer: finds out whether the account is gone. Then the cloud refuses both of the user's tokens. */
async function findDeletion(): Promise<Result | undefined> {
  const { at } = currentUserStore
  if (!isTokenRefused(await UserHttp.getUserProfile(at)) || (await currentUserStore.renewTokens(at))) return undefined
  return currentUserStore.isRefused ? done : undefined
}

/** Deletes the account and the user's data on this phone, and closes the app. `onRefused` gets the cloud's refusal. */
export async function deleteAccount(
  account: string,
  verifyCode: string,
  once = createOnce(),
  onRefused?: (reply: Result) => unknown,
): Promise<void> {
  await LoadingUtil.loading()
  const reply = await once(() => requestDeletion(account, verifyCode), findDeletion).catch((failure: unknown) => {
    LogUtil.warn(`deleteAccount: ${nameFailure(failure)}`)
    return undefined
  })
  LoadingUtil.hiddenLoading()
  if (asksToSignIn(reply)) return
  if (!reply || isTokenRefused(reply)) return toast('LOGOUT_ACCOUNT_FAILED')
  if (reply.error !== 0) {
    onRefused?.(reply)
    return LogoutAccountUtils.handlerLogoutFailedErrorCode(reply.error)
  }
  await wipe() // before the dialog, as the user may close the app there
  DialogUtil.createWarnDialog({
    title: I18n.t('LOG_OUT_ACCOUNT_SUCCESS'),
    confirmText: I18n.t('ok'),
    confirmCallBack: () => PhoneModule.exitApp(),
  })
}
