import { type Ref, useImperativeHandle, useState } from 'react'
import { type StyleProp, TextInput, type TextStyle, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { pale } from '../../core/look/surfaces'
import { radius, typeStyle } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { toPlainFigures } from '../../core/util/plainFigures'
import { Minus, Plus } from '../icons'
import { writeTyped } from '../text/writeTyped'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

const lowest = 0
const highest = 10
const toText = (value: number) => Math.min(highest, Math.max(lowest, value)).toFixed(1)

/** Corrects a typed text: keeps one decimal at most and no more than the highest value; 0 when no digit is left. */
export function keepDecimal(text: string): string | number {
  const [whole = '', decimals] = toPlainFigures(text)
    .replace(/[^\d.]/g, '')
    .split(/\.+/)
  if (!whole && decimals === '') return 0
  if (Number(`${whole}.${decimals ?? ''}0`) > highest) return toText(highest)
  return decimals === undefined ? String(Number(whole)) : `${Number(whole)}.${decimals.slice(0, 1)}`
}

interface Props {
  /** Names the value. Screen readers read it before “Less”, “Value” and “More”. */
  name?: string
  ref?: Ref<{ _getValue(): string | number }>
  /** A number may be finer than what is shown; it stays so until the user changes it. */
  defaultValue?: string | number
  onChange?(value: number): void
  /** How much one press adds or subtracts. */
  minAddV?: number
  containerStyle?: StyleProp<ViewStyle>
  textInputStyle?: StyleProp<TextStyle>
}

/** A field for a value from 0.0 to 10.0, which is typed or changed with two buttons. */
export function QXAddAndReduce(props: Props) {
  const { ref, name = '', defaultValue = '', minAddV = 0.1, containerStyle, textInputStyle, onChange } = props
  const styles = stepperStyles.use()
  const [value, setValue] = useState(defaultValue)
  const change = (next: string | number) => {
    setValue(next)
    onChange?.(Number(next))
  }
  useImperativeHandle(ref, () => ({ _getValue: () => value }), [value])
  const getLabel = (word: string) => `${name} ${word}`.trim()
  const renderButton = (Icon: typeof Plus, label: string, by: number, bound: number) => (
    <QXTouchableOpacity
      accessibilityLabel={getLabel(label)}
      timeOutInterval={-1}
      disabled={Number(value) === bound}
      disabledStyle={styles.noVeil}
      onPress={() => change(toText(Number(value) + by))}
      style={[styles.button, Number(value) === bound && styles.resting]}
    >
      <Icon size={HorizontalSize(36)} color={styles.icon.color} />
    </QXTouchableOpacity>
  )
  return (
    <View style={[styles.stepper, containerStyle]}>
      {renderButton(Minus, I18n.t('STEP_LESS'), -minAddV, lowest)}
      <TextInput
        accessibilityLabel={getLabel(I18n.t('STEP_VALUE'))}
        value={writeTyped(typeof value === 'number' ? String(Math.round(value * 10) / 10) : value)}
        onChangeText={(text) => change(keepDecimal(text))}
        keyboardType="numeric"
        returnKeyType="done"
        style={[styles.input, textInputStyle]}
      />
      {renderButton(Plus, I18n.t('STEP_MORE'), minAddV, highest)}
    </View>
  )
}

const stepperStyles = createStyles((colors) => ({
  stepper: { width: HorizontalSize(300), flexDirection: 'row', alignItems: 'center' },
  button: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  resting: pale,
  noVeil: { display: 'none' },
  icon: { color: colors.highLightTextColor },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 44,
    padding: 0,
    textAlign: 'center',
    ...typeStyle('value'),
    color: colors.textColor,
  },
}))
