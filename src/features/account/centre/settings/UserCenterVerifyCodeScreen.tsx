import { type ComponentProps, useState } from 'react'
import { LoginRegisterResetUtils } from '../../../../connectivity/user/LoginRegisterResetUtils'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import { attempt } from '../../../../core/launch/attempt'
import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { Page, useHeader } from '../../../../ui/page/Page'
import { tryPassword } from '../../shared/accountName'
import { createOnce } from '../../shared/createOnce'
import { Intro } from '../../shared/Intro'
import { NewPasswordForm } from '../../shared/NewPasswordForm'
import { tellTarget } from '../../shared/sendCode'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { ask, refuse } from '../ask'

type Props = ScreenProps<'UserCenterVerifyCodeScreen'>

/** A new password for who has forgotten the old one. The user stays signed in, with the tokens that come with it. */
export default function UserCenterVerifyCodeScreen({ navigation, route }: Props) {
  useHeader(navigation, I18n.t('FORGET_PASSWORD'))
  const { operateType, account, countryCode } = route.params
  const [once] = useState(createOnce)
  const reset: ComponentProps<typeof NewPasswordForm>['onConfirm'] = async (verificationCode, password, hear) => {
    const body = LoginRegisterResetUtils.getRegisterAndResetParams(
      operateType,
      account,
      verificationCode,
      password,
      countryCode,
    )
    const reply = await ask(async () => {
      const answer = await once(
        () => UserHttp.registerAndReset(body),
        () => tryPassword(route.params, password),
      )
      const { at, rt } = (answer.error === 0 && answer.data) || {}
      await attempt('new tokens', () => currentUserStore.refresUserAt(at, rt)) // a full phone has a new password, too
      return answer
    })
    if (!reply) return false
    if (reply.error !== 0) {
      hear(reply)
      refuse(reply)
      return false
    }
    toast('MODIFY_PASSWORD_SUCCESS')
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
