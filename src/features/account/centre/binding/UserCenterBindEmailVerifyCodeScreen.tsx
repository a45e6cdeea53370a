/*
 * Takes the code that was sent to a new address or number and asks the cloud to put that name on
 * the account. The button and the keyboard both go through `confirm`, which wants a code first
 * and, for a change, the user's consent in a dialog. After the cloud agrees, a change ends in
 * signing out, while a first binding leads back to the page that opened the flow.
 */
import { StackActions } from '@react-navigation/native'
import { useState } from 'react'
import { nameAccount } from '../../../../connectivity/user/LoginRegisterResetUtils'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import type { ScreenProps } from '../../../../core/module'
import { navigationRef } from '../../../../core/navigation/navigation'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { ask } from '../../../../things/model/askCloud'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { MainButton } from '../../../../ui/page/Buttons'
import { Page, useHeader } from '../../../../ui/page/Page'
import { useOnce } from '../../../../ui/touch/useOnce'
import { CodeField } from '../../shared/CodeField'
import { createOnce } from '../../shared/createOnce'
import { Intro } from '../../shared/Intro'
import { tellTarget } from '../../shared/sendCode'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { useCode } from '../../shared/useCode'
import { explainCodeRefusal, reloadProfile } from '../refuse'
import { signOut } from '../leave/leave'
import { findName, takeName } from '../takeName'

type Props = ScreenProps<'UserCenterBindEmailVerifyCodeScreen'>

/** Asks before a change. The button that usually cancels confirms here, so that nobody confirms by habit. */
function askToChange(operateType: Props['route']['params']['operateType'], goOn: () => void): void {
  // Going on hangs on `cancelCallBack` alone. The button labelled 'cancel' is the dialog's confirm
  // button and gets no callback, so swapping the texts without the callback would reverse what the
  // user agrees to.
  DialogUtil.createWarnDialog({
    title: I18n.t(operateType === 'bind_email' ? 'CONFIRM_DIALOG_CHANGE_ACCOUNT' : 'CONFIRM_DIALOG_CHANGE_PHONE'),
    cancelText: I18n.t('CHANGE_ACCOUNT_NAME'),
    cancelCallBack: goOn,
    confirmText: I18n.t('cancel'),
  })
}

/** Confirms a new e-mail address or phone number with a code. */
export default function UserCenterBindEmailVerifyCodeScreen({ navigation, route }: Props) {
  const { operateType, account, countryCode, isChangeCurrentBindAccount, title } = route.params
  useHeader(navigation, title)
  const { verifyCode, field, endIntervalTask, check, takeRefusal } = useCode({
    ...route.params,
    at: currentUserStore.at,
  })
  // `createOnce` is passed, not called, so React runs it for the first render only and every
  // attempt on this page shares the same `once`.
  const [once] = useState(createOnce)

  // Pops back to the route named in the params, or to the account page without one, and so drops
  // the pages of the flow in between.
  const goBack = () => {
    toast('BIND_EMAIL_ACCOUNT_NUMBER_SUCCESS')
    const opener = route.params.goBackRouteName ?? 'UserCenterOrvaneAccountScreen'
    navigationRef.dispatch(StackActions.popTo(opener))
  }
  // Without a reply from `ask` the user stays here and can try again. The order after it matters:
  // the code's timer ends and the new name is taken over before `signOut`, which comes last
  // because the session is over then.
  const [, startConfirm] = useOnce(async () => {
    const name = nameAccount(account, countryCode)
    const body = { ...name, verificationCode: verifyCode }
    const failure = explainCodeRefusal(takeRefusal)
    const request = () => once(() => UserHttp.updateUserAccount(body, currentUserStore.at), findName(name))
    if (!(await ask(request, { failure, reload: reloadProfile }))) return
    await endIntervalTask()
    await takeName(name) // the sign-in offers it, too
    if (isChangeCurrentBindAccount) await signOut()
    else goBack()
  })
  // `check` runs even when the field is empty. `askToChange` returns at once, so the request
  // starts from its callback and not after this line.
  const confirm = () => {
    check()
    if (!verifyCode) toast('enter_verifycode')
    else if (isChangeCurrentBindAccount) askToChange(operateType, () => void startConfirm())
    else void startConfirm()
  }
  return (
    <Page>
      <Intro desc={tellTarget(route.params)} />
      <CodeField {...field} onSubmitEditing={confirm} />
      <MainButton name={I18n.t('FINISH')} onPress={confirm} />
    </Page>
  )
}
