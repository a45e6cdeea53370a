import { type ComponentProps, type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { QXText } from '../../../ui/text/QXText'

interface Props extends Omit<ComponentProps<typeof QXTextInput>, 'fault'> {
  /** What is wrong with the text. */
  fault?: TextKey
  /** A control at the end of the row. */
  end?: ReactNode
  /** A line below the field. */
  hint?: ReactNode
}

/** Written in place, or the browser's ring for the keyboard would stand inside the frame. */
const frameShowsFocus = { outlineWidth: 0 } as const

/** One thing to fill in, with all that there is to say about it. */
export function Field({ fault, end, hint, ...input }: Props) {
  const styles = fieldStyles.use()
  const [isFocused, setFocused] = useState(false)
  return (
    <View>
      <View style={[styles.box, isFocused && styles.focused, !!fault && styles.wrong]}>
        <QXTextInput
          autoCapitalize="none"
          autoCorrect={false}
          {...{ 'aria-invalid': !!fault }}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          {...input}
          wrapStyle={styles.input}
          style={frameShowsFocus}
        />
        {end}
      </View>
      {fault ? (
        <QXText role="note" aria-live="polite" style={[styles.line, styles.fault]}>
          {I18n.t(fault)}
        </QXText>
      ) : (
        hint && <View style={styles.line}>{hint}</View>
      )}
    </View>
  )
}

export const fieldStyles = createStyles((colors) => ({
  box: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: colors.borderColor,
    borderRadius: radius.field,
    backgroundColor: colors.itemBackgroundColor,
  },
  focused: { borderColor: colors.highLightTextColor },
  wrong: { borderColor: colors.errorTextColor },
  input: { flex: 1, backgroundColor: 'transparent' },
  line: { marginTop: VerticalSize(10), marginHorizontal: HorizontalSize(12) },
  fault: { color: colors.errorTextColor },
}))
