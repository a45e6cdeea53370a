/*
 * Shows a text field that holds its own text, passes each change through `rules` and then checks
 * the result with `ruler`. Correcting changes what the user sees, while the check only marks it.
 * The owner learns of both through `onChange`, which gets the corrected text but not whether it is
 * valid.
 */
import { useState } from 'react'
import { type StyleProp, TextInput, type TextInputProps, type TextStyle, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { radius, typeStyle } from '../../core/look/type'
import { QXText } from '../text/QXText'

export interface RuleTextInputProps extends Omit<TextInputProps, 'onChange' | 'onChangeText' | 'value'> {
  /** Corrects the typed text. */
  rules?(text: string): string
  onChange?(text: string): void
  inputLimitConfig?: {
    /** Whether the corrected text is valid. */
    ruler(text: string): boolean
    /**
     * Always shown below the field, not only for a wrong text, and also read out as the field's
     * name.
     */
    text: string
    style?: StyleProp<TextStyle>
    /** Added to `style` while the text isn't valid. */
    errorStyle?: StyleProp<TextStyle>
  }
}

/** A text field that corrects what is typed, and marks a text that isn't valid. */
export function RuleTextInput({ rules, onChange, inputLimitConfig: limit, style, ...props }: RuleTextInputProps) {
  const styles = inputStyles.use()
  const [text, setText] = useState(props.defaultValue ?? '')
  // A default text starts unmarked: the check first runs when the text changes.
  const [isWrong, setWrong] = useState(false)
  const [isFocused, setFocused] = useState(false)
  // The order matters: the check must see the corrected text. With rules that keep digits and a
  // limit of 100, "1a50" becomes "150", which is shown, marked as wrong and still reported.
  const change = (typed: string) => {
    const kept = rules ? rules(typed) : typed
    setText(kept)
    setWrong(!!limit && !limit.ruler(kept))
    onChange?.(kept)
  }
  // Props before the spread are defaults that a caller can replace; those after it are fixed.
  // `defaultValue` is cleared there because it has already filled the state, and a field with a
  // `value` must not have both.
  return (
    <View>
      <TextInput
        autoFocus
        accessibilityLabel={limit?.text}
        aria-invalid={isWrong}
        {...props}
        defaultValue={undefined}
        value={text}
        onChangeText={change}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        style={[styles.input, isFocused && styles.focusedInput, isWrong && styles.wrongInput, style]}
      />
      {limit && (
        <QXText style={[styles.hint, limit.style, isWrong && [styles.wrongHint, limit.errorStyle]]}>
          {limit.text}
        </QXText>
      )}
    </View>
  )
}

const inputStyles = createStyles((colors) => ({
  input: {
    alignSelf: 'center',
    width: 139,
    height: 48,
    marginTop: 15,
    borderWidth: 1,
    borderColor: colors.controlColor,
    borderRadius: radius.field,
    color: colors.textColor,
    backgroundColor: `${colors.textColor}0A`,
    ...typeStyle('row'),
    textAlign: 'center',
    outlineOffset: -1,
  },
  focusedInput: { borderColor: colors.highLightTextColor, boxShadow: `0 0 0 1px ${colors.highLightTextColor}` },
  wrongInput: { borderColor: colors.errorTextColor },
  hint: { marginTop: 12, ...typeStyle('note'), color: colors.descColor, textAlign: 'center' },
  wrongHint: { color: colors.errorTextColor },
}))
