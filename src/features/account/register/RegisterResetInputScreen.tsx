/*
 * Takes the account name for registering or for a reset, and has a code sent to it. On submit,
 * `goOn` remembers the name, settles the agreement and the host, and only then asks for the code;
 * the next page opens if the sending succeeds. A refusal goes to the shared error handler, which
 * gets ways to sign in or to register.
 */
import { observer } from 'mobx-react-lite'
import { HostConfigStore } from '../../../connectivity/region/HostConfigStore'
import { LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import type { ScreenProps } from '../../../core/module'
import type { Result } from '../../../core/result'
import { localeStore } from '../../../core/session/LocaleStore'
import { I18n } from '../../../core/texts/I18n'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { acceptOnce } from '../shared/acceptOnce'
import { AccountForm } from '../shared/AccountForm'
import { Links } from '../shared/Links'
import { Aside, LoginBackgroundComponent } from '../shared/LoginBackgroundComponent'
import { PolicyText } from '../shared/PolicyText'
import { sendFirstCode } from '../shared/sendCode'
import { usePrivacyPolicyDialog } from '../shared/usePrivacyPolicyDialog'

type Props = ScreenProps<'RegisterResetInputScreen'>

/** Asks for the e-mail address or phone number of a new account, or of the one whose password was forgotten. */
const RegisterResetInputScreen = observer(function RegisterResetInputScreen({ navigation, route }: Props) {
  // The title, the form's rules and the link to sign in all follow this param, so they change
  // together if the route's params do.
  const { operateType } = route.params
  const isChina = localeStore.locale.region === 'cn'
  usePrivacyPolicyDialog(navigation, isChina)
  const title = I18n.t(operateType === 'register' ? 'REGISTER' : 'FORGET_PASSWORD')

  const onRefused = ({ error, msg }: Result) => {
    LoginRegisterResetUtils.handleLoginRegisterResetErrorCode(error, {
      SMSOperate: true,
      errorMsg: msg,
      // Signing in is at the bottom of the stack, so this drops the country page along with this
      // one.
      onPressLogin: () => navigation.popToTop(),
      onPressRegister: () => navigation.navigate('RegisterResetInputScreen', { operateType: 'register' }),
    })
    return true
  }
  const goOn = async (account: string) => {
    // Read at the press, not at render, so the order holds the locale as it is when the code is
    // requested.
    const { region, countryCode } = localeStore.locale
    // Kept outside the component, because the form takes its `start` from here when it mounts
    // again.
    LoginRegisterResetUtils.tempAccount = account
    // For other regions the policy text below the form stands in for a tick box, so going on
    // counts as the moment to accept. In China a new account ticks a box on the code page instead.
    if (!isChina) await acceptOnce()
    // an earlier try to sign in may have led to another region
    await HostConfigStore.updateHost(region)
    // Sent and then passed on unchanged, so the code page works with the account and dialling code
    // that this code was requested for.
    const order = { operateType, account, countryCode }
    if (await sendFirstCode({ ...order, onRefused }))
      navigation.navigate('RegisterResetVerifyCodeScreen', { ...order, title })
  }
  return (
    <LoginBackgroundComponent title={title}>
      <AccountForm operateType={operateType} start={LoginRegisterResetUtils.tempAccount} onNext={goOn} />
      <Aside>
        {operateType === 'register' && <Links links={[[I18n.t('HAS_ACCOUNT_LOGIN'), () => navigation.popToTop()]]} />}
        {!isChina && <PolicyText sentence="PRIVACY_BY_SIGNING_IN" navigation={navigation} isCentred />}
      </Aside>
    </LoginBackgroundComponent>
  )
})

export default Object.assign(RegisterResetInputScreen, {
  navigationOptions: () => QXHeader.QXNavigationHeaderWithoutRightComponent({ headerTransparent: true }),
})
