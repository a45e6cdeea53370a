import { LogUtil } from '../log/LogUtil'

/** Some countries go by several names; the usual one comes first. */
type Names = Record<string, string | string[]>

const tables: Record<string, () => Promise<{ default: { countries: Names } }>> = {
  en: () => import('i18n-iso-countries/langs/en.json'),
  zh: () => import('i18n-iso-countries/langs/zh.json'),
  ar: () => import('i18n-iso-countries/langs/ar.json'),
}
const loaded: Record<string, Names> = {}

/** Called for each language that comes into use. */
export async function loadCountryNames(language: string): Promise<void> {
  const table = await tables[language]?.()
  if (table) loaded[language] = table.default.countries
}

/** The name of a country by its two-letter code. */
export function getCountryByCode(code: string | undefined, language: string): string | undefined {
  const names = loaded[language]
  if (!names) return void LogUtil.warn(`getCountryByCode no names in ${language}`)
  const name = names[code ?? '']
  return (Array.isArray(name) ? name[0] : name) ?? 'unknown'
}

/** All names in a language by two-letter code. */
export const getCountryNames = (language: string): Names => loaded[language] ?? {}
