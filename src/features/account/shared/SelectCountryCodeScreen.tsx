import { useMemo, useState } from 'react'
import { FlatList, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { SearchField } from '../../../ui/rows/SearchField'
import { ThemedContainer } from '../../../ui/small/ThemedContainer'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { type Country, listCountries, searchCountries } from './countries'
import { leftToRight, useCountryNames } from './countryName'

const rowHeight = 52

function Row({ country, onPress }: { country: Country; onPress(): void }) {
  const styles = listStyles.use()
  return (
    <QXTouchableOpacity accessibilityLabel={`${country.name} ${country.countryCode}`} onPress={onPress}>
      <View style={styles.row}>
        <QXText numberOfLines={1} style={styles.name}>
          {country.name}
        </QXText>
        <QXText style={styles.code}>{leftToRight(country.countryCode)}</QXText>
      </View>
    </QXTouchableOpacity>
  )
}

/** All countries with their dialling codes; what a choice means is up to the opener. */
export default function SelectCountryCodeScreen({ navigation, route }: ScreenProps<'SelectCountryCodeScreen'>) {
  const { filterRegion, onSelectCountryCode } = route.params
  const styles = listStyles.use()
  const names = useCountryNames()
  const [text, setText] = useState('')
  const countries = useMemo(() => listCountries(names, filterRegion), [names, filterRegion])
  const found = useMemo(() => searchCountries(countries, text), [countries, text])
  const choose = ({ id, countryCode }: Country) => {
    onSelectCountryCode(id, countryCode)
    navigation.goBack()
  }
  return (
    <ThemedContainer>
      <SearchField value={text} onChangeText={setText} style={styles.search} />
      {countries.length > 0 && !found.length ? (
        <QXText style={styles.nothing}>{I18n.t('COUNTRY_NOT_FOUND')}</QXText>
      ) : (
        <FlatList
          data={found}
          keyExtractor={({ id }) => id}
          getItemLayout={(_, index) => ({ length: rowHeight, offset: rowHeight * index, index })}
          initialNumToRender={20}
          keyboardShouldPersistTaps="handled"
          renderItem={({ item }) => <Row country={item} onPress={() => choose(item)} />}
        />
      )}
    </ThemedContainer>
  )
}
SelectCountryCodeScreen.navigationOptions = () =>
  QXHeader.QXNavigationHeaderWithoutRightComponent({ centerText: I18n.t('PLEASE_SELECT_COUNTRY_OR_REGION') })

const listStyles = createStyles((colors) => ({
  search: { paddingHorizontal: HorizontalSize(30), paddingVertical: VerticalSize(16) },
  row: {
    height: rowHeight,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(24),
    marginStart: HorizontalSize(30),
    paddingEnd: HorizontalSize(30),
    borderBottomWidth: 1,
    borderBottomColor: colors.separatorColor,
  },
  name: { flex: 1, fontSize: Size(32) },
  code: { color: colors.descColor, fontSize: Size(30), fontVariant: ['tabular-nums'] },
  nothing: { marginTop: VerticalSize(120), color: colors.descColor, textAlign: 'center' },
}))
