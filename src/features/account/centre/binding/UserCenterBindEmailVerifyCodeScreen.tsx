import { StackActions } from '@react-navigation/native'
import { useState } from 'react'
import { nameAccount } from '../../../../connectivity/user/LoginRegisterResetUtils'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import type { ScreenProps } from '../../../../core/module'
import { navigationRef } from '../../../../core/navigation/navigation'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { MainButton } from '../../../../ui/page/Buttons'
import { Page, useHeader } from '../../../../ui/page/Page'
import { CodeField } from '../../shared/CodeField'
import { createOnce } from '../../shared/createOnce'
import { Intro } from '../../shared/Intro'
import { tellTarget } from '../../shared/sendCode'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { useCode } from '../../shared/useCode'
import { useSingle } from '../../shared/useSingle'
import { ask, refuse } from '../ask'
import { signOut } from '../leave/leave'
import { findName, takeName } from '../takeName'

type Props = ScreenProps<'UserCenterBindEmailVerifyCodeScreen'>

/** The button in the place of cancelling is the one that goes through with it: nobody taps it by habit. */
function askToChange(operateType: Props['route']['params']['operateType'], goOn: () => void): void {
  DialogUtil.createWarnDialog({
    title: I18n.t(operateType === 'bind_email' ? 'CONFIRM_DIALOG_CHANGE_ACCOUNT' : 'CONFIRM_DIALOG_CHANGE_PHONE'),
    cancelText: I18n.t('CHANGE_ACCOUNT_NAME'),
    cancelCallBack: goOn,
    confirmText: I18n.t('cancel'),
  })
}

/** The code shows that the new name is the user's own. */
export default function UserCenterBindEmailVerifyCodeScreen({ navigation, route }: Props) {
  const { operateType, account, countryCode, isChangeCurrentBindAccount, title } = route.params
  useHeader(navigation, title)
  const { verifyCode, field, endIntervalTask, check, hear } = useCode({ ...route.params, at: currentUserStore.at })
  const [once] = useState(createOnce)

  const goBack = () => {
    toast('BIND_EMAIL_ACCOUNT_NUMBER_SUCCESS')
    const opener = route.params.goBackRouteName ?? 'UserCenterOrvaneAccountScreen'
    navigationRef.dispatch(StackActions.popTo(opener))
  }
  const startConfirm = useSingle(async () => {
    const name = nameAccount(account, countryCode)
    const body = { ...name, verificationCode: verifyCode }
    const reply = await ask(() => once(() => UserHttp.updateUserAccount(body, currentUserStore.at), findName(name)))
    if (!reply) return
    if (reply.error !== 0) {
      hear(reply)
      return refuse(reply)
    }
    await endIntervalTask()
    await takeName(name) // the sign-in offers it, too
    if (isChangeCurrentBindAccount) await signOut()
    else goBack()
  })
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
