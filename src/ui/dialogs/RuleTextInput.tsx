import { useState } from 'react'
import { type StyleProp, TextInput, type TextInputProps, type TextStyle, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { Size } from '../../core/look/measures'
import { QXText } from '../text/QXText'

export interface RuleTextInputProps extends Omit<TextInputProps, 'onChange' | 'onChangeText' | 'value'> {
  /** What the field keeps of a typed text. */
  rules?(text: string): string
  onChange?(text: string): void
  inputLimitConfig?: {
    /** Whether the kept text will do. */
    ruler(text: string): boolean
    text: string
    style?: StyleProp<TextStyle>
    /** Laid over `style` while the text will not do. */
    errorStyle?: StyleProp<TextStyle>
  }
}

/** A text field that corrects what is typed and tells when it is out of bounds. */
export function RuleTextInput({ rules, onChange, inputLimitConfig: limit, style, ...props }: RuleTextInputProps) {
  const styles = inputStyles.use()
  const [text, setText] = useState(props.defaultValue ?? '')
  const [isWrong, setWrong] = useState(false)
  const take = (typed: string) => {
    const kept = rules ? rules(typed) : typed
    setText(kept)
    setWrong(!!limit && !limit.ruler(kept))
    onChange?.(kept)
  }
  return (
    <View>
      <TextInput
        autoFocus
        accessibilityLabel={limit?.text}
        aria-invalid={isWrong}
        {...props}
        defaultValue={undefined}
        value={text}
        onChangeText={take}
        style={[styles.input, isWrong && styles.wrongInput, style]}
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
    borderColor: colors.borderColor,
    borderRadius: Size(20),
    color: colors.textColor,
    backgroundColor: `${colors.textColor}0A`,
    fontSize: Size(34),
    textAlign: 'center',
    outlineOffset: -1,
  },
  wrongInput: { borderColor: colors.errorTextColor },
  hint: { marginTop: 12, color: colors.descColor, fontSize: Size(26), textAlign: 'center' },
  wrongHint: { color: colors.errorTextColor },
}))
