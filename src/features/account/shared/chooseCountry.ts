import { HostConfigStore } from '../../../connectivity/region/HostConfigStore'
import { attempt } from '../../../core/launch/attempt'
import type { ScreenNavigation } from '../../../core/module'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { localeStore } from '../../../core/session/LocaleStore'
import { noteChoice } from './accountName'

/** The app talks to the country's region at once, and follows if the cloud names another. */
async function chooseCountry(id: string, countryCode: string): Promise<void> {
  if (id !== localeStore.locale.id) await currentUserStore.forgetOperateSMSInfo()
  noteChoice()
  await attempt('country', () => localeStore.changeCountry(id, countryCode))
  await HostConfigStore.updateHost(localeStore.locale.region)
  HostConfigStore.checkRegion(localeStore.locale)
}

/** Lets somebody who isn't signed in say where they live. */
export const openCountryList = (navigation: ScreenNavigation): void =>
  navigation.navigate('SelectCountryCodeScreen', {
    onSelectCountryCode: (id: string, countryCode: string) => void chooseCountry(id, countryCode),
  })
