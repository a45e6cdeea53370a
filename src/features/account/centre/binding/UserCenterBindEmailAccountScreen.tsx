import { useState } from 'react'
import { LoginRegisterResetUtils } from '../../../../connectivity/user/LoginRegisterResetUtils'
import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { localeStore } from '../../../../core/session/LocaleStore'
import { I18n } from '../../../../core/texts/I18n'
import { Mail, Smartphone } from '../../../../ui/icons'
import { faults } from '../../shared/faults'
import { Field } from '../../shared/Field'
import { MainButton } from '../../shared/MainButton'
import { sendCode } from '../../shared/sendCode'
import { useSingle } from '../../shared/useSingle'
import { Page, useHeader } from '../layout'

type Props = ScreenProps<'UserCenterBindEmailAccountScreen'>

const looks = {
  bind_email: {
    first: 'BIND_EMAIL_ACCOUNT_NUMBER',
    change: 'NEW_EMIAL_NUMBER',
    placeholder: 'PLEASE_INPUT_EMAIL',
    icon: Mail,
  },
  bind_phone: {
    first: 'BIND_PHONE_ACCOUNT_NUMBER',
    change: 'NEW_PHONE_NUMBER',
    placeholder: 'ENTER_PHONE_ACCOUNT_PLEASE',
    icon: Smartphone,
  },
} as const

/** Takes the e-mail address or the phone number that is to name the account, and sends a code there. */
export default function UserCenterBindEmailAccountScreen({ navigation, route }: Props) {
  useHeader(navigation, '')
  const { operateType, isChangeCurrentBindAccount, goBackRouteName } = route.params
  const { first, change, placeholder, icon } = looks[operateType]
  const title = I18n.t(isChangeCurrentBindAccount ? change : first)
  const [typed, setTyped] = useState(route.params.account)
  const [isChecked, setChecked] = useState(false)
  // the cloud knows addresses in small letters, and so does every later comparison
  const account = typed.trim().toLowerCase()

  const onPressNext = useSingle(async () => {
    setChecked(true)
    const { region, countryCode } = localeStore.locale
    if (!(await LoginRegisterResetUtils.checkAccountValidity(operateType, account, region))) return
    const isOnItsWay = await LoginRegisterResetUtils.getOperateSMSTaskState(operateType, account)
    if (!isOnItsWay && !(await sendCode({ operateType, account, countryCode, at: currentUserStore.at }))) return
    navigation.navigate('UserCenterBindEmailVerifyCodeScreen', {
      operateType,
      account,
      countryCode,
      isChangeCurrentBindAccount,
      title,
      goBackRouteName,
    })
  })
  return (
    <Page title={title}>
      <Field
        leftIcon={icon}
        placeholder={I18n.t(placeholder)}
        keyboardType="email-address"
        value={typed}
        onChangeText={setTyped}
        fault={isChecked ? faults.account(account, operateType === 'bind_phone') : undefined}
        onSubmitEditing={() => void onPressNext()}
      />
      <MainButton name={I18n.t('GET_VERIFICATION_CODE')} onPress={onPressNext} />
    </Page>
  )
}
