import metadata from 'libphonenumber-js/min/metadata'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { localeStore } from '../../core/session/LocaleStore'

/** The main country with a dialling code, as several may share one: "US" for +1. */
export const getMainCountry = (countryCode: string): string | undefined =>
  metadata.country_calling_codes[countryCode.replace('+', '')]?.[0]

/** The user's own country, proposed as that of the person to share with. */
export function getOwnCountry(): { id: string; countryCode: string } {
  const { id, countryCode } = localeStore.locale
  const own = currentUserStore.countryCode || countryCode
  const other = own !== countryCode && getMainCountry(own)
  return other ? { id: other, countryCode: own } : { id, countryCode }
}
