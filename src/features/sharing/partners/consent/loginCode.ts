import { nameFailure } from '../../../../connectivity/http/failure'
import { request, send } from '../../../../connectivity/http/request'
import { HttpErrorCodes } from '../../../../core/errors/HttpErrorCodes'
import { LogUtil } from '../../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../../core/module'
import { netWorkStore } from '../../../../core/session/NetWorkStore'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { toText } from '../../../../core/util/outside'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'

/** Tells the cloud that a code was scanned. Returns the name of the app that shows it. */
const reportScan = request<{ code: string; status: 'scanned' }, { applicantName?: string }>({
  method: 'PUT',
  path: 'QRCODE_STATUS',
})
const reportAnswer = request<{ code: string; isAllowed: boolean }>({ method: 'POST', path: 'QRCODE_AUTHORIZATION' })

/** The name by which the cloud says that a code was shown by the maker's own wall tablet. */
const tablet = 'Pimra'
/** Why a code can't be used, by the cloud's error. */
const refusals: Record<number, TextKey> = { 411: 'USED_LINK_RE_SCAN', 409: 'EXPIRED_SCAN_AGAIN' }
const warn = (key: TextKey) => void DialogUtil.createWarnDialog({ title: I18n.t(key) })

/** Sends the user's answer to the app that has shown the code; true once the cloud has it. */
export async function answerCode(code: string, isAllowed: boolean): Promise<boolean> {
  try {
    const reply = await send(reportAnswer, { code, isAllowed })
    if (reply.error !== 0) throw reply
    return true
  } catch (error) {
    LogUtil.warn('loginCode ', 'answer ', nameFailure(error))
    if (isAllowed) HttpErrorCodes.interceptorWithV2(error)
    return false
  }
}

/** Tells the cloud that the code was read, and asks the user. The page takes the scanner's place, which is done. */
export async function openLoginCode(code: string, navigation: ScreenNavigation): Promise<void> {
  if (!netWorkStore.network.isNetConnected) return warn('PLEASE_CONNECT_WIFI')
  const telling = send(reportScan, { code, status: 'scanned' }).catch((error: unknown) => {
    LogUtil.warn('loginCode ', nameFailure(error))
    return { error: -1, data: undefined }
  })
  if (!(await LoadingUtil.during(telling))) return undefined
  const reply = await telling
  if (reply.error !== 0) return warn(refusals[reply.error] ?? 'FAILD_LINK_RE_SCAN')
  const applicantName = toText(reply.data?.applicantName) || I18n.t('CONSENT_SOMEBODY')
  if (applicantName !== tablet) return navigation.replace('OAuthJDOScreen', { code, applicantName })
  let mayBeAllowed = false
  const callback = () => {
    mayBeAllowed = true
    return answerCode(code, true)
  }
  const refuse = () => mayBeAllowed && answerCode(code, false) // the answer to an earlier "yes" may have been lost
  navigation.replace('PermissionVerificationScreen', { callback, refuse })
}
