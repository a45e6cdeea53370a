import { LogUtil } from '../log/LogUtil'
import { lookUp } from '../util/outside'

/** Country names by two-letter code. Some countries have several; the most common one comes first. */
type Names = Record<string, string | string[]>

const tables = {
  en: () => import('i18n-iso-countries/langs/en.json'),
  zh: () => import('i18n-iso-countries/langs/zh.json'),
  ar: () => import('i18n-iso-countries/langs/ar.json'),
  af: () => import('i18n-iso-countries/langs/af.json'),
  bg: () => import('i18n-iso-countries/langs/bg.json'),
  ca: () => import('i18n-iso-countries/langs/ca.json'),
  cs: () => import('i18n-iso-countries/langs/cs.json'),
  da: () => import('i18n-iso-countries/langs/da.json'),
  de: () => import('i18n-iso-countries/langs/de.json'),
  el: () => import('i18n-iso-countries/langs/el.json'),
  es: () => import('i18n-iso-countries/langs/es.json'),
  fi: () => import('i18n-iso-countries/langs/fi.json'),
  fr: () => import('i18n-iso-countries/langs/fr.json'),
  he: () => import('i18n-iso-countries/langs/he.json'),
  hr: () => import('i18n-iso-countries/langs/hr.json'),
  hu: () => import('i18n-iso-countries/langs/hu.json'),
  id: () => import('i18n-iso-countries/langs/id.json'),
  it: () => import('i18n-iso-countries/langs/it.json'),
  ja: () => import('i18n-iso-countries/langs/ja.json'),
  ko: () => import('i18n-iso-countries/langs/ko.json'),
  lt: () => import('i18n-iso-countries/langs/lt.json'),
  lv: () => import('i18n-iso-countries/langs/lv.json'),
  nl: () => import('i18n-iso-countries/langs/nl.json'),
  pl: () => import('i18n-iso-countries/langs/pl.json'),
  pt: () => import('i18n-iso-countries/langs/pt.json'),
  ro: () => import('i18n-iso-countries/langs/ro.json'),
  ru: () => import('i18n-iso-countries/langs/ru.json'),
  sk: () => import('i18n-iso-countries/langs/sk.json'),
  sl: () => import('i18n-iso-countries/langs/sl.json'),
  sr: () => import('i18n-iso-countries/langs/sr.json'),
  th: () => import('i18n-iso-countries/langs/th.json'),
  tr: () => import('i18n-iso-countries/langs/tr.json'),
  uk: () => import('i18n-iso-countries/langs/uk.json'),
  vi: () => import('i18n-iso-countries/langs/vi.json'),
  // the library has none of these
  'pt-BR': () => import('./languages/countries.pt-BR.json'),
  'zh-Hant': () => import('./languages/countries.zh-Hant.json'),
} satisfies Record<string, () => Promise<{ default: { countries: Names } }>>
/** The app's own code of a language, which `I18n.getCurrentLang()` returns: "zh", where phones have "zh-Hans". */
export type AppLanguage = keyof typeof tables

/** Country names that replace unusual ones of the library. */
const usualNames: Partial<Record<string, Names>> = { it: { TW: 'Taiwan' }, ru: { CN: 'Китай' } }
const loaded: Record<string, Names> = {}

/** Loads the names of countries in a language, or in English if it has none. Call it before `getCountryByCode`. */
export async function loadCountryNames(language: string): Promise<void> {
  const { default: table } = await (lookUp(tables, language) ?? tables.en)()
  loaded[language] = { ...table.countries, ...usualNames[language] }
}

/** The short name of a country, such as "Iran", if the official name contains it and it means no other country. */
export function getUsualName(names: Names, id: string): string | undefined {
  const [official, ...others] = [names[id] ?? []].flat()
  const isClear = (name: string) =>
    Object.values(names)
      .flat()
      .filter((other) => other === name).length === 1
  return others.find((name) => official!.includes(name) && isClear(name)) ?? official
}

/** The name of a country by its two-letter code. */
export function getCountryByCode(code: string | undefined, language: string): string | undefined {
  const names = loaded[language]
  if (!names) return void LogUtil.warn(`getCountryByCode no names in ${language}`)
  return getUsualName(names, code ?? '') ?? 'unknown'
}

/** All names in a language by two-letter code. */
export const getCountryNames = (language: string): Names => loaded[language] ?? {}
