/*
 * Shows the wheels described in the route's params and hands the chosen rows to `_onHeaderRight`
 * when the header's button is pressed. Turning a wheel replaces one entry of `chosen`, and
 * comparing that with the first rows tells the header whether anything has changed.
 */
import { useState } from 'react'
import { ScrollView } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { useHeader } from '../page/Page'
import { Wheels } from '../pickers/Wheels'

/** A page with a wheel picker. The code that has opened it stores the chosen rows and closes the page. */
export default function ScrollPickerScreen({ navigation, route }: ScreenProps<'ScrollPickerScreen'>) {
  const { headerCenterText = '', headerRightText = I18n.t('Save'), _onHeaderRight, pickerProps } = route.params
  // Makes one row per column, with 0 for a missing or negative one: `[2, -1]` with three columns
  // becomes `[2, 0, 0]`. As state without a setter it is computed once and stays the basis of the
  // comparison.
  const [first] = useState(() => pickerProps.list.map((_, column) => Math.max(pickerProps.value?.[column] ?? 0, 0)))
  const [chosen, setChosen] = useState<readonly number[]>(first)
  const styles = pageStyles.use()
  // Passes a copy, so the receiver can alter the array without touching the state.
  const save = () => _onHeaderRight({ value: [...chosen], navigation })
  // True or `undefined`, never false: `2,0` against `2,0` gives `undefined`, against `2,1` true.
  const isChanged = chosen.join() !== first.join() || undefined // the first rows may only be a proposal
  useHeader(navigation, headerCenterText, headerRightText, save, isChanged)
  return (
    <ScrollView style={styles.page}>
      <Wheels
        {...pickerProps}
        onChange={(column, index) => setChosen((rows) => rows.map((row, place) => (place === column ? index : row)))}
        style={styles.wheels}
      />
      {route.params.absoluteComponents}
    </ScrollView>
  )
}

const pageStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  wheels: {
    margin: HorizontalSize(28),
    paddingHorizontal: HorizontalSize(28),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
}))
