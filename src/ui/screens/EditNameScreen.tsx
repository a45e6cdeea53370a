import { useCallback, useLayoutEffect, useState } from 'react'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { QXHeader } from '../headers/QXHeader'
import { QXTextInput } from '../rows/QXTextInput'
import { ThemedContainer } from '../small/ThemedContainer'
import { ToastUtil } from '../toasts/ToastUtil'

/** Edits one text. The opener takes it and closes the page. */
export default function EditNameScreen({ navigation, route }: ScreenProps<'EditNameScreen'>) {
  const { defaultValue = '', bottomComponent, emptyValueToast, navOptions, ...field } = route.params
  const [value, setValue] = useState(defaultValue)
  const styles = pageStyles.use()
  const save = useCallback(() => {
    if (value.trim()) navOptions.onRightComponentPress({ value, navigation })
    else ToastUtil.showToast(emptyValueToast ?? I18n.t('CONTENT_CANT_EMPTY'))
  }, [value, navigation, navOptions, emptyValueToast])
  useLayoutEffect(() => {
    navigation.setOptions(
      QXHeader.QXNavigationHeaderWithRightText({
        centerText: navOptions.centerText,
        rightComponentText: I18n.t('SAVE'),
        onRightComponentPress: save,
      }),
    )
  }, [navigation, navOptions.centerText, save])
  return (
    <ThemedContainer style={styles.page}>
      <QXTextInput
        autoFocus
        {...field}
        value={value}
        onChangeText={setValue}
        onSubmitEditing={save}
        returnKeyType="done"
        wrapStyle={styles.field}
      />
      {bottomComponent}
    </ThemedContainer>
  )
}

const pageStyles = createStyles(() => ({
  page: { gap: VerticalSize(20), padding: HorizontalSize(28) },
  field: { borderRadius: radius.card },
}))
