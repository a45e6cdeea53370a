import { shippedLanguages } from '../../../core/config/languages'
import { getCountryNames, loadCountryNames } from '../../../core/texts/getCountryByCode'
import { I18n } from '../../../core/texts/I18n'
import { useLoaded } from '../../../ui/page/useLoaded'

/** The names of all countries in the language of the app; empty while they load. */
export function useCountryNames(): ReturnType<typeof getCountryNames> {
  const current = I18n.getCurrentLang()
  const language = shippedLanguages.includes(current) ? current : 'en'
  useLoaded(language, () => loadCountryNames(language))
  return getCountryNames(language)
}

/** Keeps the plus before the digits in languages that are read from right to left. */
export const leftToRight = (text: string): string => `\u200e${text}`
