/*
 * Settles the country before an account name is asked for. The choice isn't passed along: it lives
 * in `localeStore.locale`, where the row shows it and the next pages read it, while the route
 * carries only `operateType`. The list of refused domains loads in the background, and going on
 * doesn't wait for it.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { orNothing } from '../../../connectivity/http/failure'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import type { ScreenProps } from '../../../core/module'
import { localeStore } from '../../../core/session/LocaleStore'
import { settingStore } from '../../../core/session/SettingStore'
import { I18n } from '../../../core/texts/I18n'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { MainButton } from '../../../ui/page/Buttons'
import { openCountryList } from '../shared/chooseCountry'
import { CountryRow } from '../shared/CountryRow'
import { LoginBackgroundComponent } from '../shared/LoginBackgroundComponent'
import { usePrivacyPolicyDialog } from '../shared/usePrivacyPolicyDialog'

/** Loads e-mail domains that are often mistyped, for the next page to refuse them. */
async function loadRefusedDomains(): Promise<void> {
  // A missing reply is possible here, hence the optional chaining in the next check.
  const reply = await orNothing('getWrongEmailSuffixRequest', UserHttp.getWrongEmailSuffixRequest())
  // Without error 0 and a list of domains nothing is stored, so an earlier list and its time stay
  // together. An empty list still counts as an answer and replaces the earlier one.
  if (reply?.error !== 0 || !reply.data?.domains) return
  settingStore.setRequestWrongEmailArray(reply.data.domains)
  settingStore.setRequestWrongEmailTime(Date.now())
}

type Props = ScreenProps<'RegisterResetSelectCountryScreen'>

/** Asks for the account's country, before the user creates an account or resets its password. */
const RegisterResetSelectCountryScreen = observer(function RegisterResetSelectCountryScreen(props: Props) {
  const { navigation, route } = props
  const { operateType } = route.params
  const isNew = operateType === 'register'
  usePrivacyPolicyDialog(navigation, localeStore.locale.region === 'cn')
  // Runs once for each mount. `void` drops the promise, as React expects an effect to return a
  // cleanup function or nothing.
  useEffect(() => void loadRefusedDomains(), [])
  const goOn = () => {
    // The following page orders its code with this dialling code, so an empty one leads to the
    // list instead, and this press doesn't go on.
    if (!localeStore.locale.countryCode) return openCountryList(navigation)
    navigation.navigate('RegisterResetInputScreen', { operateType })
  }
  return (
    <LoginBackgroundComponent
      title={I18n.t(isNew ? 'REGISTER' : 'FORGET_PASSWORD')}
      desc={I18n.t(isNew ? 'COUNTRY_HINT' : 'COUNTRY_OF_ACCOUNT')}
    >
      <CountryRow onPress={() => openCountryList(navigation)} />
      <MainButton name={I18n.t('NEXT')} onPress={goOn} />
    </LoginBackgroundComponent>
  )
})

export default Object.assign(RegisterResetSelectCountryScreen, {
  navigationOptions: () => QXHeader.QXNavigationHeaderWithoutRightComponent({ headerTransparent: true }),
})
