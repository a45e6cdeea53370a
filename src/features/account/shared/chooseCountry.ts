import { HostConfigStore } from '../../../connectivity/region/HostConfigStore'
import { attempt } from '../../../core/launch/attempt'
import type { ScreenNavigation } from '../../../core/module'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { localeStore } from '../../../core/session/LocaleStore'

/** Uses the servers of the country's region at once, then asks the cloud whether the region is right. */
async function chooseCountry(id: string, countryCode: string): Promise<void> {
  if (id !== localeStore.locale.id) await currentUserStore.forgetOperateSMSInfo()
  await attempt('country', () => localeStore.changeCountry(id, countryCode))
  await HostConfigStore.updateHost(localeStore.locale.region)
  HostConfigStore.checkRegion(localeStore.locale)
}

/** Lets a user who isn't signed in choose the country of the account. */
export const openCountryList = (navigation: ScreenNavigation): void =>
  navigation.navigate('SelectCountryCodeScreen', {
    onSelectCountryCode: (id: string, countryCode: string) => void chooseCountry(id, countryCode),
  })
