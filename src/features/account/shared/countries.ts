import { getCountries, getCountryCallingCode } from 'libphonenumber-js/min'
import { defaultRegion } from '../../../core/config/connectivity'
import { countriesByRegion } from '../../../core/config/session'
import { localeStore } from '../../../core/session/LocaleStore'
import { type getCountryNames, getUsualName } from '../../../core/texts/getCountryByCode'
import { I18n } from '../../../core/texts/I18n'
import { toLatinFigures } from '../../../core/util/plainFigures'
import { withoutAccents } from '../../../core/util/simplify'

export interface Country {
  id: string
  name: string
  /** Dialling code with "+". */
  countryCode: string
  /** The country's names, letters and dialling code, for the search. */
  words: string
}

const getRegion = ({ id, countryCode }: Country): string =>
  localeStore.storageRegionMap[countryCode] ??
  Object.keys(countriesByRegion).find((region) => countriesByRegion[region]!.split(' ').includes(id)) ??
  defaultRegion

/** Every country that has both a name and a dialling code, in the order of the alphabet. */
export function listCountries(names: ReturnType<typeof getCountryNames>, filterRegion?: string): Country[] {
  const countries = getCountries().flatMap((id) => {
    const name = getUsualName(names, id)
    if (!name) return []
    const countryCode = `+${getCountryCallingCode(id)}`
    return { id, name, countryCode, words: withoutAccents([names[id], id, countryCode].flat().join('\n')) }
  })
  const { compare } = new Intl.Collator(I18n.getCurrentLang()) // phones make a new one for each `localeCompare`
  return countries
    .filter((country) => !filterRegion || getRegion(country) === filterRegion)
    .sort((a, b) => compare(a.name, b.name))
}

/** Finds countries by name, letters or dialling code. Names that begin with the text come first. */
export function searchCountries(countries: readonly Country[], text: string): readonly Country[] {
  const wanted = withoutAccents(toLatinFigures(text.trim()))
  const isFirst = ({ name }: Country) => Number(withoutAccents(name).startsWith(wanted))
  return countries.filter(({ words }) => words.includes(wanted)).sort((a, b) => isFirst(b) - isFirst(a))
}
