import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { fieldBox } from '../../../core/look/surfaces'
import { HorizontalSize } from '../../../core/look/measures'
import { toPlainFigures } from '../../../core/util/plainFigures'
import { writeUnit } from '../../../core/util/words'
import { phone } from '../../../native/phone'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { QXText } from '../../../ui/text/QXText'
import { writeTyped } from '../../../ui/text/writeTyped'

/** The part of a typed text that can be a decimal number, also one that isn't finished, such as "-". */
export function keepNumber(text: string): string {
  const plain = toPlainFigures(text)
    .replace(/[−–]/g, '-')
    .replace(/[^\d.-]/g, '')
  return /^-?\d*\.?\d*/.exec(plain)![0]
}
/** The number in a typed text; undefined if it has no digit. */
export const toNumber = (text: string): number | undefined => (/\d/.test(text) ? Number(text) : undefined)

interface Props {
  /** The field's name, shown beside it and read by screen readers. */
  label: string
  title?: string
  unit: string
  value: number | undefined
  /** May be negative, which needs another keyboard. */
  isSigned?: boolean
  onChange(value: number | undefined): void
}

/** A field for an optional number, with its unit. */
export function NumberField({ label, title, unit, value, isSigned, onChange }: Props) {
  const styles = fieldStyles.use()
  const [text, setText] = useState(() => String(value ?? ''))
  // Another value may come from outside: a choice that clears the field.
  const shown = toNumber(text) === value ? text : String(value ?? '')
  const change = (next: string) => {
    const number = isSigned ? keepNumber(next) : keepNumber(next).replace('-', '') // pasted: its keyboard has none
    setText(number)
    onChange(toNumber(number))
  }
  const signed = phone.os === 'ios' ? 'numbers-and-punctuation' : 'numeric'
  return (
    <View style={styles.line}>
      {!!title && (
        <QXText role="row" style={styles.title}>
          {title}
        </QXText>
      )}
      <QXTextInput
        accessibilityLabel={label}
        keyboardType={isSigned ? signed : 'decimal-pad'}
        returnKeyType="done"
        placeholder="--"
        maxLength={8}
        value={writeTyped(shown)}
        onChangeText={change}
        wrapStyle={styles.field}
      />
      <QXText role="value" style={styles.unit}>
        {writeUnit(unit)}
      </QXText>
    </View>
  )
}

/** A `NumberField` as a row of a `Group`. */
export const NumberRow = (props: Props) => (
  <View style={fieldStyles.use().row}>
    <NumberField {...props} />
  </View>
)

const fieldStyles = createStyles((colors) => ({
  row: { paddingVertical: HorizontalSize(14), paddingHorizontal: HorizontalSize(30) },
  line: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(20) },
  title: { flex: 1 },
  field: { flex: 1.2, ...fieldBox(colors), backgroundColor: colors.appBackgroundColor },
  unit: { minWidth: HorizontalSize(76) },
}))
