/*
 * Shows the country and dialling code held in `localeStore`, in the same box as the text fields
 * around it. As an observer it redraws when the locale changes, so a choice made on another page
 * appears without being passed in. `onPress` decides whether the row can be pressed and has an
 * arrow.
 */
import { observer } from 'mobx-react-lite'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { localeStore } from '../../../core/session/LocaleStore'
import { getUsualName } from '../../../core/texts/getCountryByCode'
import { I18n } from '../../../core/texts/I18n'
import { ChevronRight, Globe } from '../../../ui/icons'
import { TouchableOrView } from '../../../ui/small/TouchableOrView'
import { QXText } from '../../../ui/text/QXText'
import { QXImage } from '../../../ui/touch/QXImage'
import { leftToRight, useCountryNames } from './countryName'
import { fieldStyles } from './Field'

/** The country of the account. Without `onPress` it can't be changed. */
export const CountryRow = observer(function CountryRow({ onPress }: { onPress?(): void }) {
  const styles = rowStyles.use()
  const { descColor } = getThemeColor(useQXColorScheme())
  const names = useCountryNames()
  const { id, countryCode } = localeStore.locale
  // `??` falls back to the id while no name is known, and `||` turns an empty result into the
  // prompt. With id "FR" and no names yet the row shows "FR"; with an empty id and no name it asks
  // for a choice.
  const country = (getUsualName(names, id) ?? id) || I18n.t('PLEASE_SELECT_COUNTRY_OR_REGION') // the names come a moment later
  return (
    <TouchableOrView accessibilityLabel={country} onPress={onPress} style={[fieldStyles.use().box, styles.row]}>
      <Globe size={HorizontalSize(40)} color={descColor} />
      <QXText role="row" numberOfLines={1} style={styles.name}>
        {country}
      </QXText>
      <QXText role="value" digits>
        {leftToRight(countryCode)}
      </QXText>
      {onPress && <QXImage needRTL source={ChevronRight} style={styles.arrow} />}
    </TouchableOrView>
  )
})

/**
 * `flex: 1` gives the name the free width, which moves the code and the arrow to the end; a long
 * name is cut to one line rather than pushing them out.
 */
const rowStyles = createStyles((colors) => ({
  row: { gap: HorizontalSize(20), paddingHorizontal: HorizontalSize(30) },
  name: { flex: 1 },
  arrow: { width: HorizontalSize(32), height: HorizontalSize(32), tintColor: colors.placeholderColor },
}))
