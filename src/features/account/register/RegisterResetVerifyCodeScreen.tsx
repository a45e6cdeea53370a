import { useState } from 'react'
import { orNothing } from '../../../connectivity/http/failure'
import { HostConfigStore } from '../../../connectivity/region/HostConfigStore'
import { LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import { DataMaskingManager } from '../../../core/log/DataMaskingManager'
import type { ScreenProps } from '../../../core/module'
import { currentUserStore, type SignInReply } from '../../../core/session/CurrentUserStore'
import { localeStore } from '../../../core/session/LocaleStore'
import { I18n } from '../../../core/texts/I18n'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { QXText } from '../../../ui/text/QXText'
import { CodeField } from '../shared/CodeField'
import { leftToRight } from '../shared/countryName'
import { faults } from '../shared/faults'
import { letIn } from '../shared/letIn'
import { Aside, LoginBackgroundComponent } from '../shared/LoginBackgroundComponent'
import { MainButton } from '../shared/MainButton'
import { PasswordField } from '../shared/PasswordField'
import { hasAgreed, PrivacySelector } from '../shared/PrivacySelector'
import { sendCode } from '../shared/sendCode'
import { isOffline } from '../shared/tell'
import { Tick } from '../shared/Tick'
import { useCodeCountdown } from '../shared/useCodeCountdown'
import { useSingle } from '../shared/useSingle'

type Props = ScreenProps<'RegisterResetVerifyCodeScreen'>

async function takeUser(reply: SignInReply, account: string): Promise<void> {
  await currentUserStore.registerUser(reply, account)
  await HostConfigStore.updateHost(reply.region)
  await currentUserStore.changeUserRegion(reply.region)
}

/** The account exists by now: a wish about mail that gets lost must not keep its owner out. */
const saveNewsWish = (acceptEmailAd: boolean) =>
  orNothing('saveNewsWish', UserHttp.modifyUserProfile({ acceptEmailAd }, currentUserStore.at))

/** Last step: the code proves whose account it is, and a password is set. Whoever has got this far is signed in. */
export default function RegisterResetVerifyCodeScreen({ navigation, route }: Props) {
  const { operateType, account, countryCode } = route.params
  const isNew = operateType === 'register'
  const isNeedSelectPrivacy = isNew && localeStore.locale.region === 'cn'
  const asksForNews = isNew && account.includes('@')
  const { periodTime, startIntervalTask, endIntervalTask } = useCodeCountdown(operateType, account)
  const [verifyCode, setVerifyCode] = useState('')
  const [password, setPassword] = useState('')
  const [confirmPassword, setConfirmPassword] = useState('')
  const [emailAccept, setEmailAccept] = useState(true)
  const [isSelectPrivacy, setSelectPrivacy] = useState(false)
  const [isChecked, setChecked] = useState(false)
  const target = leftToRight(account.includes('@') ? account : `${countryCode} ${account}`)

  const changeEmailSubscribe = () => setEmailAccept(!emailAccept)
  const resetSMS = async () => {
    if (!periodTime && (await sendCode({ operateType, account, countryCode }))) startIntervalTask()
  }
  const confirm = useSingle(async () => {
    if (isNeedSelectPrivacy && !hasAgreed(isSelectPrivacy)) return
    setChecked(true)
    if (!LoginRegisterResetUtils.checkRegisterResetPasswordValidity(password, confirmPassword, verifyCode)) return
    if (isOffline()) return
    await DataMaskingManager.addSensitiveData([password])
    const body = LoginRegisterResetUtils.getRegisterAndResetParams(
      operateType,
      account,
      verifyCode,
      password,
      countryCode,
    )
    await letIn({
      send: () => UserHttp.registerAndReset(body),
      async takeUser(reply) {
        await takeUser(reply, account)
        void endIntervalTask()
        if (asksForNews) void saveNewsWish(emailAccept)
      },
      refuse: ({ error, msg }) =>
        LoginRegisterResetUtils.handleLoginRegisterResetErrorCode(error, {
          errorMsg: msg,
          onPressLogin: () => navigation.popToTop(),
          onPressRegister: () => navigation.goBack(),
        }),
    })
  })

  return (
    <LoginBackgroundComponent desc={`${I18n.t('VERIFICATION_CODE_HAS_SENT_TO')} ${target}`}>
      <CodeField
        value={verifyCode}
        onChangeText={setVerifyCode}
        fault={isChecked ? faults.code(verifyCode) : undefined}
        periodTime={periodTime}
        onPressSend={() => void resetSMS()}
      />
      <PasswordField
        name="SET_PASSWORD"
        value={password}
        onChangeText={setPassword}
        fault={isChecked ? faults.password(password) : undefined}
      />
      <PasswordField
        name="REPEAT_PASSWORD"
        value={confirmPassword}
        onChangeText={setConfirmPassword}
        fault={isChecked ? faults.confirmation(password, confirmPassword) : undefined}
        onSubmitEditing={() => void confirm()}
      />
      <Aside>
        {asksForNews && (
          <Tick name={I18n.t('ACCEPT_NEWS')} selected={emailAccept} onChange={changeEmailSubscribe}>
            <QXText onPress={changeEmailSubscribe}>{I18n.t('ACCEPT_NEWS')}</QXText>
          </Tick>
        )}
        {isNeedSelectPrivacy && (
          <PrivacySelector selected={isSelectPrivacy} onChange={setSelectPrivacy} navigation={navigation} />
        )}
      </Aside>
      <MainButton name={I18n.t(isNew ? 'REGISTER' : 'SAVE_PASSWORD')} onPress={confirm} />
    </LoginBackgroundComponent>
  )
}
RegisterResetVerifyCodeScreen.navigationOptions = ({ route }: Props) =>
  QXHeader.QXNavigationHeaderWithoutRightComponent({ headerTransparent: true, centerText: route.params.title })
