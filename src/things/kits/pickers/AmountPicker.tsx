/*
 * Shows a card with a number field, its unit and, if a `powerType` is given, a choice between
 * above and below. Typing and choosing both go through `change`, which cleans the text, keeps it
 * in state and reports amount and type together. The amount stays a string, so an empty field can
 * be told from zero.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { fieldBox } from '../../../core/look/surfaces'
import { HorizontalSize } from '../../../core/look/measures'
import { toPlainFigures } from '../../../core/util/plainFigures'
import { I18n } from '../../../core/texts/I18n'
import { writeUnit } from '../../../core/util/words'
import { ChoiceBar } from '../../../ui/page/ChoiceBar'
import { PickerCard } from './PickerCard'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { QXText } from '../../../ui/text/QXText'
import { writeTyped } from '../../../ui/text/writeTyped'

export type PowerType = 'greaterThan' | 'lessThan'

interface Props {
  title: string
  /** The field's name, for screen readers. */
  inputText: string
  unit: string
  /**
   * Read only when the picker is first shown, like `powerType`; later changes of these props don't
   * reach the field.
   */
  value: string
  /** Offers to choose between above and below. */
  powerType?: PowerType
  /**
   * Called at each keystroke, so the amount may be unfinished, such as "12." or an empty string.
   */
  onChange(value: string, powerType?: PowerType): void
}

/** The decimal number in a text. */
const readAmount = (text: string): string => /\d*\.?\d*/.exec(toPlainFigures(text).replace(/[^\d.]/g, ''))![0]

/** Asks for the limit of a meter. An empty field switches the condition off. */
export function AmountPicker({ title, inputText, unit, onChange, ...start }: Props) {
  const styles = pickerStyles.use()
  const [value, setValue] = useState(start.value)
  const [type, setType] = useState(start.powerType)
  const change = (nextValue: string, nextType = type) => {
    // Keeps the first number only: "1.2.3" becomes "1.2", and text without digits becomes empty.
    // Cleaning a value again, as happens when the type is chosen, doesn't alter it.
    const amount = readAmount(nextValue)
    setValue(amount)
    setType(nextType)
    onChange(amount, nextType)
  }
  // Without a type at the start the bar never appears, as only the bar can set another one.
  return (
    <PickerCard title={title}>
      {type && (
        <ChoiceBar
          label={title}
          value={type}
          choices={[
            { value: 'greaterThan', text: I18n.t('POWER_ABOVE') },
            { value: 'lessThan', text: I18n.t('POWER_BELOW') },
          ]}
          onPress={(next) => change(value, next)}
        />
      )}
      <View style={styles.line}>
        <QXTextInput
          accessibilityLabel={inputText}
          keyboardType="decimal-pad"
          placeholder="0"
          value={writeTyped(value)}
          onChangeText={(next) => change(next)}
          wrapStyle={styles.field}
        />
        <QXText role="value">{writeUnit(unit)}</QXText>
      </View>
    </PickerCard>
  )
}

const pickerStyles = createStyles((colors) => ({
  line: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(20) },
  field: { flex: 1, ...fieldBox(colors) },
}))
