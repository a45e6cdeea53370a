/*
 * Draws the text field that both support forms share, with a note and a character counter below
 * it. The text and the fault mark belong to the parent: typing goes out through `onChange`, and
 * the new value comes back as a prop. While the field is empty, the note says that it is required.
 */
import { TextInput, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { typeStyle } from '../../../core/look/type'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { Fault } from '../../../ui/rows/useFault'
import { alignField } from '../../../ui/text/followLanguage'
import { QXText } from '../../../ui/text/QXText'

/**
 * Limits the input and is also the counter's second number, so twelve typed characters show as
 * "12/300".
 */
const maxLength = 300

interface Props {
  value: string
  onChange(text: string): void
  placeholder?: TextKey
  /** Marks it while it is still to be filled in. */
  fault: Fault
}

/** The field in which the user describes a problem to the support team. */
export function WordsBox({ value, onChange, placeholder = 'PLEASE_DESCRIBE_PROBLEM', fault }: Props) {
  const styles = boxStyles.use()
  const change = (text: string) => {
    // The mark goes away with the first edit, whatever was typed; the form checks the text again
    // on the next press of its button.
    fault.clear()
    onChange(text)
  }
  return (
    <View style={[styles.box, fault.isMarked && styles.faulty]}>
      <TextInput
        multiline
        accessibilityLabel={I18n.t(placeholder)}
        aria-invalid={fault.isMarked}
        placeholder={I18n.t(placeholder)}
        placeholderTextColor={styles.hint.color}
        maxLength={maxLength}
        value={value}
        onChangeText={change}
        style={[styles.input, alignField()]}
      />
      <View style={styles.foot}>
        <QXText role="note">{value ? '' : I18n.t('FEEDBACK_REQUIRED')}</QXText>
        <QXText role="note" digits>{`${value.length}/${maxLength}`}</QXText>
      </View>
    </View>
  )
}

/**
 * `hint` isn't applied as a style. Only its colour is read, because `TextInput` takes the
 * placeholder's colour as a separate prop.
 */
const boxStyles = createStyles((colors) => ({
  box: { gap: VerticalSize(8), paddingVertical: VerticalSize(22), paddingHorizontal: HorizontalSize(30) },
  faulty: { backgroundColor: colors.errorBackgroundColor },
  input: {
    ...typeStyle('body'),
    minHeight: VerticalSize(170),
    padding: 0,
    color: colors.textColor,
    textAlignVertical: 'top',
    outlineWidth: 0,
  },
  hint: { color: colors.placeholderColor },
  foot: { flexDirection: 'row', justifyContent: 'space-between' },
}))
