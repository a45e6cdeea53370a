import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { Mail, Smartphone } from '../../../../ui/icons'
import { Page, useHeader } from '../../../../ui/page/Page'
import { AccountForm } from '../../shared/AccountForm'
import { Intro } from '../../shared/Intro'
import { sendFirstCode } from '../../shared/sendCode'
import { tellTaken } from '../refuse'

type Props = ScreenProps<'UserCenterBindEmailAccountScreen'>

/** The page's icon and titles: `first` if the account has none yet, `change` for a new address or number. */
const pageLooks = {
  bind_email: { first: 'BIND_EMAIL_ACCOUNT_NUMBER', change: 'NEW_EMIAL_NUMBER', leftIcon: Mail },
  bind_phone: { first: 'BIND_PHONE_ACCOUNT_NUMBER', change: 'NEW_PHONE_NUMBER', leftIcon: Smartphone },
} as const

/** Asks for the account's new e-mail address or phone number, and sends a code to it. */
export default function UserCenterBindEmailAccountScreen({ navigation, route }: Props) {
  useHeader(navigation, '')
  const { account: bound, ...params } = route.params
  const { operateType, isChangeCurrentBindAccount } = params
  const { first, change, leftIcon } = pageLooks[operateType]
  const title = I18n.t(isChangeCurrentBindAccount ? change : first)
  const goOn = async (account: string) => {
    const { at, countryCode } = currentUserStore
    const order = { operateType, account, countryCode }
    if (await sendFirstCode({ ...order, at, onRefused: tellTaken }))
      navigation.navigate('UserCenterBindEmailVerifyCodeScreen', { ...params, ...order, title })
  }
  return (
    <Page>
      <Intro title={title} />
      <AccountForm leftIcon={leftIcon} operateType={operateType} start={bound} onNext={goOn} />
    </Page>
  )
}
