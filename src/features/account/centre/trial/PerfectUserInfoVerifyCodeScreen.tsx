/*
 * Finishes the change from guest to full account. The form calls `confirm` with the code and the
 * password, and `confirm` sends them with the name built from the route's params. Only after an
 * accepted request does it take over the name, save the wish for news and leave the page. A
 * refusal goes back to the form through `takeRefusal`.
 */
import { type ComponentProps, useState } from 'react'
import { nameAccount } from '../../../../connectivity/user/LoginRegisterResetUtils'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { ask } from '../../../../things/model/askCloud'
import { QXHeader } from '../../../../ui/headers/QXHeader'
import { createOnce } from '../../shared/createOnce'
import { Aside, LoginBackgroundComponent } from '../../shared/LoginBackgroundComponent'
import { NewPasswordForm } from '../../shared/NewPasswordForm'
import { saveNewsWish, isNewsPreselected } from '../../shared/saveNewsWish'
import { tellTarget } from '../../shared/sendCode'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { Tick } from '../../shared/Tick'
import { explainCodeRefusal, reloadProfile } from '../refuse'
import { findName, takeName } from '../takeName'

type Props = ScreenProps<'PerfectUserInfoVerifyCodeScreen'>

/** Turns a guest's account into one with an address or number and a password. */
export default function PerfectUserInfoVerifyCodeScreen({ navigation, route }: Props) {
  const { account, countryCode } = route.params
  const isEmail = account.includes('@')
  // The function runs on the first render only, so a later change of region doesn't overwrite the
  // user's tick.
  const [emailAccept, setEmailAccept] = useState(() => isNewsPreselected(currentUserStore.userRegion))
  // Kept in state so that repeated confirmations on this page go through the same `once`, not a
  // new one for each render.
  const [once] = useState(createOnce)

  const confirm: ComponentProps<typeof NewPasswordForm>['onConfirm'] = async (
    verificationCode,
    password,
    takeRefusal,
  ) => {
    const name = nameAccount(account, countryCode)
    const body = { ...name, verificationCode, password }
    const request = () => once(() => UserHttp.updateUserAccount(body, currentUserStore.at), findName(name))
    const failure = explainCodeRefusal(takeRefusal)
    // Returning here keeps the local name as it was when the request didn't succeed.
    if (!(await ask(request, { failure, reload: reloadProfile }))) return false
    await takeName(name)
    // Not awaited, so the toast and the way back don't wait for it. The wish is passed on when the
    // tick is off too; a phone number skips it.
    if (isEmail) void saveNewsWish(emailAccept)
    toast('CREATE_ACCOUNT_SUCCESS')
    // The three pages are this one, the input page and the introduction. The number must change if
    // a step is added to or taken from this path.
    navigation.pop(3) // back to what the guest came from
    return true
  }
  return (
    <LoginBackgroundComponent desc={tellTarget(route.params)}>
      <NewPasswordForm
        order={{ ...route.params, at: currentUserStore.at }}
        action={I18n.t('CREATE_ACCOUNT_DIALOG')}
        onConfirm={confirm}
      >
        <Aside>
          {isEmail && (
            <Tick name={I18n.t('ACCEPT_NEWS')} selected={emailAccept} onChange={() => setEmailAccept(!emailAccept)} />
          )}
        </Aside>
      </NewPasswordForm>
    </LoginBackgroundComponent>
  )
}
PerfectUserInfoVerifyCodeScreen.navigationOptions = ({ route }: Props) =>
  QXHeader.QXNavigationHeaderWithoutRightComponent({ headerTransparent: true, centerText: route.params.title })
