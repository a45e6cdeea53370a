import metadata from 'libphonenumber-js/min/metadata'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { localeStore } from '../../core/session/LocaleStore'

/** Several countries share a dialling code; the table begins with the one that most people mean. */
export const getMainCountry = (countryCode: string): string | undefined =>
  metadata.country_calling_codes[countryCode.replace('+', '')]?.[0]

/** The user's own country: most people share with their neighbours. */
export function getOwnCountry(): { id: string; countryCode: string } {
  const { id, countryCode } = localeStore.locale
  const own = currentUserStore.countryCode || countryCode
  const other = own !== countryCode && getMainCountry(own)
  return other ? { id: other, countryCode: own } : { id, countryCode }
}
