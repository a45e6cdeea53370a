/*
 * Builds the label of a time zone from its Chinese or English names, by the tag of the current
 * language.
 */
import { LanguageManager } from './LanguageManager'

export interface TimeZoneRecord {
  countryZh?: string
  displayZh?: string
  countryEn?: string
  displayEn?: string
}

/** A time zone's country and place in the current language. */
export function getCountryWithTimeZone(zone: TimeZoneRecord | undefined, fallback: string): string {
  // Both country names must be there, whichever is shown; a lacking place counts as empty.
  if (!zone?.countryZh || !zone.countryEn) return fallback
  const isChinese = ['zh-Hans', 'zh-Hant'].includes(LanguageManager.getLanguageTag())
  const [country, display = ''] = isChinese ? [zone.countryZh, zone.displayZh] : [zone.countryEn, zone.displayEn]
  // A place named like its country shows once: "Singapore" and "Singapore" give "Singapore".
  return country === display ? country : country + display
}
