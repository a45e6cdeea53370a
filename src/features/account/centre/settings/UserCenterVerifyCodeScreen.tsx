/*
 * Sets a new password with the code that was sent for the order in the route's parameters.
 * `NewPasswordForm` collects code and password and calls `reset`, which sends them, stores the new
 * tokens and reports whether it worked. A refusal goes back to the form through `takeRefusal`, so
 * the user can correct the code and try again.
 */
import { type ComponentProps, useState } from 'react'
import { LoginRegisterResetUtils } from '../../../../connectivity/user/LoginRegisterResetUtils'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import { attempt } from '../../../../core/launch/attempt'
import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { ask } from '../../../../things/model/askCloud'
import { Page, useHeader } from '../../../../ui/page/Page'
import { tryPassword } from '../../shared/accountName'
import { createOnce } from '../../shared/createOnce'
import { Intro } from '../../shared/Intro'
import { NewPasswordForm } from '../../shared/NewPasswordForm'
import { tellTarget } from '../../shared/sendCode'
import { explainCodeRefusal } from '../refuse'

type Props = ScreenProps<'UserCenterVerifyCodeScreen'>

/** Sets a new password with a code. The user stays signed in, with the new tokens from the answer. */
export default function UserCenterVerifyCodeScreen({ navigation, route }: Props) {
  useHeader(navigation, I18n.t('FORGET_PASSWORD'))
  const { operateType, account, countryCode } = route.params
  const [once] = useState(createOnce)
  const reset: ComponentProps<typeof NewPasswordForm>['onConfirm'] = async (
    verificationCode,
    password,
    takeRefusal,
  ) => {
    const body = LoginRegisterResetUtils.getRegisterAndResetParams(
      operateType,
      account,
      verificationCode,
      password,
      countryCode,
    )
    // Storing the tokens is part of the request given to `ask`, so it has been attempted before
    // success is reported and the screen closes.
    const sendNewPassword = async () => {
      // The second function looks whether the new password already opens the account. Its answer
      // is passed on whole, not replaced by `done` as on the page with the old password, because
      // the tokens are read from it.
      const answer = await once(
        () => UserHttp.registerAndReset(body),
        () => tryPassword(route.params, password),
      )
      const { at, rt } = (answer.error === 0 && answer.data) || {}
      await attempt('new tokens', () => currentUserStore.refresUserAt(at, rt)) // the new password counts even if the phone can't store them
      return answer
    }
    const failure = explainCodeRefusal(takeRefusal)
    if (!(await ask(sendNewPassword, { success: 'MODIFY_PASSWORD_SUCCESS', failure, reload: false }))) return false
    // Leaves two screens, this one and the one that led here. With `goBack` the user would land on
    // the form that asks for the old password, which no longer counts.
    navigation.pop(2)
    return true
  }
  return (
    <Page>
      <Intro desc={tellTarget(route.params)} />
      <NewPasswordForm order={route.params} action={I18n.t('SAVE_PASSWORD')} onConfirm={reset} />
    </Page>
  )
}
