/*
 * Shows one input whose text lives here until it is saved. The header button and the keyboard's
 * "Done" share one path: `useHeader` gets `save` and returns `pressSave`. Empty text ends in a
 * fault at the field; other text goes to the opener's callback, together with `navigation` and
 * `fault`.
 */
import { useState } from 'react'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { useHeader } from '../page/Page'
import { QXTextInput } from '../rows/QXTextInput'
import { useFault } from '../rows/useFault'
import { ThemedContainer } from '../small/ThemedContainer'

/** Edits one text. The code that has opened the page stores the text and closes the page. */
export default function EditNameScreen({ navigation, route }: ScreenProps<'EditNameScreen'>) {
  const { defaultValue = '', bottomComponent, emptyValueToast, isKept, navOptions, ...field } = route.params
  const [value, setValue] = useState(defaultValue)
  const styles = pageStyles.use()
  const fault = useFault()
  // Trimming only decides whether there is any text: the callback gets `value` as typed, with its
  // spaces.
  const save = () =>
    value.trim()
      ? navOptions.onRightComponentPress({ value, navigation, fault })
      : fault.tell(emptyValueToast ?? I18n.t('CONTENT_CANT_EMPTY'))
  // Has three results: true for another text, false for an unchanged name such as "Lamp", and
  // undefined if the text was empty and still is.
  const isOther = value !== defaultValue || (defaultValue ? false : undefined) // without a name "Save" asks for one
  // With `isKept` this becomes a function, so that the question is answered when it is called and
  // not at this render.
  const isChanged = isOther && (!isKept || (() => !isKept(value.trim())))
  const pressSave = useHeader(navigation, navOptions.centerText ?? '', I18n.t('SAVE'), save, isChanged)
  return (
    <ThemedContainer style={styles.page}>
      <QXTextInput
        autoFocus
        accessibilityLabel={field.leftText ?? (navOptions.centerText || field.placeholder)}
        {...field}
        fault={fault}
        value={value}
        onChangeText={setValue}
        onSubmitEditing={() => void pressSave()}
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
