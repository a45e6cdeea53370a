/*
 * Renders a list of options as touchable rows and reports the touched one to the caller. It keeps
 * no selection of its own: the mark comes from `chosen`, and a touch passes the value to
 * `onChoose` before the page closes.
 */
import { useLayoutEffect } from 'react'
import { ScrollView } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import type { ScreenNavigation } from '../../core/module'
import { QXHeader } from '../../ui/headers/QXHeader'
import { DEVICE_SETTING_IMAGE } from '../../ui/touch/DEVICE_SETTING_IMAGE'
import { QXTouchableItem } from '../../ui/touch/QXTouchableItem'
import { Card } from './parts'

interface Props<T> {
  navigation: ScreenNavigation
  title: string
  /**
   * `value` also serves as the React key, so two options must not share one.
   */
  options: readonly { value: T; name: string; desc?: string }[]
  chosen?: T
  onChoose(value: T): void
}

/** A page with a few choices; a touch chooses and goes back. */
export function Choices<T extends string | number>({ navigation, title, options, chosen, onChoose }: Props<T>) {
  const styles = pageStyles.use()
  // A layout effect sets the header before the page is painted, and again when the title changes.
  useLayoutEffect(() => {
    navigation.setOptions(QXHeader.QXNavigationHeaderWithoutRightComponent({ centerText: title }))
  }, [navigation, title])
  return (
    <ScrollView style={styles.page}>
      <Card>
        {options.map(({ value, name, desc }) => (
          <QXTouchableItem
            key={value}
            name={name}
            accessibilityLabel={name}
            description={desc}
            rightImage={value === chosen ? DEVICE_SETTING_IMAGE.ITEM_SELECT : DEVICE_SETTING_IMAGE.ITEM_UNSELECT}
            onPress={() => {
              // Touching the option that is already chosen reports it again.
              onChoose(value)
              navigation.goBack()
            }}
          />
        ))}
      </Card>
    </ScrollView>
  )
}

const pageStyles = createStyles((colors) => ({ page: { flex: 1, backgroundColor: colors.appBackgroundColor } }))
