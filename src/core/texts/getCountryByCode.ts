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

/** What people call the country: the short form inside the official name, unless it means two countries. */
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
