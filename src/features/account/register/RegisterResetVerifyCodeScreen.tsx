/*
 * Ends both registering and resetting, with one request that differs by `operateType`. `confirm`
 * first checks consent and connection, then leaves the sequence to `letIn`, giving it three steps:
 * send the request, take the user from the reply, or show a refusal. Taking the user stores the
 * reply and moves the host to the region it names, which may differ from the one chosen on the
 * country page.
 */
import { type ComponentProps, useState } from 'react'
import { orNothing } from '../../../connectivity/http/failure'
import { HostConfigStore } from '../../../connectivity/region/HostConfigStore'
import { LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import type { ScreenProps } from '../../../core/module'
import { currentUserStore, type SignInReply } from '../../../core/session/CurrentUserStore'
import { localeStore } from '../../../core/session/LocaleStore'
import { I18n } from '../../../core/texts/I18n'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { tryPassword } from '../shared/accountName'
import { createOnce } from '../shared/createOnce'
import { letIn } from '../shared/letIn'
import { Aside, LoginBackgroundComponent } from '../shared/LoginBackgroundComponent'
import { NewPasswordForm } from '../shared/NewPasswordForm'
import { hasAgreed, PrivacySelector } from '../shared/PrivacySelector'
import { saveNewsWish, isNewsPreselected } from '../shared/saveNewsWish'
import { tellTarget } from '../shared/sendCode'
import { isOffline } from '../shared/tell'
import { Tick } from '../shared/Tick'

type Props = ScreenProps<'RegisterResetVerifyCodeScreen'>

/** Stores the new user, and switches to the servers of their region. */
async function takeUser(reply: SignInReply, account: string): Promise<void> {
  await orNothing('registerUser', currentUserStore.registerUser(reply, account))
  // This call has no `orNothing` around it, so if it rejects, `takeUser` rejects too and the
  // region isn't changed.
  await HostConfigStore.updateHost(reply.region)
  await orNothing('changeUserRegion', currentUserStore.changeUserRegion(reply.region))
}

/** Creates an account, or replaces a forgotten password: takes the code and the new password, and signs the user in. */
export default function RegisterResetVerifyCodeScreen({ navigation, route }: Props) {
  const { operateType, account, countryCode } = route.params
  const isNew = operateType === 'register'
  // Only a new account in China needs the tick: registering with region 'cn' gives true, while a
  // reset there or registering elsewhere gives false.
  const isNeedSelectPrivacy = isNew && localeStore.locale.region === 'cn'
  const asksForNews = isNew && account.includes('@')
  const [emailAccept, setEmailAccept] = useState(() => isNewsPreselected(localeStore.locale.region))
  const [isSelectPrivacy, setSelectPrivacy] = useState(false)
  // One `once` for the life of the page, so a second press after a failed try meets the same one.
  const [once] = useState(createOnce)

  const confirm: ComponentProps<typeof NewPasswordForm>['onConfirm'] = async (code, password, takeRefusal) => {
    // The consent is looked at first and only where it is needed: for a reset `hasAgreed` isn't
    // called at all, and just the connection counts. Returning false ends the try before anything
    // is sent.
    if ((isNeedSelectPrivacy && !hasAgreed(isSelectPrivacy)) || isOffline()) return false
    const { getRegisterAndResetParams, handleLoginRegisterResetErrorCode } = LoginRegisterResetUtils
    const body = getRegisterAndResetParams(operateType, account, code, password, countryCode)
    const name = { account, countryCode }
    return letIn({
      // Both calls are wrapped in functions, so neither request starts until `once` runs it. The
      // second tries the same name and password that the first one sends.
      send: () =>
        once(
          () => UserHttp.registerAndReset(body),
          () => tryPassword(name, password),
        ),
      async takeUser(reply) {
        // This calls the function at the top of the module, not the method around it: a method's
        // short form doesn't put its own name in scope.
        await takeUser(reply, account)
        // Comes after the user is stored and the host is switched. It isn't awaited, so signing in
        // doesn't wait for it.
        if (asksForNews) void saveNewsWish(emailAccept)
      },
      refuse(reply) {
        // The form gets the refusal first; the shared handler then deals with the error code and
        // may need the two ways out below.
        takeRefusal(reply)
        handleLoginRegisterResetErrorCode(reply.error, {
          errorMsg: reply.msg,
          onPressLogin: () => navigation.popToTop(),
          // Goes back one step to the page for the account name, whereas signing in leaves the
          // whole path.
          onPressRegister: () => navigation.goBack(),
        })
      },
    })
  }
  return (
    <LoginBackgroundComponent desc={tellTarget(route.params)}>
      <NewPasswordForm order={route.params} action={I18n.t(isNew ? 'REGISTER' : 'SAVE_PASSWORD')} onConfirm={confirm}>
        <Aside>
          {asksForNews && (
            <Tick name={I18n.t('ACCEPT_NEWS')} selected={emailAccept} onChange={() => setEmailAccept(!emailAccept)} />
          )}
          {isNeedSelectPrivacy && (
            <PrivacySelector selected={isSelectPrivacy} onChange={setSelectPrivacy} navigation={navigation} />
          )}
        </Aside>
      </NewPasswordForm>
    </LoginBackgroundComponent>
  )
}
RegisterResetVerifyCodeScreen.navigationOptions = ({ route }: Props) =>
  QXHeader.QXNavigationHeaderWithoutRightComponent({ headerTransparent: true, centerText: route.params.title })
