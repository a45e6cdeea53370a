import { nameFailure } from '../../../../connectivity/http/failure'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import { LogUtil } from '../../../../core/log/LogUtil'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { RNMeariKit } from '../../../../native/cameras'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'
import { showText } from '../../shared/tell'
import { wipeAndExit } from './leave'
import { LogoutAccountUtils } from './LogoutAccountUtils'

/** A partner keeps these cameras under the account: it must let go of them while the account is there. */
async function deleteMeariCameras(): Promise<void> {
  for (const thing of ThingsStore.thingsList)
    if (thing.template.cameraType === 'meari_device')
      await RNMeariKit.deleteMeariDevice((thing.protocol as unknown as { sn: string }).sn)
}

/** Nothing is touched before the cloud has accepted the code. Answers the error, 0 once the account is gone. */
async function requestDeletion(account: string, verifyCode: string): Promise<number> {
  const { at } = currentUserStore
  const body = LogoutAccountUtils.getLogoutParams(account, verifyCode)
  const { error } = await UserHttp.userVerifyAccount(body, at)
  if (error !== 0) return error
  await deleteMeariCameras()
  return (await UserHttp.logout(body, at)).error
}

export async function deleteAccount(account: string, verifyCode: string): Promise<void> {
  await LoadingUtil.loading()
  const error = await requestDeletion(account, verifyCode).catch((failure: unknown) => {
    LogUtil.warn(`deleteAccount: ${nameFailure(failure)}`)
    return undefined
  })
  LoadingUtil.hiddenLoading()
  if (error === undefined) return showText('LOGOUT_ACCOUNT_FAILED')
  if (error !== 0) return LogoutAccountUtils.handlerLogoutFailedErrorCode(error)
  DialogUtil.createWarnDialog({
    title: I18n.t('LOG_OUT_ACCOUNT_SUCCESS'),
    confirmText: I18n.t('ok'),
    confirmCallBack: () => void wipeAndExit(),
  })
}
