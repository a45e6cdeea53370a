/*
 * Draws the sign-in page and leads to a sign-in with a password or a code, to a guest's sign-in,
 * or to the flows for a new account or password. The chosen country steers it: the region decides
 * whether consent is asked for, the dialling code whether codes are offered. The main button goes
 * through consent, local checks and `acceptOnce` before `signIn` is called. The typed account
 * travels to and from the other flows in `LoginRegisterResetUtils.tempAccount`.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { accountRules, passes } from '../../../connectivity/user/accountRules'
import { type OperateType, LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { getThemeColor } from '../../../core/look/ColorSchemeUtil'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { AuthRegionUtils } from '../../../core/session/AuthRegionUtils'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { localeStore } from '../../../core/session/LocaleStore'
import { I18n } from '../../../core/texts/I18n'
import { openQuestions } from '../../../things/help/openContent'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { MainButton } from '../../../ui/page/Buttons'
import { useOnce } from '../../../ui/touch/useOnce'
import { onBackKey } from '../../../ui/overlays/backKey'
import { acceptOnce } from '../shared/acceptOnce'
import { AccountField } from '../shared/AccountField'
import { openCountryList } from '../shared/chooseCountry'
import { CountryRow } from '../shared/CountryRow'
import { Aside, LoginBackgroundComponent } from '../shared/LoginBackgroundComponent'
import { leaveSignIn } from '../shared/leaveSignIn'
import { PolicyText } from '../shared/PolicyText'
import { hasAgreed, PrivacySelector } from '../shared/PrivacySelector'
import { isOffline } from '../shared/tell'
import { usePrivacyPolicyDialog } from '../shared/usePrivacyPolicyDialog'
import { useCodeFault } from '../shared/useCode'
import { Links } from '../shared/Links'
import { askGuest } from './AnonymousLoginComponent'
import { LoginTypeSwitchComponent } from './LoginTypeSwitchComponent'
import { maxRetries, signIn, signInAsGuest } from './signIn'
import { VerifyCodeAndPasswordLoginComponent } from './VerifyCodeAndPasswordLoginComponent'

type LoginType = 'default' | 'phoneLogin'

/** The account of the last sign-in. A number has no dialling code if that is the chosen country's. */
function getLastAccount(): string {
  // With '+86' chosen, '+8612345' becomes '12345', while an e-mail address or a number with
  // another code stays whole. An empty dialling code matches any account and cuts nothing off.
  const { currentLoginAccount } = currentUserStore
  const { countryCode } = localeStore.locale
  return currentLoginAccount.startsWith(countryCode)
    ? currentLoginAccount.slice(countryCode.length)
    : currentLoginAccount
}

/** The account of the last sign-in here, or what was typed on the way to a new account or password. */
function useAccount(navigation: ScreenNavigation) {
  const [account, setAccount] = useState(getLastAccount)
  useEffect(() => {
    const takeOver = () => {
      const { tempAccount } = LoginRegisterResetUtils
      // Empty means that no flow has left an account, so the field keeps its text.
      if (tempAccount) setAccount(tempAccount)
      LoginRegisterResetUtils.tempAccount = '' // else it would come back over what is typed from now on
    }
    return navigation.addListener('focus', takeOver)
  }, [navigation])
  return [account, setAccount] as const
}

/** Whether the form is complete and the phone online. If not, a toast says why. */
function isReadyToSend(account: string, password: string): boolean {
  const name = account.toLowerCase().trim()
  const isValid = LoginRegisterResetUtils.checkLoginValidity(localeStore.locale.countryCode, name, password)
  // Stops at the first check that fails: the address rule has its say only if the phone is online
  // and the form valid.
  return !isOffline() && isValid && passes(accountRules.address(name))
}

const LoginScreen = observer(function LoginScreen({ navigation }: ScreenProps<'LoginScreen'>) {
  const { region, countryCode } = localeStore.locale
  const isChina = region === 'cn'
  // One object for the life of the page, changed in place by the sign-in functions. `signIn` sets
  // its count back to `maxRetries`, while `signInAsGuest` uses what is left: after a sign-in that
  // used up both retries, a guest gets a single try.
  const visit = useRef({ retryCount: maxRetries }).current
  const [account, setAccount] = useAccount(navigation)
  const [password, setPassword] = useState('')
  const [chosenType, setLoginType] = useState<LoginType>('default')
  const [isSelectPrivacy, setSelectPrivacy] = useState(false)
  // Keeps empty or wrong fields from showing a fault until the user has pressed the button.
  const [isChecked, setChecked] = useState(false)
  const { fault: codeFault, takeRefusal } = useCodeFault(password)
  // The choice itself is kept: going from '+86' to '+49' shows the password field, and going back
  // shows the code field again.
  const showLoginType = countryCode === '+86' ? chosenType : 'default'
  usePrivacyPolicyDialog(navigation, isChina)
  // The listener remains while other pages lie on top, hence the focus check. The comma expression
  // starts leaving and then answers true.
  useEffect(() => onBackKey(() => navigation.isFocused() && (void leaveSignIn(), true)), [navigation])

  // The password and the code share one state, so it is emptied here; otherwise a typed password
  // would turn up in the code field.
  const changeType = (type: LoginType) => {
    setLoginType(type)
    setPassword('')
    setChecked(false)
  }
  const openFlow = (operateType: OperateType) => {
    // Set before navigating, so that the flow finds it. On the next focus, `useAccount` takes back
    // what is there by then.
    LoginRegisterResetUtils.tempAccount = account
    navigation.navigate('RegisterResetSelectCountryScreen', { operateType })
  }
  // These serve the links at the bottom and also go along with both sign-ins as error options.
  const ways = { onPressRegister: () => openFlow('register'), onPressReset: () => openFlow('reset') }

  const [, onPressLogin] = useOnce(async () => {
    // Consent comes first: without it the form isn't marked as checked, and no field shows a
    // fault.
    if (isChina && !hasAgreed(isSelectPrivacy)) return
    setChecked(true)
    if (!isReadyToSend(account, password)) return
    await acceptOnce()
    // Sends `showLoginType` rather than `chosenType`, so that the type fits the field on screen
    // even if the country has changed since the choice.
    await signIn(
      visit,
      { account, secret: password, loginType: showLoginType },
      { ...ways, errorCodeDetermine: (error) => void takeRefusal({ error }) },
    )
  })
  const onPressAnonymousLogin = () => {
    // A guest needs no valid account, so consent and the network are the only conditions here. The
    // country is checked by the dialog.
    if ((isChina && !hasAgreed(isSelectPrivacy)) || isOffline()) return
    const onContinue = async () => {
      await acceptOnce()
      await signInAsGuest(visit, account, ways)
    }
    askGuest({ onPressCountry: () => openCountryList(navigation), onContinue })
  }

  return (
    <LoginBackgroundComponent
      title={I18n.t('WELCOME_HOME')}
      foot={
        <LoginTypeSwitchComponent
          showType={showLoginType}
          countryCode={countryCode}
          onPressVerifyLogin={() => changeType('phoneLogin')}
          onPressDefault={() => changeType('default')}
          onPressAnonymousLogin={onPressAnonymousLogin}
        />
      }
    >
      <CountryRow onPress={() => openCountryList(navigation)} />
      <AccountField
        way={showLoginType === 'phoneLogin' ? 'PHONE_NUMBER' : AuthRegionUtils.getLoginWay(region)}
        value={account}
        onChangeText={setAccount}
        fault={isChecked ? (accountRules.login(account) ?? accountRules.address(account)) : undefined}
      />
      <VerifyCodeAndPasswordLoginComponent
        showLoginType={showLoginType}
        account={account}
        onReadAccount={setAccount}
        value={password}
        onChangeText={setPassword}
        fault={isChecked && !password ? 'CONTENT_CANT_EMPTY' : showLoginType === 'phoneLogin' ? codeFault : undefined}
        onSubmitEditing={() => void onPressLogin()}
      />
      {isChina && (
        <Aside>
          <PrivacySelector selected={isSelectPrivacy} onChange={setSelectPrivacy} navigation={navigation} />
        </Aside>
      )}
      <MainButton name={I18n.t('LOGIN')} onPress={onPressLogin} />
      <Aside>
        <Links
          links={[
            [I18n.t('REGISTER'), ways.onPressRegister],
            [I18n.t('FORGET_PASSWORD'), ways.onPressReset],
          ]}
        />
        {!isChina && <PolicyText sentence="PRIVACY_BY_SIGNING_IN" navigation={navigation} isCentred />}
      </Aside>
    </LoginBackgroundComponent>
  )
})

/**
 * Joins the header options to the component, so that the one default export carries both.
 */
export default Object.assign(LoginScreen, {
  navigationOptions: ({ navigation }: ScreenProps<'LoginScreen'>) =>
    QXHeader.QXOnlyRightTextHeader({
      rightComponentText: I18n.t('VOICE_ADD_HELP'),
      onRightComponentPress: () => void openQuestions(navigation, 'VOICE_ADD_HELP'),
      getCustomTextColor: (scheme) => getThemeColor(scheme).headerColor, // the accent is lost in the sky
      headerTransparent: true,
    }),
})
