/*
 * Lists the countries with a search field above them and returns the chosen one through a callback
 * in the route's params. Names load first, then `listCountries` builds and sorts the list for the
 * region, and `searchCountries` narrows it to the typed text. The two steps are memoized apart, so
 * typing doesn't build and sort the full list again.
 */
import { useMemo, useState } from 'react'
import { VerticalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Globe } from '../../../ui/icons'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { SearchField } from '../../../ui/rows/SearchField'
import { EmptyState } from '../../../ui/small/EmptyState'
import { type Country, listCountries, searchCountries } from './countries'
import { leftToRight, useCountryNames } from './countryName'

/** Chooses a country from all with their dialling codes, and hands it to `onSelectCountryCode`. */
export default function SelectCountryCodeScreen({ navigation, route }: ScreenProps<'SelectCountryCodeScreen'>) {
  useHeader(navigation, I18n.t('PLEASE_SELECT_COUNTRY_OR_REGION'))
  const { filterRegion, onSelectCountryCode } = route.params
  // While the names load there are none to show, so `countries` is empty. The "not found" state
  // below checks its length and therefore appears only after a search without a match.
  const names = useCountryNames()
  const [text, setText] = useState('')
  const countries = useMemo(() => listCountries(names, filterRegion), [names, filterRegion])
  // An empty text matches every country and keeps the order of the alphabet.
  const found = useMemo(() => searchCountries(countries, text), [countries, text])
  const choose = ({ id, countryCode }: Country) => {
    // The caller gets the choice before this screen closes, and its work isn't awaited.
    onSelectCountryCode(id, countryCode)
    navigation.goBack()
  }
  return (
    <Page scrolls={false}>
      <RowList
        data={found}
        getKey={({ id }) => id}
        header={<SearchField value={text} onChangeText={setText} style={{ marginBottom: VerticalSize(28) }} />}
        empty={countries.length ? <EmptyState icon={Globe} title={I18n.t('COUNTRY_NOT_FOUND')} /> : undefined}
        renderRow={(country) => (
          <Row
            name={country.name}
            value={leftToRight(country.countryCode)}
            accessibilityLabel={`${country.name} ${country.countryCode}`}
            arrow={false}
            onPress={() => choose(country)}
          />
        )}
      />
    </Page>
  )
}
