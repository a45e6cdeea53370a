import { useRef, useState } from 'react'
import { ScrollView } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { useHeader } from '../page/Page'
import { Wheels } from '../pickers/Wheels'

/** Wheels on a page of their own. The opener takes the chosen rows and closes the page. */
export default function ScrollPickerScreen({ navigation, route }: ScreenProps<'ScrollPickerScreen'>) {
  const { headerCenterText = '', headerRightText = I18n.t('Save'), _onHeaderRight, pickerProps } = route.params
  const chosen = useRef(pickerProps.list.map((_, column) => Math.max(pickerProps.value?.[column] ?? 0, 0)))
  const styles = pageStyles.use()
  const save = () => _onHeaderRight({ value: [...chosen.current], navigation })
  const [first] = useState(() => chosen.current.join())
  useHeader(navigation, headerCenterText, headerRightText, save, () => chosen.current.join() !== first)
  return (
    <ScrollView style={styles.page}>
      <Wheels
        {...pickerProps}
        onChange={(column, index) => void (chosen.current[column] = index)}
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
