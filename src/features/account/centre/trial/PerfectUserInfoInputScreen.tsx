import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { LoginRegisterResetUtils } from '../../../../connectivity/user/LoginRegisterResetUtils'
import type { ScreenProps } from '../../../../core/module'
import { AuthRegionUtils } from '../../../../core/session/AuthRegionUtils'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { localeStore } from '../../../../core/session/LocaleStore'
import { I18n } from '../../../../core/texts/I18n'
import { QXHeader } from '../../../../ui/headers/QXHeader'
import { AccountField } from '../../shared/AccountField'
import { CountryRow } from '../../shared/CountryRow'
import { faults } from '../../shared/faults'
import { LoginBackgroundComponent } from '../../shared/LoginBackgroundComponent'
import { MainButton } from '../../shared/MainButton'
import { sendCode } from '../../shared/sendCode'
import { showText } from '../../shared/tell'
import { useSingle } from '../../shared/useSingle'

const operateType = 'anonymous'

/** Asks a guest for the name of the new account. The country stays: the home is kept there. */
const PerfectUserInfoInputScreen = observer(function PerfectUserInfoInputScreen({
  navigation,
}: ScreenProps<'PerfectUserInfoInputScreen'>) {
  const [typed, setTyped] = useState('')
  const [isChecked, setChecked] = useState(false)
  const { region, countryCode } = localeStore.locale
  const account = typed.trim().toLowerCase()
  const way = AuthRegionUtils.getRegistWay(region, countryCode)
  const isPhone = way === 'PHONE_NUMBER' || (way === 'BOTH' && !account.includes('@'))

  const onPressNext = useSingle(async () => {
    setChecked(true)
    if (!(await LoginRegisterResetUtils.checkAccountValidity(operateType, account, region))) return
    if (LoginRegisterResetUtils.checkEmailInWrongSuffixArray({ email: account }))
      return showText('EMAIL_ERROR_INPUT_AGAIN')
    const order = { operateType, account, countryCode } as const
    const isOnItsWay = await LoginRegisterResetUtils.getOperateSMSTaskState(operateType, account)
    if (isOnItsWay || (await sendCode({ ...order, at: currentUserStore.at })))
      navigation.navigate('PerfectUserInfoVerifyCodeScreen', { ...order, title: I18n.t('CREATE_ACCOUNT') })
  })
  return (
    <LoginBackgroundComponent title={I18n.t('CREATE_ACCOUNT')}>
      <CountryRow />
      <AccountField
        way={way}
        value={typed}
        onChangeText={setTyped}
        fault={isChecked ? faults.account(account, isPhone) : undefined}
        onSubmitEditing={() => void onPressNext()}
      />
      <MainButton name={I18n.t('GET_VERIFICATION_CODE')} onPress={onPressNext} />
    </LoginBackgroundComponent>
  )
})

export default Object.assign(PerfectUserInfoInputScreen, {
  navigationOptions: () => QXHeader.QXNavigationHeaderWithoutRightComponent({ headerTransparent: true }),
})
