import { useEffect, useState } from 'react'
import { shippedLanguages } from '../../../core/config/languages'
import { getCountryNames, getUsualName, loadCountryNames } from '../../../core/texts/getCountryByCode'
import { I18n } from '../../../core/texts/I18n'

export { getUsualName }

type Names = ReturnType<typeof getCountryNames>

function getTableLanguage(): string {
  const language = I18n.getCurrentLang()
  return shippedLanguages.includes(language) ? language : 'en'
}

/** The names of all countries in the language of the app; empty while they load. */
export function useCountryNames(): Names {
  const language = getTableLanguage()
  const [names, setNames] = useState(() => getCountryNames(language))
  useEffect(() => {
    let isWanted = true
    void loadCountryNames(language).then(() => isWanted && setNames(getCountryNames(language)))
    return () => void (isWanted = false)
  }, [language])
  return names
}

/** Keeps the plus before the digits in languages that are read from right to left. */
export const leftToRight = (text: string): string => `\u200e${text}`
