import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { localeStore } from '../../../../core/session/LocaleStore'
import { I18n } from '../../../../core/texts/I18n'
import { Mail, Smartphone } from '../../../../ui/icons'
import { AccountForm } from '../../shared/AccountForm'
import { sendFirstCode } from '../../shared/sendCode'
import { Page, useHeader } from '../layout'

type Props = ScreenProps<'UserCenterBindEmailAccountScreen'>

const looks = {
  bind_email: { first: 'BIND_EMAIL_ACCOUNT_NUMBER', change: 'NEW_EMIAL_NUMBER', way: 'EMAIL', leftIcon: Mail },
  bind_phone: {
    first: 'BIND_PHONE_ACCOUNT_NUMBER',
    change: 'NEW_PHONE_NUMBER',
    way: 'PHONE_NUMBER',
    leftIcon: Smartphone,
  },
} as const

/** Takes the e-mail address or the phone number that is to name the account, and sends a code there. */
export default function UserCenterBindEmailAccountScreen({ navigation, route }: Props) {
  useHeader(navigation, '')
  const { account: bound, ...params } = route.params
  const { operateType, isChangeCurrentBindAccount } = params
  const { first, change, ...look } = looks[operateType]
  const title = I18n.t(isChangeCurrentBindAccount ? change : first)
  const goOn = async (account: string) => {
    const order = { operateType, account, countryCode: localeStore.locale.countryCode }
    if (await sendFirstCode({ ...order, at: currentUserStore.at }))
      navigation.navigate('UserCenterBindEmailVerifyCodeScreen', { ...params, ...order, title })
  }
  return (
    <Page title={title}>
      <AccountForm {...look} operateType={operateType} start={bound} onNext={goOn} />
    </Page>
  )
}
