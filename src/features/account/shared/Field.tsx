import { type ComponentProps, type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { fieldBox } from '../../../core/look/surfaces'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { LiveText } from '../../../ui/text/LiveText'

interface Props extends Omit<ComponentProps<typeof QXTextInput>, 'fault'> {
  /** What is wrong with the text. */
  fault?: TextKey
  /** A control at the end of the row. */
  end?: ReactNode
  /** A line below the field. */
  hint?: ReactNode
}

/** Hides the browser's own focus ring, as the frame shows the focus. */
const frameShowsFocus = { outlineWidth: 0 } as const

/** A text field, with a fault or a hint below it. */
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
        <LiveText role="note" style={[styles.line, styles.fault]}>
          {I18n.t(fault)}
        </LiveText>
      ) : (
        hint && <View style={styles.line}>{hint}</View>
      )}
    </View>
  )
}

/** The look of a field and of the lines below it, also for rows that stand among fields. */
export const fieldStyles = createStyles((colors) => ({
  box: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    overflow: 'hidden',
    ...fieldBox(colors),
    backgroundColor: colors.itemBackgroundColor,
  },
  focused: { borderColor: colors.highLightTextColor },
  wrong: { borderColor: colors.errorTextColor },
  input: { flex: 1, backgroundColor: 'transparent' },
  line: { marginTop: VerticalSize(10), marginHorizontal: HorizontalSize(12) },
  fault: { color: colors.errorTextColor },
}))
