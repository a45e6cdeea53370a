import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { type OperateType, LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import type { ScreenProps } from '../../../core/module'
import type { Result } from '../../../core/result'
import { AuthRegionUtils } from '../../../core/session/AuthRegionUtils'
import { localeStore } from '../../../core/session/LocaleStore'
import { I18n } from '../../../core/texts/I18n'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { acceptOnce } from '../shared/acceptOnce'
import { AccountField } from '../shared/AccountField'
import { faults } from '../shared/faults'
import { Links } from '../shared/Links'
import { Aside, LoginBackgroundComponent } from '../shared/LoginBackgroundComponent'
import { MainButton } from '../shared/MainButton'
import { PolicyText } from '../shared/PolicyText'
import { sendCode } from '../shared/sendCode'
import { showText } from '../shared/tell'
import { useSingle } from '../shared/useSingle'

/** A name is the same in any writing, so it is sent, counted and kept in one. */
const normalise = (account: string) => (account.includes('@') ? account.trim().toLowerCase() : account.trim())

async function check(operateType: OperateType, account: string): Promise<boolean> {
  if (!(await LoginRegisterResetUtils.checkAccountValidity(operateType, account, localeStore.locale.region)))
    return false
  if (!LoginRegisterResetUtils.checkEmailInWrongSuffixArray({ email: account })) return true
  showText('EMAIL_ERROR_INPUT_AGAIN')
  return false
}

type Props = ScreenProps<'RegisterResetInputScreen'>

/** Second step: who the account is for. */
const RegisterResetInputScreen = observer(function RegisterResetInputScreen({ navigation, route }: Props) {
  const { operateType } = route.params
  const [typed, setAccount] = useState(LoginRegisterResetUtils.tempAccount)
  const [isChecked, setChecked] = useState(false)
  const { region, countryCode } = localeStore.locale
  const account = normalise(typed)
  const way = AuthRegionUtils.getRegistWay(region, countryCode)
  const isPhone = way === 'PHONE_NUMBER' || (way === 'BOTH' && !account.includes('@'))
  const title = I18n.t(operateType === 'register' ? 'REGISTER' : 'FORGET_PASSWORD')

  const onRefused = ({ error, msg }: Result) => {
    LoginRegisterResetUtils.handleLoginRegisterResetErrorCode(error, {
      SMSOperate: true,
      errorMsg: msg,
      onPressLogin: () => navigation.popToTop(),
      onPressRegister: () => navigation.navigate('RegisterResetInputScreen', { operateType: 'register' }),
    })
    return true
  }
  const onPressNext = useSingle(async () => {
    setChecked(true)
    if (!(await check(operateType, account))) return
    LoginRegisterResetUtils.tempAccount = account
    await acceptOnce()
    // the code that was sent a moment ago still counts
    const isOnItsWay = await LoginRegisterResetUtils.getOperateSMSTaskState(operateType, account)
    if (isOnItsWay || (await sendCode({ operateType, account, countryCode, onRefused })))
      navigation.navigate('RegisterResetVerifyCodeScreen', { operateType, account, countryCode, title })
  })
  return (
    <LoginBackgroundComponent title={title}>
      <AccountField
        way={way}
        value={typed}
        onChangeText={setAccount}
        fault={isChecked ? faults.account(account, isPhone) : undefined}
        onSubmitEditing={() => void onPressNext()}
      />
      <MainButton name={I18n.t('GET_VERIFICATION_CODE')} onPress={onPressNext} />
      <Aside>
        {operateType === 'register' && <Links links={[[I18n.t('HAS_ACCOUNT_LOGIN'), () => navigation.popToTop()]]} />}
        {region !== 'cn' && <PolicyText start={I18n.t('PRIVACY_BY_SIGNING_IN')} navigation={navigation} isCentred />}
      </Aside>
    </LoginBackgroundComponent>
  )
})

export default Object.assign(RegisterResetInputScreen, {
  navigationOptions: () => QXHeader.QXNavigationHeaderWithoutRightComponent({ headerTransparent: true }),
})
