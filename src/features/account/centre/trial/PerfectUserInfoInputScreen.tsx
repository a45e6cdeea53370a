/*
 * Takes the address or number for a guest's new account and has a code sent to it. The form hands
 * the account to `goOn`, which adds the dialling code from the user store and waits for
 * `sendFirstCode`. The code page opens only if that gives a truthy result, and it receives the
 * same values that the code was ordered with.
 */
import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { QXHeader } from '../../../../ui/headers/QXHeader'
import { AccountForm } from '../../shared/AccountForm'
import { CountryRow } from '../../shared/CountryRow'
import { LoginBackgroundComponent } from '../../shared/LoginBackgroundComponent'
import { sendFirstCode } from '../../shared/sendCode'
import { tellTaken } from '../refuse'

const operateType = 'anonymous'

/** Asks a guest for the new account's address or number. The country can't change, as the home's data is kept there. */
export default function PerfectUserInfoInputScreen({ navigation }: ScreenProps<'PerfectUserInfoInputScreen'>) {
  const title = I18n.t('CREATE_ACCOUNT')
  const goOn = async (account: string) => {
    const { at, countryCode } = currentUserStore
    // `at` stays out of the order, which also becomes the route's params; the next page reads `at`
    // from the store again.
    const order = { operateType, account, countryCode } as const
    if (await sendFirstCode({ ...order, at, onRefused: tellTaken }))
      navigation.navigate('PerfectUserInfoVerifyCodeScreen', { ...order, title })
  }
  return (
    <LoginBackgroundComponent title={title}>
      <CountryRow />
      <AccountForm operateType={operateType} onNext={goOn} />
    </LoginBackgroundComponent>
  )
}
PerfectUserInfoInputScreen.navigationOptions = () =>
  QXHeader.QXNavigationHeaderWithoutRightComponent({ headerTransparent: true })
